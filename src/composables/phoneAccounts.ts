import { phone, type PhoneError } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'

/** The phone proves no account: the message is for the member, and empty when he changed his mind. */
export class AccountRefusal extends Error {
  constructor(message: string, readonly lacksApp = false) {
    super(message)
  }
}

const codeOf = ({ errCode, code }: PhoneError) => Number(errCode ?? code)

const weChatRefusal = (error: PhoneError) => {
  const text = `${error.errMsg ?? ''}${error.message ?? ''}`
  if (/未安装客户端|not installed/i.test(text)) return new AccountRefusal(L('请先安装微信客户端'), true)
  return new AccountRefusal(codeOf(error) === -2 || /cancel/i.test(text) ? '' : L('微信授权登录失败'))
}
const appleRefusal = (error: PhoneError, failure: string) =>
  new AccountRefusal(Math.abs(codeOf(error)) === 1001 ? '' : error.message || error.errMsg || failure)

const refuse = (refusal: AccountRefusal): never => {
  throw refusal
}

/** A one-time code that stands for the member's WeChat account. */
export const askWeChat = async (): Promise<string> => {
  const { code } = await phone.wechat!.login().catch((error) => refuse(weChatRefusal(error)))
  return code.trim() || refuse(new AccountRefusal(L('微信授权参数缺失')))
}

/** What proves the member's Apple account to the mall; Apple tells the name and the address only the first time. `failure` is said where Apple gives no reason. */
export const askApple = async (failure = '') => {
  await phone.apple!.signOut().catch(() => {})
  const { identityToken, authorizationCode, nonce, email, fullName } = await phone.apple!.signIn('email').catch((error) => refuse(appleRefusal(error, failure)))
  if (!identityToken || !authorizationCode) refuse(new AccountRefusal(L('Apple 授权信息无效，请重新授权')))
  return { identityToken, authorizationCode, nonce, userInfo: email || fullName ? JSON.stringify({ email, fullName }) : undefined }
}
