export * from './base/encoding'
export * from './base/guestCart'
export { getCurLanguage, L } from './base/language'
export { saveUserInfo } from './base/saveUserInfo'
export * from './base/storeLinks'

/** The app never runs inside WeChat's browser. */
export const isWeiXinBrower = () => false
