import { useOnce, type Deed } from '@/composables/useOnce'
import { msg } from '@/utils/common'

/** Does once what a seller has confirmed, however often it is tapped, and shows what the mall says. `onDone` hears of a success alone. */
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
