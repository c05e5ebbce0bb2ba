import { phone, type PermissionAnswer } from './phone'
import { isUncovered } from './splash'
import { platform } from './system'

/** Hears when the system is about to ask the user, and when it has its answer. */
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

/** Android drops what it is asked while another question is open; and behind the start picture nobody reads the reason. */
let earlier: Promise<unknown> = isUncovered

/**
 * Asks for Android permissions, named without "android.permission.", before something that needs them.
 * What is granted already is not asked again; other systems ask by themselves.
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
