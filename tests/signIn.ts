import { password } from '../demo/areas/accounts'
import { captchaText } from '../demo/areas/codes'
import type { Mall } from '../demo/mall'
import type { App } from './app'

/** Fills in the login page that is open, for a member by number. */
export const signIn = async (app: App, mall: Mall, member: number) => {
  await app.seePage('/pages/public/login')
  await app.type('请输入账号/手机号', `138${String(member).padStart(8, '0')}`)
  await app.type('请输入密码', password)
  await app.type('请输入图形验证码', captchaText(mall))
  await app.tap('我已阅读并同意')
  await app.tap('登录')
}
