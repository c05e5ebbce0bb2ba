import { memberSettings } from '@/api/member'
import { useStore } from '@/store'
import type { Answer } from './request'

type Settings = Record<string, string>

/** What pages ask for within this many milliseconds of each other is read in one call. */
const quiet = 300

const read = async (names: string[]): Promise<Answer<Settings>> => {
  const answer = await memberSettings(names)
  if (answer.state !== 200) return answer as Answer<never>
  const data = Object.fromEntries(answer.data.slice(0, names.length).map(({ imageUrl, value }, index) => [names[index]!, imageUrl || value]))
  useStore().saveMemberConfig(data)
  return { ...answer, data }
}

const startBatch = () => {
  const names = new Set<string>()
  let timer: ReturnType<typeof setTimeout>
  let send: () => void
  const answer = new Promise<void>((resolve) => void (send = resolve)).then(() => {
    batch = undefined
    return read([...names])
  })
  const add = (more: readonly string[]) => {
    more.forEach((name) => names.add(name))
    clearTimeout(timer)
    timer = setTimeout(() => send(), quiet)
    return answer
  }
  return { add }
}

let batch: ReturnType<typeof startBatch> | undefined

/** The member area's settings by name, kept in the store's `memberConfig` as well. Answers like an endpoint. */
export const getMemberConfig = (names: readonly string[]): Promise<Answer<Settings>> => (batch ??= startBatch()).add(names)
