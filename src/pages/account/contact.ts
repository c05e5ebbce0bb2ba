import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** A phone number or an e-mail address that gets the member's codes, and how it is changed. */
export interface Contact {
  title: string
  field: 'memberMobile' | 'memberEmail'
  /** The one that is bound so far: it is proved first. */
  bound?: { hint: string, text: string, prove: (code: string) => Promise<Answer> }
  address: { hint: string, maxlength: number, inputmode: 'numeric' | 'email' }
  code: { hint: string, maxlength: number }
  /** Tells what is wrong with a new address before a code goes there. */
  checkAddress: (address: string) => boolean
  /** The same before the form is sent. */
  checkForm: (address: string, code: string) => boolean
  /** To the bound one when no other is given. */
  sendCode: (address?: string) => Promise<Answer>
  /** `isUnbound` takes the address over from another account. */
  change: (address: string, code: string, isUnbound?: 1) => Promise<Answer>
}

export const mailCode = { hint: '请输入邮箱验证码', maxlength: 4 }

/** Tells what to fill in where it is blank. */
export const isFilled = (text: string, hint: string) => {
  if (!text.trim()) msg(L(hint))
  return Boolean(text.trim())
}
