import { timeParts } from '@/composables/useCountdown'

/** Remaining time of a team, "01:02:03:04" with the days first. Shows zeros during the first second after loading. */
export const teamTime = (distanceEndTime: number, toldAt: number, now: number) => {
  const passed = Math.floor((now - toldAt) / 1000)
  const { days, hours, minutes, seconds } = timeParts(passed > 0 ? Math.max(0, distanceEndTime - passed) : 0)
  return [days, hours, minutes, seconds].join(':')
}
