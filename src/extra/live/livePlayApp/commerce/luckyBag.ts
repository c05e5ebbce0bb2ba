import type { LuckyBag } from '@/api/liveRoom'
import { serverTime } from '@/shell'
import { localTime, mallNow } from '@/utils/common'

/** Milliseconds until `time`. This is a timestamp in seconds or milliseconds, or a text with date and time in the mall's time zone. */
const timeTo = (time: LuckyBag['bagEndTime']) => {
  const number = Number(time)
  if (number > 0) return (number < 1e11 ? number * 1000 : number) - serverTime()
  const end = localTime(String(time ?? ''))
  return end && end.getTime() - mallNow()
}

/** Whole seconds until the prize draw, calculated from its end time. If the end time is missing, the server's number of seconds is used. */
export const secondsLeft = ({ bagEndTime, endTime, remainingSeconds, countdown, remainTime }: LuckyBag) => {
  const left = timeTo(bagEndTime || endTime) ?? 1000 * (remainingSeconds ?? countdown ?? remainTime ?? 0)
  return Math.max(0, Math.floor(left / 1000))
}

/** Minutes and seconds, without hours: 90:00. */
export const countdownText = (seconds: number) =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':')

/** Conditions for taking part: "1": follow the streamer, "2": send a comment. */
export const tasksOf = ({ hasTask, taskContent = '' }: LuckyBag) => {
  const has = (task: string) => hasTask === 1 && String(taskContent).includes(task)
  return { needsFollow: has('1'), needsComment: has('2') }
}

export interface BagState { isFollow: boolean, commentSent: boolean, joining: boolean, joined: boolean }

export const joinText = (bag: LuckyBag, { isFollow, commentSent, joining, joined }: BagState) => {
  const { needsFollow, needsComment } = tasksOf(bag)
  if (joining) return '参与中...'
  if (joined) return '参与成功 等待开奖'
  if (needsFollow && !isFollow) return '点击关注参与'
  if (needsComment && !commentSent) return needsFollow ? '一键发送评论并参与' : '一键发送评论参与'
  return '立即参与'
}

export const nameOf = ({ bagName, prizeName }: LuckyBag) => bagName || prizeName || '直播福袋'

/** Whether the member is among the winners, which come as a list or as a comma-separated text. */
export const hasWon = (winners: unknown, memberId: unknown) =>
  (Array.isArray(winners) ? winners : String(winners ?? '').split(',')).filter(Boolean).some((id) => String(id) === String(memberId))
