import { timeParts } from '@/composables/useCountdown'

/** How long a team has left, "01:02:03:04" with its days; all zeros until a second has passed since the mall told it. */
export const teamTime = (distanceEndTime: number, toldAt: number, now: number) => {
  const passed = Math.floor((now - toldAt) / 1000)
  const { days, hours, minutes, seconds } = timeParts(passed > 0 ? Math.max(0, distanceEndTime - passed) : 0)
  return [days, hours, minutes, seconds].join(':')
}
