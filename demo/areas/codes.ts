import { randomUUID } from 'node:crypto'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { drawDigits } from '../png'

/** Verification codes that are always valid, because the demo sends no messages. */
export const smsCode = '123456'
export const mailCode = '1234'

declare module '../mall' {
  interface Mall {
    /** Texts of the captchas by their keys, the newest last. */
    captchas: Map<string, string>
  }
}

export const seed = (mall: Mall) => void (mall.captchas = new Map())

export const captchaText = ({ captchas }: Mall) => [...captchas.values()].at(-1) ?? ''

/** A captcha stays valid after use, because the app sends the same one for the SMS and for the login. */
export const checkCaptcha = ({ mall, data }: Pick<Context, 'mall' | 'data'>) => {
  if (!data.verifyCode || data.verifyCode.toLowerCase() !== mall.captchas.get(data.verifyKey)?.toLowerCase()) refuse('图形验证码错误')
}

export const checkMailCode = (code: string | undefined) => {
  if (code !== mailCode) refuse('邮箱验证码错误')
}

export const checkSmsCode = (code: string | undefined) => {
  if (code !== smsCode) refuse('短信验证码错误')
}

const newText = () => String(Math.floor(1000 + Math.random() * 9000))

const sendSms = (context: Context) => {
  checkCaptcha(context)
  if (!/^1\d{10}$/.test(context.data.mobile)) refuse('手机号格式不正确')
  return told('验证码已发送')
}

export const endpoints: Endpoints = {
  'GET v3/captcha/common/getCaptcha': ({ mall }) => {
    const key = randomUUID()
    const text = newText()
    mall.captchas.set(key, text)
    return { captcha: drawDigits(text).toString('base64'), key }
  },
  'GET v3/msg/front/commons/getCaptcha': (context) => {
    if (context.mall.members.some(({ memberMobile }) => memberMobile === context.data.mobile)) refuse('该手机号已注册，请直接登录')
    return sendSms(context)
  },
  'GET v3/msg/front/commons/smsCode': sendSms,
}
