import { request } from '@/utils/request'

/** A picture to read, as Base64, and the key to send along with what was read. */
export const getCaptcha = () => request<{ captcha: string, key: string }>({ url: 'v3/captcha/common/getCaptcha' })
