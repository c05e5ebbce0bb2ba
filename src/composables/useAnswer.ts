import { onScopeDispose, ref, shallowRef } from 'vue'
import { useMissingPart } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

interface Options<Data> {
  /** Loads the data at once, without parameters. By default, nothing is loaded before the first call of `load`. */
  immediate?: true
  /** Called with the data after each successful load. */
  onData?: (data: Data) => void
  /** Returns the record that `onData` writes to, if it isn't `data`. If this record changes during a request, the data is loaded again. */
  record?: () => unknown
  /** Called after an error response, in place of the default error message. A returned value is used as the data. */
  onRefused?: (answer: Answer<Data>) => NoInfer<Data> | void
  /** For data that the page can do without, such as recommendations and badges: shows no error if loading fails. */
  isExtra?: boolean
  /** For data of the logged-in member: sends no request for guests. */
  ofMember?: boolean
}

/** For `onRefused`, if the page can do without the data: shows the server's error message and uses `data` instead. */
export const goOnWith = <Data>(data: Data) => ({ msg: text }: Answer<unknown>): Data => {
  msg(text)
  return data
}

/**
 * Data that a page, or a part of it, loads from the server:
 *
 *     const { data: gift, hasFailed, load } = useAnswer(giftDetail)
 *     onShow(() => load(query.giftId))
 *
 * Put `<LoadFailed v-else-if="hasFailed" />` in the place of the missing data. Without it, the page itself shows a notice with a retry button
 * if no response came. If the server refuses the request, its error message shows.
 *
 * Only the response to the latest request counts. If `data` was changed during the request, the data is requested again. After a failure,
 * the old data stays if it was loaded with the same parameters.
 */
export const useAnswer = <Data, Asked extends unknown[] = []>(
  ask: (...asked: Asked) => Promise<Answer<Data>>,
  { immediate, onData, record, isExtra, ofMember, onRefused = (answer) => isExtra ? undefined : msg(answer.msg) }: Options<Data> = {},
) => {
  const data = shallowRef<Data>()
  const hasFailed = ref(false)
  const store = useStore()
  const part = useMissingPart()
  let question = 0
  /** Parameters that `data` was loaded with, as JSON. */
  let known = ''
  const held = record ?? (() => data.value)

  const forget = () => {
    question += 1
    data.value = undefined
    hasFailed.value = false
    part.clear()
  }

  /** Requests the data. Resolves to true if it was loaded. */
  const load = async (...asked: Asked): Promise<boolean> => {
    if (ofMember && !store.hasLogin) {
      forget()
      return false
    }
    const mine = ++question
    const before = held()
    const session = store.loginSessionVersion
    // Hides the error and its retry button, because another tap would send a second request.
    hasFailed.value = false
    part.clear()
    const answer = await ask(...asked).catch(ifLost)
    if (mine !== question || ofMember && session !== store.loginSessionVersion) return false
    // The record has changed since the request: the response may be out of date.
    if (held() !== before) return load(...asked)
    const isGood = answer?.state === 200
    const found = isGood ? answer.data : answer && onRefused(answer) as Data | undefined
    // `onRefused` may have started another request.
    if (mine !== question) return false
    const isRead = isGood || found !== undefined
    const asks = JSON.stringify(asked)
    if (isRead || asks !== known) data.value = found
    known = asks
    hasFailed.value = !isRead && data.value === undefined
    if (!isRead && !isExtra) part.report(() => load(...asked), Boolean(answer))
    if (isRead) onData?.(found as Data)
    return isRead
  }

  onScopeDispose(() => void question++)
  if (immediate) void load(...[] as unknown as Asked)
  return { data, hasFailed, load, forget }
}
