import { computed, ref } from 'vue'
import { getMemberIntegral } from '@/api/member'
import { doSign, signActivity } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { readMoment } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { foundIn, useOnce } from '@/composables/useOnce'
import { hideLoading, onShow, platform, showLoading } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { countDay, placeOfToday } from './signDays'

/** The daily sign-in: the activity as the server tells it, and signing in. */
export const useSignIn = () => {
  /** The mall has none. */
  const isClosed = ref(false)
  const { data: activity, hasFailed, load: getInfo, forget } = useAnswer(signActivity, {
    onData: ({ activityState, startTime, endTime }) => {
      isClosed.value = false
      countTo(readMoment({ 1: startTime, 2: endTime }[activityState]))
    },
    onRefused: ({ msg: text }) => {
      msg(text)
      // What was read stays.
      if (activity.value) return
      forget()
      isClosed.value = true
    },
  })
  const { seconds, countTo } = useDeadline(getInfo)
  const { data: points, load: getUserPoints } = useAnswer(getMemberIntegral)

  const days = computed(() => activity.value?.memberSignInfoList ?? [])
  const today = computed(() => placeOfToday(days.value))
  const signCountTotal = computed(() => countDay(days.value, activity.value?.continueNum ?? 0, today.value))

  const initData = async () => {
    if (!activity.value) showLoading()
    await Promise.all([getInfo(), getUserPoints()])
    hideLoading()
  }
  // Whoever comes back on another day can sign in again.
  onShow(initData)

  const { run } = useOnce()
  const goSign = async () => {
    const source = platform === 'ios' ? 4 : platform === 'android' ? 3 : 0
    const done = await run({
      send: () => doSign({ source, signActivityId: activity.value!.signActivityId }),
      find: async (refusal) => !refusal && foundIn(signActivity(), ({ isSign }) => isSign === 2, L('签到成功')),
      change: 'memberChanged',
    })
    if (done) {
      msg(done.msg)
      // It holds before the page has been read anew: the next tap would only be refused.
      activity.value = { ...activity.value!, isSign: 2 }
    }
    await initData()
  }

  return { activity, points, isClosed, hasFailed, days, today, signCountTotal, seconds, goSign }
}
