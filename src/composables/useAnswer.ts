import { ref, shallowRef } from 'vue'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/**
 * The answer that a page consists of: `onShow(load)`, or `void load()`, and
 * `<LoadFailed v-else-if="hasFailed" @retry="load" />`. What was once read stays when a later call fails.
 */
export const useAnswer = <Data>(ask: () => Promise<Answer<Data>>) => {
  const data = shallowRef<Data>()
  const hasFailed = ref(false)
  let question = 0

  const load = async () => {
    const mine = ++question
    const answer = await ask().catch(() => undefined)
    if (mine !== question) return
    if (answer?.state === 200) data.value = answer.data
    else msg(answer?.msg)
    hasFailed.value = answer?.state !== 200 && data.value === undefined
  }
  return { data, hasFailed, load }
}
