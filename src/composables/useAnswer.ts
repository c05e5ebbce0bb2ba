import { onScopeDispose, ref, shallowRef } from 'vue'
import { useMissingPart } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

interface Options<Data> {
  /** What else a good answer brings about. */
  onData?: (data: Data) => void
  /** In place of showing the mall's text. */
  onRefused?: (answer: Answer<Data>) => void
  /** Recommendations, badges and the like: nobody decides by them, so they may be missing in silence. */
  isExtra?: boolean
  /** Belongs to who is logged in: a guest asks nothing. */
  ofMember?: boolean
}

/**
 * What a page, or a part of it, reads from the mall:
 *
 *     const { data: gift, hasFailed, load } = useAnswer(giftDetail)
 *     onShow(() => load(query.giftId))
 *
 * and `<LoadFailed v-else-if="hasFailed" />` where it would stand. Without such a place the page itself tells that something is
 * missing, and offers to load it again. Only the answer to the latest question counts. What was once read stays when the same
 * question fails later, and the page tells that, too: it may have changed. When another one fails, nothing is known.
 */
export const useAnswer = <Data, Asked extends unknown[] = []>(
  ask: (...asked: Asked) => Promise<Answer<Data>>,
  { onData, onRefused = (answer) => msg(answer.msg), isExtra, ofMember }: Options<Data> = {},
) => {
  const data = shallowRef<Data>()
  const hasFailed = ref(false)
  const store = useStore()
  const part = useMissingPart()
  let question = 0
  /** What `data` answers. */
  let known = ''

  const forget = () => {
    question += 1
    data.value = undefined
    hasFailed.value = false
    part.isRead()
  }

  /** True when it has been read. */
  const load = async (...asked: Asked): Promise<boolean> => {
    if (ofMember && !store.hasLogin) {
      forget()
      return false
    }
    const mine = ++question
    const session = store.loginSessionVersion
    // Whoever tries again sees that it is on its way: another tap would begin anew.
    hasFailed.value = false
    part.isRead()
    const answer = await ask(...asked).catch(ifLost)
    if (mine !== question || ofMember && session !== store.loginSessionVersion) return false
    const asks = JSON.stringify(asked)
    const isRead = answer?.state === 200
    if (isRead) data.value = answer.data
    else if (asks !== known) data.value = undefined
    known = asks
    hasFailed.value = !isRead && data.value === undefined
    if (!isRead && !isExtra) part.isMissing(() => load(...asked))
    if (isRead) onData?.(answer.data)
    else if (answer && !isExtra) onRefused(answer)
    return isRead
  }

  onScopeDispose(() => void question++)
  return { data, hasFailed, load, forget }
}
