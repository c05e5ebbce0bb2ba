import { password } from '../../demo/areas/accounts'
import { captchaText } from '../../demo/areas/codes'
import type { Mall } from '../../demo/mall'
import type { App } from './app'

/** Types the text of the captcha that was loaded last. */
export const typeCaptcha = async (app: App, mall: Mall) => {
  await app.settle()
  await app.type('请输入图形验证码', captchaText(mall))
}

/** Fills in number and captcha, and has a code sent. */
export const askCode = async (app: App, mall: Mall, mobile: string) => {
  await app.type('请输入手机号', mobile)
  await typeCaptcha(app, mall)
  await app.tap('获取验证码')
}

/** Fills in the page that binds a phone. */
export const bindPhone = async (app: App, mall: Mall, mobile: string) => {
  await askCode(app, mall, mobile)
  await app.type('请输入短信验证码', '123456')
  await app.tap('确认绑定')
}

/** Fills in the login page that is open, for a member by number or by name. */
export const signIn = async (app: App, mall: Mall, member: number | string, memberPassword = password) => {
  await app.seePage('/pages/public/login')
  await app.type('请输入账号/手机号', typeof member === 'string' ? member : `138${String(member).padStart(8, '0')}`)
  await app.type('请输入密码', memberPassword)
  await typeCaptcha(app, mall)
  await app.tap('我已阅读并同意')
  await app.tap('登录')
}
