import { computed, onScopeDispose } from 'vue'
import { mapTrack, type RiderTrack } from '@/api/delivery'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { onHide, useOpenPage } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

const interval = 20_000

/** Where the rider of an order is. `onRefused` hears of an order that has no rider on the way. */
export const useRiderTrack = (orderSn: string, onRefused: (text: string) => void) => {
  const page = useOpenPage()
  const ask = () => mapTrack(orderSn).catch((error) => {
    if (page.isShown) msg(L('配送信息获取失败'))
    throw error
  })
  // It is read again soon anyway: the page needn't offer that.
  const { data, load: getMapTrack } = useAnswer<RiderTrack>(ask, {
    isExtra: true,
    onRefused: (answer) => {
      if (page.isShown) onRefused(answer.msg)
    },
  })

  const { run } = useBusy(L('加载中...'))
  /** For who wants to know now: he sees that it is read. */
  const refreshTrack = () => run(getMapTrack)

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
