import { computed, onScopeDispose } from 'vue'
import { mapTrack, type RiderTrack } from '@/api/delivery'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { onHide, useOpenPage } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

const interval = 20_000

/** Position of an order's rider. `onRefused` is called when no rider is on the way. */
export const useRiderTrack = (orderSn: string, onRefused: (text: string) => void) => {
  const page = useOpenPage()
  const ask = () => mapTrack(orderSn).catch((error) => {
    if (page.isShown) msg(L('配送信息获取失败'))
    throw error
  })
  // The position is loaded again soon anyway: the page needs no retry button.
  const { data, load: getMapTrack } = useAnswer<RiderTrack>(ask, {
    isExtra: true,
    onRefused: (answer) => {
      if (page.isShown) onRefused(answer.msg)
    },
  })

  const { run } = useBusy(L('加载中...'))
  /** For the refresh button: the loading overlay shows meanwhile. */
  const refreshTrack = () => run(getMapTrack)

  let timer: ReturnType<typeof setInterval> | undefined
  const clearTimer = () => clearInterval(timer)
  /** Loads the position at intervals until the page hides. */
  const startTimer = () => {
    clearTimer()
    timer = setInterval(getMapTrack, interval)
  }
  onHide(clearTimer)
  onScopeDispose(clearTimer)

  return { track: computed(() => data.value ?? {}), getMapTrack, refreshTrack, startTimer, clearTimer }
}
