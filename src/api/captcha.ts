import { ask } from '@/utils/request'

/** Captcha picture as Base64, and the key to send with the typed text. */
export const getCaptcha = () => ask<{ captcha: string, key: string }>({ url: 'v3/captcha/common/getCaptcha' })
