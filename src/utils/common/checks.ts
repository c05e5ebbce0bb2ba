import { L } from '../base/language'
import { msg } from './messages'

type Value = string | number | null | undefined

/** Matches a mobile number, with or without the country code 86. Longer numbers, such as landline numbers, don't match. */
const mobile = /(?:^|\D)(?:86)?1[3-9]\d{9}$/
/** The keyboard that iPhones open for phone numbers has no "-", so a number with an area code is valid without it. An extension may follow. */
const landline = /\d{3,4}-\d{6,8}|^(?:0|\+?86)(?:10|2\d|[3-9]\d\d)\d{7,8}(?!\d)/
const email = /^[A-Za-z\d]+([-_.+][A-Za-z\d]+)*@[A-Za-z\d]+([-_.][A-Za-z\d]+)*\.[A-Za-z]{2,}$/
/** A company's tax number: digits and letters, except I, O, S, V and Z. */
const taxId = /[\dA-HJ-NPQRTUWXY]{2}\d{6}[\dA-HJ-NPQRTUWXY]{10}/i
const monthAndDay = '(0[1-9]|1[0-2])(0[1-9]|[12]\\d|3[01])'
const identity = new RegExp(`^[1-9]\\d{5}((18|19|20)\\d{2}${monthAndDay}\\d{3}[\\dXx]|\\d{2}${monthAndDay}\\d{3}(?![\\dXx]))`)

/** Checks the value of a form field. Shows an error message if it is wrong, with the field's label if there is one. */
export type Check = (value: Value, label?: string) => boolean

const checkOf = (patterns: RegExp[], missing: string, wrong: string): Check => (value, label) => {
  const text = String(value ?? '')
  if (!text) msg(label ? `${L('请输入')}${label}!` : L(missing))
  else if (patterns.some((pattern) => pattern.test(text))) return true
  else msg(label ? `${L('请输入正确的')}${label}!` : L(wrong))
  return false
}

/** The same check as `checkMobile`, without a message. */
export const isMobile = (text: string) => mobile.test(text)
export const checkMobile = checkOf([mobile], '请输入手机号!', '请输入正确的手机号!')
/** A mobile or a landline number. */
export const checkTel = checkOf([mobile, landline], '请输入手机号!', '请输入正确的手机号!')
/**
 * Removes the spaces, invisible marks and country code that a mobile number has when it is copied from the phone's contacts.
 * All other texts stay, such as an e-mail address that contains a mobile number.
 */
export const plainMobile = (text: string) => /^(?:0*86)?(1[3-9]\d{9})$/.exec(text.replace(/[^\p{L}\d]/gu, ''))?.[1] ?? text
export const checkEmail = checkOf([email], '请输入邮箱!', '请输入正确的邮箱!')
export const checkIdentity = checkOf([identity], '请输入身份证号', '请输入正确的身份证号')
export const checkTaxId = checkOf([taxId], '请填写正确的税号！', '请填写正确的税号！')
/** Removes the spaces of a copied parcel number. A space before a letter stays: after it, another number begins. */
export const plainParcel = (text: string) => text.trim().replace(/\s+(?=\d)/g, '')
export const checkParcel = checkOf([/^[A-Za-z\d/-]+$/], '请填写物流单号', '请输入正确的物流单号！')

/** Whether a name is long enough for a delivery address, and not too long. */
export const isReceiverName = (name: string) => /^.{2,25}$/.test(name.trim())

/** Error message for a password that can't be set; empty if it can. */
export const passwordFault = (password: string) => {
  if (password.length < 6) return '密码最少6位哦～'
  if (password.length > 20) return '密码最多20位哦～'
  if (/[\u4e00-\u9fa5]/.test(password)) return '密码不可以有中文哦～'
  return /\s/.test(password) ? '密码中不可以有空格哦～' : ''
}

export const checkPwd: Check = (password) => {
  const fault = passwordFault(String(password ?? ''))
  if (fault) msg(L(fault))
  return !fault
}

/** True, or the error message to show beside the field. */
export const checkImgCode = (code: string | undefined): true | string => {
  if (!code) return L('请输入图形验证码')
  return /^[A-Za-z\d]{4}$/.test(code) || L('请输入正确的图形验证码')
}

/** Whether a text is blank. */
export const checkSpace = (text: string | null | undefined) => !text?.trim()

const emoji = new RegExp([
  '[\\u{1F000}-\\u{1FBFF}]',
  '[\\d*#]\\uFE0F\\u20E3|[\\d#]\\u20E3',
  '[\\u00A9\\u00AE\\u203C-\\u3299]\\uFE0F',
  // Arrows, shapes and signs that phones may draw as pictures.
  '[\\u2122-\\u2B55\\u3030\\u303D]',
].join('|'), 'u')

/** Whether a text is free of emoji. */
export const validatorEmoji = (text: string) => !emoji.test(text)
