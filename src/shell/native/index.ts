import type { Phone } from '../phone'
import { platform } from '../system'
import { apple } from './apple'
import { installer } from './installer'
import { permissions } from './permissions'
import { push } from './push'
import { scanner } from './scanner'
import { payment, wechat } from './wechat'

export { confirmStart } from './installer'

/**
 * Phone features for which maintained plug-ins exist. Each plug-in is loaded on first use,
 * and left out when the operator has configured no account for it.
 */
export const nativeParts: Phone = {
  permissions,
  scanner,
  installer,
  ...platform === 'ios' && { apple },
  ...import.meta.env.VITE_WECHAT_APP && { wechat, payment },
  // Registering without a push service in the build would crash the app.
  ...import.meta.env.VITE_PUSH && { push },
}
