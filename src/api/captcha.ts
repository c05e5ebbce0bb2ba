import { ask } from '@/utils/request'

/** A picture to read, as Base64, and the key to send along with what was read. */
export const getCaptcha = () => ask<{ captcha: string, key: string }>({ url: 'v3/captcha/common/getCaptcha' })
