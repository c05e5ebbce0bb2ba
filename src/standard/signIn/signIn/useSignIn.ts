import { computed, ref } from 'vue'
import { getMemberIntegral } from '@/api/member'
import { doSign, signActivity, type SignActivity } from '@/api/promotion'
import { readMoment } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { foundIn, useOnce } from '@/composables/useOnce'
import { hideLoading, onShow, platform, showLoading } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { countDay, placeOfToday } from './signDays'

/** The daily sign-in: the activity as the server tells it, and signing in. */
export const useSignIn = () => {
  const activity = ref<SignActivity>()
  const points = ref(0)
  const firstLoading = ref(true)
  const hasFailed = ref(false)

  const days = computed(() => activity.value?.memberSignInfoList ?? [])
  const today = computed(() => placeOfToday(days.value))
  const signCountTotal = computed(() => countDay(days.value, activity.value?.continueNum ?? 0, today.value))

  let question = 0
  const getInfo = async () => {
    const mine = ++question
    const answer = await signActivity().catch(() => undefined)
    if (mine !== question) return
    firstLoading.value = false
    hasFailed.value = !answer
    if (answer?.state === 255) msg(answer.msg)
    if (answer?.state !== 200) return
    activity.value = answer.data
    const { activityState, startTime, endTime } = answer.data
    countTo(readMoment({ 1: startTime, 2: endTime }[Number(activityState)]))
  }
  const { seconds, countTo } = useDeadline(getInfo)

  const getUserPoints = async () => {
    const answer = await getMemberIntegral().catch(() => undefined)
    if (answer?.state === 200) points.value = answer.data.memberIntegral
  }
  const initData = async () => {
    showLoading()
    await Promise.all([getInfo(), getUserPoints()]).finally(hideLoading)
  }
  // Whoever comes back on another day can sign in again.
  onShow(() => void (activity.value ? getInfo() : initData()))

  const { run } = useOnce()
  const goSign = async () => {
    const source = platform === 'ios' ? 4 : platform === 'android' ? 3 : 0
    const done = await run({
      send: () => doSign({ source, signActivityId: activity.value!.signActivityId }),
      find: () => foundIn(signActivity(), ({ isSign }) => Number(isSign) === 2, L('签到成功')),
    })
    msg(done?.msg)
    await Promise.all([getInfo(), getUserPoints()])
  }

  return { activity, points, firstLoading, hasFailed, initData, days, today, signCountTotal, seconds, goSign }
}
