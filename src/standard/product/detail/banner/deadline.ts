import { readMoment } from '@/composables/useCountdown'
import { anyOf, type ActivityInfo } from '../activity'

/** What an activity counts down to: its start, then its end. `name` tells one from another. */
export interface Deadline { name: string, time: number }

/** Where the mall tells it, its word counts: the phone's clock may be wrong. */
const hasBegun = ({ secKillInfo, pinInfo }: ActivityInfo, start: number, now: number) =>
  secKillInfo ? secKillInfo.state !== 1 : pinInfo ? pinInfo.state !== 0 : now >= start

export const deadlineOf = (activity: ActivityInfo, now: number): Deadline | undefined => {
  const { startTime, endTime } = anyOf(activity) ?? {}
  const [start, end] = [startTime, endTime].map(readMoment)
  if (start && !hasBegun(activity, start, now)) return { name: `start ${startTime}`, time: start }
  // Of a presale the mall tells the seconds left; the texts lack theirs.
  const left = Number(activity.preSellInfo?.distanceEndTime)
  const time = left > 0 ? now + left * 1000 : end
  return time ? { name: `end ${endTime}`, time } : undefined
}

/** The seconds that are shown: one less than there are, so that nobody comes late. */
export const shownSeconds = (time: number, now: number) => Math.max(0, Math.floor((time - now) / 1000 - 1))
