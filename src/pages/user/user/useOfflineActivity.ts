import { ref } from 'vue'
import { offlineActivity } from '@/api/promotion'
import config from '@/config'
import { onHide, onShow, onUnload } from '@/shell'

/** A visitor of the shop is shown a hidden spot: three taps, none more than this many ms after the one before, join the activity. */
const pause = 1200

export const useOfflineActivity = () => {
  const offlineActivityImage = ref('')
  let request = 0
  let taps = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  let isJoining = false

  const ask = async (triggerJoin: boolean) => {
    const mine = ++request
    const answer = await offlineActivity(triggerJoin).catch(() => undefined)
    if (mine !== request) return
    isJoining = false
    if (answer?.state === 200 && answer.data) offlineActivityImage.value = answer.data.activityImage || `${config.imgUrl}user/huodong.png`
    else if (answer && !triggerJoin) offlineActivityImage.value = ''
  }

  const tapSpot = () => {
    if (isJoining) return
    clearTimeout(timer)
    taps += 1
    if (taps < 3) return void (timer = setTimeout(() => void (taps = 0), pause))
    taps = 0
    isJoining = true
    void ask(true)
  }

  const forget = () => {
    clearTimeout(timer)
    request += 1
    taps = 0
    isJoining = false
    offlineActivityImage.value = ''
  }
  onShow(() => void ask(false))
  onHide(forget)
  onUnload(forget)
  return { offlineActivityImage, tapSpot }
}
