import { computed, watch } from 'vue'
import type { ActivityInfo } from '@/components/goodsPage/activity'
import { useNow } from '@/composables/useCountdown'
import { onShow } from '@/shell'
import { mallNow } from '@/utils/common'
import { deadlineOf, shownSeconds } from './deadline'

/** Delays in seconds between further requests, while the server still sends the old state. */
const patience = [3, 6, 12, 24, 48]

/** Seconds until an activity starts or ends. At 0, `ask` is called, which loads the activity's new state. */
export const useActivitySeconds = (activity: () => ActivityInfo, ask: () => void) => {
  const now = useNow()
  const deadline = computed(() => deadlineOf(activity(), mallNow()))
  let asked = 0
  let nextAsk = Infinity

  const startCountDown = () => {
    asked = 0
    nextAsk = deadline.value?.time ?? Infinity
  }
  watch(() => deadline.value?.name, startCountDown, { immediate: true })
  onShow(startCountDown)
  watch(now, (time) => {
    if (time < nextAsk) return
    nextAsk = time + (patience[asked++] ?? Infinity) * 1000
    ask()
  })
  return computed(() => deadline.value ? shownSeconds(deadline.value.time, now.value) : 0)
}
