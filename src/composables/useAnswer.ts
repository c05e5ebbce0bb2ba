import { onScopeDispose, ref, shallowRef } from 'vue'
import { useMissingPart } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

interface Options<Data> {
  /** Asks at once, with nothing to tell. By itself the first `load` does. */
  immediate?: true
  /** What else a good answer brings about. */
  onData?: (data: Data) => void
  /** The record that `onData` writes to, where it isn't `data` itself. */
  record?: () => unknown
  /** In place of showing the mall's text. What a refusal means for the page, such as "none" or "off", is given back and counts as the data. */
  onRefused?: (answer: Answer<Data>) => NoInfer<Data> | void
  /** Recommendations, badges and the like: nobody decides by them, so they may be missing in silence. */
  isExtra?: boolean
  /** Belongs to who is logged in: a guest asks nothing. */
  ofMember?: boolean
}

/** For `onRefused`, where the page does without the answer: tells the mall's text, and goes on with `data`. */
export const goOnWith = <Data>(data: Data) => ({ msg: text }: Answer<unknown>): Data => {
  msg(text)
  return data
}

/**
 * What a page, or a part of it, reads from the mall:
 *
 *     const { data: gift, hasFailed, load } = useAnswer(giftDetail)
 *     onShow(() => load(query.giftId))
 *
 * and `<LoadFailed v-else-if="hasFailed" />` where it would stand. Without such a place the page itself tells that a call was lost,
 * and offers to make it again. A refusal is an answer: its text shows, and the page stays as it stands. Only the answer to the latest
 * question counts; when somebody has changed what was read before it comes, the mall is asked once more. What was once read stays when
 * the same question fails later; when another one fails, nothing is known.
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
  /** What `data` answers. */
  let known = ''
  const held = record ?? (() => data.value)

  const forget = () => {
    question += 1
    data.value = undefined
    hasFailed.value = false
    part.clear()
  }

  /** True when it has been read. */
  const load = async (...asked: Asked): Promise<boolean> => {
    if (ofMember && !store.hasLogin) {
      forget()
      return false
    }
    const mine = ++question
    const before = held()
    const session = store.loginSessionVersion
    // Whoever tries again sees that it is on its way: another tap would begin anew.
    hasFailed.value = false
    part.clear()
    const answer = await ask(...asked).catch(ifLost)
    if (mine !== question || ofMember && session !== store.loginSessionVersion) return false
    // The answer may not know of it yet.
    if (held() !== before) return load(...asked)
    const isGood = answer?.state === 200
    const found = isGood ? answer.data : answer && onRefused(answer) as Data | undefined
    // A refusal may have led to another question.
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
