import { computed, ref } from 'vue'
import { getMemberIntegral } from '@/api/member'
import { ActivityState, doSign, signActivity, SignState } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { readMoment } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { foundIn, useOnce } from '@/composables/useOnce'
import { hideLoading, onShow, platform, showLoading } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { countDay, placeOfToday } from './signDays'

/** The daily check-in: its activity, and the action to check in. */
export const useSignIn = () => {
  /** Whether the mall has switched the daily check-in off. */
  const isClosed = ref(false)
  const { data: activity, hasFailed, load: getInfo, forget } = useAnswer(signActivity, {
    onData: ({ activityState, startTime, endTime }) => {
      isClosed.value = false
      countTo(readMoment(activityState === ActivityState.Upcoming ? startTime : activityState === ActivityState.Running ? endTime : undefined))
    },
    onRefused: ({ msg: text }) => {
      msg(text)
      // An activity that is already on the page stays there.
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
  // Loads the activity again on each return, because a new day may have begun, with a new check-in.
  onShow(initData)

  const { run } = useOnce()
  const goSign = async () => {
    const source = platform === 'ios' ? 4 : platform === 'android' ? 3 : 0
    const done = await run({
      send: () => doSign({ source, signActivityId: activity.value!.signActivityId }),
      find: async (refusal) => !refusal && foundIn(signActivity(), ({ isSign }) => isSign === SignState.Signed, L('签到成功')),
      change: 'memberChanged',
    })
    if (done) {
      msg(done.msg)
      // Updates today's state before the activity is loaded again, so that the member can't check in twice.
      activity.value = { ...activity.value!, isSign: SignState.Signed }
    }
    await initData()
  }

  return { activity, points, isClosed, hasFailed, days, today, signCountTotal, seconds, goSign }
}
