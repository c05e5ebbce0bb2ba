import type { PermissionState } from '@capacitor/core'
import type { PermissionAnswer, Permissions } from '../phone'
import { platform } from '../system'

interface Asker { check: () => Promise<PermissionState>, request: () => Promise<PermissionState> }

const location = async (): Promise<Asker> => {
  const { Geolocation } = await import('@capacitor/geolocation')
  return {
    // `checkPermissions` rejects while location services are off. Asking the user would be of no use then, so the permission counts as granted.
    check: () => Geolocation.checkPermissions().then(({ coarseLocation }) => coarseLocation, () => 'granted'),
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

/** Permissions that the app has to request itself. For all others, the web view asks the user, or no consent is needed. */
const askers: Record<string, () => Promise<Asker>> = {
  ACCESS_FINE_LOCATION: location,
  ACCESS_COARSE_LOCATION: location,
  CAMERA: camera,
  POST_NOTIFICATIONS: notifications,
}

/** Field of `PermissionAnswer` to which a permission in this state belongs. "denied" means that the system won't ask again. */
const listOf = (state: PermissionState): keyof PermissionAnswer =>
  state === 'granted' ? 'granted' : state === 'denied' ? 'deniedAlways' : 'deniedPresent'

export const permissions: Permissions = {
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

  /** Opens the system's settings. On Android this is the list of all apps, because the app's own settings have no URL. */
  async openSettings() {
    const { AppLauncher } = await import('@capacitor/app-launcher')
    await AppLauncher.openUrl({ url: platform === 'android' ? 'android.settings.MANAGE_APPLICATIONS_SETTINGS' : 'app-settings:' })
  },
}
