import { computed } from 'vue'
import { offlineActivity } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { onHide, onShow } from '@/shell'
import { imageOr } from '@/utils/imageUrl'

/** Longest time between two taps, in ms. Three quick taps on a hidden spot of the page join an offline activity, which takes place in a real store. */
const pause = 1200

export const useOfflineActivity = () => {
  const { data: activity, load, forget } = useAnswer(() => offlineActivity(false), { isExtra: true })
  const offlineActivityImage = computed(() => activity.value && imageOr(activity.value.activityImage, 'user/huodong.png'))
  onShow(() => load())

  const { run } = useBusy()
  const join = () => run(async () => {
    const { state, data } = await offlineActivity(true)
    if (state === 200 && data) activity.value = data
  })

  let taps = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const countAnew = () => {
    clearTimeout(timer)
    taps = 0
  }
  const tapSpot = () => {
    clearTimeout(timer)
    taps += 1
    if (taps < 3) return void (timer = setTimeout(countAnew, pause))
    countAnew()
    void join()
  }

  onHide(() => {
    countAnew()
    forget()
  })
  return { offlineActivityImage, tapSpot }
}
