import { computed, ref } from 'vue'
import { getMemberIntegral } from '@/api/member'
import { doSign, signActivity, type SignActivity } from '@/api/promotion'
import { useBusy } from '@/composables/useBusy'
import { secondsTo, useCountdown } from '@/composables/useCountdown'
import { hideLoading, onShow, onUnload, platform, showLoading } from '@/shell'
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
  let wait = 500
  let again: ReturnType<typeof setTimeout> | undefined
  onUnload(() => clearTimeout(again))
  const getInfo = async () => {
    const mine = ++question
    clearTimeout(again)
    const answer = await signActivity().catch(() => undefined)
    if (mine !== question) return
    firstLoading.value = false
    hasFailed.value = !answer
    if (answer?.state === 255) msg(answer.msg)
    if (answer?.state !== 200) return
    activity.value = answer.data
    const { activityState, startTime, endTime } = answer.data
    const next = Number(activityState) === 1 ? startTime : Number(activityState) === 2 ? endTime : undefined
    countTo(next)
    // By the mall's clock the moment is still to come: it is asked again, at growing distance.
    if (next && !secondsTo(next)) again = setTimeout(() => void getInfo(), wait *= 2)
    else wait = 500
  }
  const { seconds, countTo } = useCountdown(() => void getInfo())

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

  const { run } = useBusy()
  const goSign = () => run(async () => {
    const source = platform === 'ios' ? 4 : platform === 'android' ? 3 : 0
    const { msg: text } = await doSign({ source, signActivityId: activity.value!.signActivityId })
    msg(text)
    // A refusal may answer a call that the phone has repeated.
    await Promise.all([getInfo(), getUserPoints()])
  })

  return { activity, points, firstLoading, hasFailed, initData, days, today, signCountTotal, seconds, goSign }
}
