import { useBusy } from '@/composables/useBusy'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Sends what a seller has confirmed, once however often it is tapped, and shows the answer. `onDone` hears of a success alone. */
export const useOperation = (onDone: () => void) => {
  const { isBusy, run } = useBusy()
  const operate = (call: () => Promise<Answer>) => run(async () => {
    const { state, msg: text } = await call()
    if (state !== 200) return msg(text)
    msg(text, 'none', 700)
    onDone()
  })
  return { isBusy, operate }
}
