import type { PermissionState } from '@capacitor/core'
import type { PermissionAnswer, Permissions, Phone, Push, PushMessage } from './phone'
import { platform } from './system'

/** What Capacitor's own plug-ins give of a phone's parts. Each is loaded when it is first needed. */

interface Asker { check: () => Promise<PermissionState>, request: () => Promise<PermissionState> }

const location = async (): Promise<Asker> => {
  const { Geolocation } = await import('@capacitor/geolocation')
  return {
    check: async () => (await Geolocation.checkPermissions()).coarseLocation,
    request: async () => (await Geolocation.requestPermissions()).coarseLocation,
  }
}
const camera = async (): Promise<Asker> => {
  const { Camera } = await import('@capacitor/camera')
  const permissions = ['camera' as const]
  return {
    check: async () => (await Camera.checkPermissions()).camera as PermissionState,
    request: async () => (await Camera.requestPermissions({ permissions })).camera as PermissionState,
  }
}
const notifications = async (): Promise<Asker> => {
  const { PushNotifications } = await import('@capacitor/push-notifications')
  return {
    check: async () => (await PushNotifications.checkPermissions()).receive,
    request: async () => (await PushNotifications.requestPermissions()).receive,
  }
}

/** Whatever stands not here needs no permission, or the web view asks for it by itself. */
const askers: Record<string, () => Promise<Asker>> = {
  ACCESS_FINE_LOCATION: location,
  ACCESS_COARSE_LOCATION: location,
  CAMERA: camera,
  POST_NOTIFICATIONS: notifications,
}

/** After a refusal the system says whether it would ask again. */
const listOf = (state: PermissionState): keyof PermissionAnswer =>
  state === 'granted' ? 'granted' : state === 'denied' ? 'deniedAlways' : 'deniedPresent'

const permissions: Permissions = {
  async missing(names) {
    const states = await Promise.all(names.map(async (name) => (await askers[name]?.())?.check() ?? 'granted'))
    return names.filter((_, index) => states[index] !== 'granted')
  },

  async request(names) {
    const answer: PermissionAnswer = { granted: [], deniedPresent: [], deniedAlways: [] }
    for (const ask of new Set(names.map((name) => askers[name]!))) {
      const state = await (await ask()).request()
      answer[listOf(state)].push(...names.filter((name) => askers[name] === ask))
    }
    return answer
  },

  /** Android's list of apps is the nearest that a plain call reaches. */
  async openSettings() {
    const { AppLauncher } = await import('@capacitor/app-launcher')
    await AppLauncher.openUrl({ url: platform === 'android' ? 'android.settings.MANAGE_APPLICATIONS_SETTINGS' : 'app-settings:' })
  },
}

const notices = () => import('@capacitor/local-notifications')
const service = () => import('@capacitor/push-notifications')

const messageOf = (payload: PushMessage['payload'], type: string): PushMessage =>
  ({ payload, type, aps: (payload as PushMessage | undefined)?.aps })

/** Starts the push service; gives the client id that it has given so far. */
const register = async () => {
  const { PushNotifications } = await service()
  let clientId = ''
  await PushNotifications.addListener('registration', ({ value }) => void (clientId = value))
  await PushNotifications.register()
  return () => clientId
}
let registered: ReturnType<typeof register> | undefined

const push: Push = {
  clientId: async () => (await (registered ??= register()))(),

  async onClick(listener) {
    const { PushNotifications } = await service()
    const { LocalNotifications } = await notices()
    await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => listener(messageOf(notification.data, 'click')))
    await LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) => listener(messageOf(notification.extra, 'click')))
  },

  async onReceive(listener) {
    const { PushNotifications } = await service()
    // One with a title is shown by the system, and waits for a tap.
    await PushNotifications.addListener('pushNotificationReceived', ({ title, body, data }) => {
      if (!title && !body) listener(messageOf(data, 'receive'))
    })
  },

  async notify({ title, content, payload }) {
    const { LocalNotifications } = await notices()
    const id = Date.now() % 2 ** 31
    await LocalNotifications.schedule({ notifications: [{ id, title, body: content, extra: payload }] })
  },

  async clearBadge() {
    const { PushNotifications } = await service()
    await PushNotifications.removeAllDeliveredNotifications()
  },
}

/** Without a push service of its own in the build, registering would end the app. */
export const nativeParts: Phone = {
  permissions,
  ...import.meta.env.VITE_PUSH && { push },
}
