import { getCaptcha } from '@/api/captcha'
import type { Answer } from '../request'
import { msg } from './messages'

/** The data of a good answer. Others show their message, a lost connection shows nothing. */
export const dataOf = async <T>(call: Promise<Answer<T>>): Promise<T | undefined> => {
  const answer = await call.catch(() => undefined)
  if (answer?.state === 200) return answer.data
  msg(answer?.msg)
  return undefined
}

/** A picture to read and the key to send with the answer; an empty record when none could be had. */
export const fetchImgCode = async (): Promise<{ codeImg?: string, imgCodeKey?: string }> => {
  const data = await dataOf(getCaptcha())
  return data ? { codeImg: `data:image/png;base64,${data.captcha}`, imgCodeKey: data.key } : {}
}
