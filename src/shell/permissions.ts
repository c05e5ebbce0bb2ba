import { phone, type PermissionAnswer } from './phone'
import { platform } from './system'

/** Hears when the system is about to ask the user, and when it has its answer. */
export interface PermissionWatcher {
  asking: (names: string[]) => void
  answered: (names: string[], answer?: PermissionAnswer) => void
}

let watcher: PermissionWatcher | undefined
export const watchPermissions = (next?: PermissionWatcher) => void (watcher = next)

/**
 * Asks for Android permissions, named without "android.permission.", before something that needs them.
 * What is granted already is not asked again; other systems ask by themselves.
 */
export const askPermissions = async (names: string[]): Promise<PermissionAnswer> => {
  const missing = platform === 'android' ? await phone.permissions?.missing(names) ?? [] : []
  const granted = names.filter((name) => !missing.includes(name))
  if (!missing.length) return { granted, deniedPresent: [], deniedAlways: [] }
  watcher?.asking(missing)
  let answer: PermissionAnswer | undefined
  try {
    answer = await phone.permissions!.request(missing)
    return { ...answer, granted: [...granted, ...answer.granted] }
  } finally {
    watcher?.answered(missing, answer)
  }
}
