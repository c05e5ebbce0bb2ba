import type { ChatMessage } from '@/api/helpdesk'
import { format, isShowTime, localTime, onMallClock } from '@/utils/common'

/** A conversation holds its messages with the newest first. */
export interface DrawnMessage extends ChatMessage {
  /** Opens a new group of messages, with its time above it. */
  showDiffTime?: boolean
}

/** Live messages may tell their time in another form than the history: in milliseconds, or with its zone. */
const formatTime = (time: number | string) => {
  const isMoment = Number(time) > 0 || /T.+(Z|[+-]\d\d:\d\d)$/.test(String(time))
  const date = isMoment ? new Date(onMallClock(Number(time) || Date.parse(String(time)))) : localTime(String(time))
  return date ? format(date, 'yyyy-MM-dd hh:mm:ss') : String(time)
}

/** The server's numbers may come as text. */
export const readMessage = (message: ChatMessage): DrawnMessage => ({
  ...message,
  msgId: Number(message.msgId),
  userType: Number(message.userType) as 1 | 2,
  msgState: Number(message.msgState),
  addTime: formatTime(message.addTime),
})

/** Marks the messages that follow a pause. A mark once given stays. */
export const markPauses = (messages: DrawnMessage[]) => messages.forEach((message, index) => {
  const older = messages[index + 1]
  message.showDiffTime ||= !older || isShowTime(older.addTime, message.addTime)
})

/** Adds an earlier page; live messages may have overtaken some of it. */
export const withEarlier = (messages: DrawnMessage[], page: DrawnMessage[]) => {
  const known = new Set(messages.map(({ msgId }) => msgId))
  return [...messages, ...page.filter(({ msgId }) => !known.has(msgId))].sort((one, other) => other.msgId - one.msgId)
}

/** Whether something may be missing between these messages and the newest page. Live ones may have come after it. */
export const isGap = (messages: DrawnMessage[], page: DrawnMessage[]) =>
  (messages.find(({ msgId }) => msgId <= page[0]!.msgId)?.msgId ?? 0) < page.at(-1)!.msgId

/** Brings the newest page in after a break. Messages from before a gap go: they are asked for again. */
export const withLatest = (messages: DrawnMessage[], page: DrawnMessage[]) => {
  const [first, last] = [page[0]!.msgId, page.at(-1)!.msgId]
  const earlier = isGap(messages, page) ? [] : messages.filter(({ msgId }) => msgId < last)
  return [...messages.filter(({ msgId }) => msgId > first), ...page, ...earlier]
}
