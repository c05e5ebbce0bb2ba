import { memberSettings } from '@/api/member'
import { useStore } from '@/store'

type Settings = Record<string, string>

/** What pages ask for within this many milliseconds of each other is read in one call. */
const quiet = 300

const read = async (names: string[]): Promise<Settings> => {
  const { state, data } = await memberSettings(names)
  if (state !== 200 || !Array.isArray(data)) return {}
  return Object.fromEntries(data.slice(0, names.length).map(({ imageUrl, value }, index) => [names[index]!, imageUrl || value]))
}

const startBatch = () => {
  const names = new Set<string>()
  let timer: ReturnType<typeof setTimeout>
  let answer: (settings: Settings) => void
  const settings = new Promise<Settings>((resolve) => void (answer = resolve))

  const send = async () => {
    batch = undefined
    const found = await read([...names]).catch(() => ({}))
    useStore().saveMemberConfig(found)
    answer(found)
  }
  const add = (more: string[]) => {
    more.forEach((name) => names.add(name))
    clearTimeout(timer)
    timer = setTimeout(() => void send(), quiet)
    return settings
  }
  return { add }
}

let batch: ReturnType<typeof startBatch> | undefined

/**
 * The member area's settings by name, kept in the store's `memberConfig` as well.
 * Never rejects: what could not be read is missing.
 */
export const getMemberConfig = (names: string[]): Promise<Settings> => (batch ??= startBatch()).add(names)
