import { ActivityState, SpellState } from '@/api/promotion'
import { anyOf, type ActivityInfo } from '@/components/goodsPage/activity'
import { readMoment } from '@/composables/useCountdown'

/** The start or end that an activity counts down to. `name` identifies it. */
export interface Deadline { name: string, time: number }

/** Uses the state from the server, if there is one: the phone's clock may be wrong. */
const hasBegun = ({ secKillInfo, pinInfo }: ActivityInfo, start: number, now: number) =>
  secKillInfo ? secKillInfo.state !== ActivityState.Upcoming : pinInfo ? pinInfo.state !== SpellState.Upcoming : now >= start

export const deadlineOf = (activity: ActivityInfo, now: number): Deadline | undefined => {
  const { startTime, endTime } = anyOf(activity) ?? {}
  const [start, end] = [startTime, endTime].map(readMoment)
  if (start && !hasBegun(activity, start, now)) return { name: `start ${startTime}`, time: start }
  // The end time of a presale is only exact to the minute. The countdown therefore uses the number of seconds left, which the server also sends.
  const left = activity.preSellInfo?.distanceEndTime ?? 0
  const time = left > 0 ? now + left * 1000 : end
  return time ? { name: `end ${endTime}`, time } : undefined
}

/** Shows one second less than is left, so that no buyer comes too late. */
export const shownSeconds = (time: number, now: number) => Math.max(0, Math.floor((time - now) / 1000 - 1))
