import { computed, onScopeDispose } from 'vue'
import { mapTrack, type RiderTrack } from '@/api/delivery'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { onHide, useOpenPage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'

const interval = 20_000

/** Where the rider of an order is. `onRefused` hears of an order that has no rider on the way. */
export const useRiderTrack = (orderSn: string, onRefused: (text: string) => void) => {
  const page = useOpenPage()
  const ask = async () => {
    const answer = await mapTrack(orderSn)
    return { ...answer, data: answer.data ?? {} }
  }
  const refused = ({ msg: text }: { msg: string }) => {
    if (page.isShown) onRefused(text)
  }
  const { data, load: getMapTrack } = useAnswer<RiderTrack>(ask, { onRefused: refused })

  const { run } = useBusy(L('加载中...'))
  /** For who wants to know now: he sees that it is read, and hears when it can't be. */
  const refreshTrack = () => run(async () => {
    const answer = await ask()
    if (answer.state === 200) data.value = answer.data
    else refused(answer)
  })

  let timer: ReturnType<typeof setInterval> | undefined
  const clearTimer = () => clearInterval(timer)
  /** Reads it again and again until the page hides. */
  const startTimer = () => {
    clearTimer()
    timer = setInterval(getMapTrack, interval)
  }
  onHide(clearTimer)
  onScopeDispose(clearTimer)

  return { track: computed(() => data.value ?? {}), getMapTrack, refreshTrack, startTimer, clearTimer }
}
