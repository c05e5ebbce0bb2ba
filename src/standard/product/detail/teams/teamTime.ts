import { timeParts } from '@/composables/useCountdown'

/** Time that a team has left, "01:02:03:04" with the days first. All zeros in the first second after it was loaded. */
export const teamTime = (distanceEndTime: number, toldAt: number, now: number) => {
  const passed = Math.floor((now - toldAt) / 1000)
  const { days, hours, minutes, seconds } = timeParts(passed > 0 ? Math.max(0, distanceEndTime - passed) : 0)
  return [days, hours, minutes, seconds].join(':')
}
