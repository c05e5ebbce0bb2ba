import type { ChatMessage } from '@/api/helpdesk'
import { format, isShowTime, localTime, onMallClock } from '@/utils/common'

/** A message on the screen. All lists of messages begin with the newest. */
export interface DrawnMessage extends ChatMessage {
  /** Shows the time above this message, which begins a new group. */
  showDiffTime?: boolean
}

/** Converts a message's time to the format of the chat history. The socket may send milliseconds, or a time with its time zone. */
const formatTime = (time: number | string) => {
  const isMoment = Number(time) > 0 || /T.+(Z|[+-]\d\d:\d\d)$/.test(String(time))
  const date = isMoment ? new Date(onMallClock(Number(time) || Date.parse(String(time)))) : localTime(String(time))
  return date ? format(date, 'yyyy-MM-dd hh:mm:ss') : String(time)
}

/** Converts a message's id and time, which the server sends in several formats. */
export const readMessage = (message: ChatMessage): DrawnMessage => ({
  ...message,
  msgId: Number(message.msgId),
  addTime: formatTime(message.addTime),
})

/** Marks the messages that follow a pause: the chat shows the time above them. Existing marks stay. */
export const markPauses = (messages: DrawnMessage[]) => messages.forEach((message, index) => {
  const older = messages[index + 1]
  message.showDiffTime ||= !older || isShowTime(older.addTime, message.addTime)
})

/** Adds a page of older messages. Skips messages that are already in the list: the first page repeats some if new messages have arrived meanwhile. */
export const withEarlier = (messages: DrawnMessage[], page: DrawnMessage[]) => {
  const known = new Set(messages.map(({ msgId }) => msgId))
  return [...messages, ...page.filter(({ msgId }) => !known.has(msgId))].sort((one, other) => other.msgId - one.msgId)
}

/** Whether messages may be missing between the loaded ones and a page of the newest messages. */
export const isGap = (messages: DrawnMessage[], page: DrawnMessage[]) =>
  (messages.find(({ msgId }) => msgId <= page[0]!.msgId)?.msgId ?? 0) < page.at(-1)!.msgId

/** Adds the newest page after a lost connection. Messages from before a gap are dropped, and loaded again later. */
export const withLatest = (messages: DrawnMessage[], page: DrawnMessage[]) => {
  const [first, last] = [page[0]!.msgId, page.at(-1)!.msgId]
  const earlier = isGap(messages, page) ? [] : messages.filter(({ msgId }) => msgId < last)
  return [...messages.filter(({ msgId }) => msgId > first), ...page, ...earlier]
}
