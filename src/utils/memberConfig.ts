import { memberSettings } from '@/api/member'
import { useStore } from '@/store'
import type { Answer } from './request'

type Settings = Record<string, string>

/** In ms: settings that are requested within this time of each other are read in one request. */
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

/** Reads settings of the member area by name, and also saves them in the store's `memberConfig`. */
export const getMemberConfig = (names: readonly string[]): Promise<Answer<Settings>> => (batch ??= startBatch()).add(names)
