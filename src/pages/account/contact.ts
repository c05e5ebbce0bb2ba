import { L } from '@/utils/base'
import { msg, type ValueKind } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** A phone number or e-mail address that receives verification codes, and how it is changed. */
export interface Contact {
  title: string
  field: 'memberMobile' | 'memberEmail'
  /** The current address, which is verified first. */
  bound?: { hint: string, text: string, prove: (code: string) => Promise<Answer> }
  /** The new address. It is checked before a code is sent to it. */
  address: { hint: string, kind: Required<ValueKind> }
  code: { hint: string, maxlength: number }
  /** Checks address and code before the form is sent, and shows an error message. */
  checkForm: (address: string, code: string) => boolean
  /** Sends to the bound address by default. */
  sendCode: (address?: string) => Promise<Answer>
  /** With `isUnbound`, the address is removed from the other account that uses it. */
  change: (address: string, code: string, isUnbound?: 1) => Promise<Answer>
}

export const mailCode = { hint: '请输入邮箱验证码', maxlength: 4 }

/** Shows `hint` when the field is blank. */
export const isFilled = (text: string, hint: string) => {
  if (!text.trim()) msg(L(hint))
  return Boolean(text.trim())
}
