import { phone, type PermissionAnswer } from './phone'
import { isUncovered } from './splash'
import { platform } from './system'

/** Called when the system is about to ask for permissions, and when the user has answered. */
export interface PermissionWatcher {
  asking: (names: string[]) => void
  answered: (names: string[], answer?: PermissionAnswer) => void
}

let watcher: PermissionWatcher | undefined
export const watchPermissions = (next?: PermissionWatcher) => void (watcher = next)

const ask = async (names: string[]) => {
  watcher?.asking(names)
  let answer: PermissionAnswer | undefined
  try {
    return answer = await phone.permissions!.request(names)
  } finally {
    watcher?.answered(names, answer)
  }
}

/**
 * The previous permission request. The next request waits for it, because Android ignores simultaneous requests. The first request waits
 * until the splash screen has closed: otherwise the user couldn't read why the app needs the permission.
 */
let earlier: Promise<unknown> = isUncovered

/**
 * Asks for Android permissions, named without "android.permission.", before something that needs them.
 * Doesn't ask again for granted permissions. Systems other than Android ask by themselves.
 */
export const askPermissions = async (names: string[]): Promise<PermissionAnswer> => {
  const missing = platform === 'android' ? await phone.permissions?.missing(names) ?? [] : []
  const granted = names.filter((name) => !missing.includes(name))
  if (!missing.length) return { granted, deniedPresent: [], deniedAlways: [] }
  const asking = earlier.then(() => ask(missing))
  earlier = asking.catch(() => {})
  const answer = await asking
  return { ...answer, granted: [...granted, ...answer.granted] }
}

/**
 * Reports a permission that the user of an iPhone has refused earlier. An iPhone asks only once: from then on, the plug-in fails each time,
 * until the user grants the permission in the phone's settings.
 */
export const reportRefusal = async (name: 'camera' | 'photos') => {
  if (platform !== 'ios') return
  const { Camera } = await import('@capacitor/camera')
  const { [name]: state } = await Camera.checkPermissions()
  if (state === 'denied') watcher?.answered([name], { granted: [], deniedPresent: [], deniedAlways: [name] })
}
