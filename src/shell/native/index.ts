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
 * What maintained plug-ins give of a phone's parts. Each is loaded when it is first needed,
 * and left out where the operator has no account for it.
 */
export const nativeParts: Phone = {
  permissions,
  scanner,
  installer,
  ...platform === 'ios' && { apple },
  ...import.meta.env.VITE_WECHAT_APP && { wechat, payment },
  // Without a push service of its own in the build, registering would end the app.
  ...import.meta.env.VITE_PUSH && { push },
}
