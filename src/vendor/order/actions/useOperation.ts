import { useOnce, type Deed } from '@/composables/useOnce'
import { msg } from '@/utils/common'

/** Runs a confirmed action once, even when it is tapped repeatedly, and shows the server's message. `onDone` runs only on success. */
export const useOperation = (onDone: () => unknown) => {
  const { isBusy, run } = useOnce('')
  const operate = async (deed: Deed) => {
    const done = await run(deed)
    if (!done) return
    msg(done.msg, 'none', 700)
    onDone()
  }
  return { isBusy, operate }
}
