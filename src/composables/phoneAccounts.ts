import { ifGranted, phone, type PhoneError } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

const codeOf = ({ errCode, code }: PhoneError) => Number(errCode ?? code)

const tellWeChat = (error: PhoneError) => {
  const text = `${error.errMsg ?? ''}${error.message ?? ''}`
  if (/未安装客户端|not installed/i.test(text)) msg(L('请先安装微信客户端'))
  else if (codeOf(error) !== -2 && !/cancel/i.test(text)) msg(L('微信授权登录失败'))
}

/** Asks WeChat for a one-time login code. Resolves to undefined after an error message, or if the user has cancelled. */
export const askWeChat = async (): Promise<string | undefined> => {
  const answer = await phone.wechat!.login().catch(tellWeChat)
  if (!answer) return undefined
  const code = answer.code.trim()
  if (!code) msg(L('微信授权参数缺失'))
  return code || undefined
}

/**
 * Asks Apple to confirm the member's account. Resolves to undefined after an error message, or if the user has cancelled. Apple sends
 * name and e-mail address only the first time. `failure` is the error message if Apple gives no reason.
 */
export const askApple = async (failure = '') => {
  await ifGranted(phone.apple!.signOut())
  const answer = await phone.apple!.signIn('email').catch((error: PhoneError) => {
    if (Math.abs(codeOf(error)) !== 1001) msg(error.message || error.errMsg || failure)
  })
  if (!answer) return undefined
  const { identityToken, authorizationCode, nonce, email, fullName } = answer
  if (identityToken && authorizationCode) return { identityToken, authorizationCode, nonce, userInfo: email || fullName ? JSON.stringify({ email, fullName }) : undefined }
  msg(L('Apple 授权信息无效，请重新授权'))
  return undefined
}
