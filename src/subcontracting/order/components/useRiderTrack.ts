import { onScopeDispose, shallowRef } from 'vue'
import { mapTrack, type RiderTrack } from '@/api/delivery'
import { hideLoading, onHide, showLoading, useOpenPage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

const interval = 20_000

/** Where the rider of an order is. `onRefused` hears of an order that has no rider on the way. */
export const useRiderTrack = (orderSn: string, onRefused: (text: string) => void) => {
  const page = useOpenPage()
  const track = shallowRef<RiderTrack>({})
  let mapTrackLoading = false
  let timer: ReturnType<typeof setInterval> | undefined

  const read = async () => {
    const answer = await mapTrack(orderSn).catch(() => undefined)
    if (answer?.state === 200) track.value = answer.data ?? {}
    else if (page.isShown && answer) onRefused(answer.msg)
    else if (page.isShown) msg(L('配送信息获取失败'))
  }

  /** One reading at a time; who asks for it sees that it goes on. */
  const getMapTrack = async (isAskedFor = false) => {
    if (!orderSn || mapTrackLoading) return
    mapTrackLoading = true
    if (isAskedFor) showLoading(L('加载中...'))
    await read()
    mapTrackLoading = false
    if (isAskedFor) hideLoading()
  }

  const clearTimer = () => clearInterval(timer)
  /** Reads it again and again until the page hides. */
  const startTimer = () => {
    clearTimer()
    timer = setInterval(getMapTrack, interval)
  }
  onHide(clearTimer)
  onScopeDispose(clearTimer)

  return { track, getMapTrack, startTimer, clearTimer }
}
