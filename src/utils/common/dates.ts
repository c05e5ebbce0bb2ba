import { platform, serverTime } from '@/shell'
import { L } from '../base/language'

/** Reads the server's "2024-03-05 14:07:00" or "2024-03-05" as local time, on every phone alike. Undefined for any other text. */
export const localTime = (text: string | null | undefined): Date | undefined => {
  const fields = /^\s*(\d{4})\D(\d{1,2})\D(\d{1,2})(?:\D(\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?/.exec(text ?? '')
  if (!fields) return undefined
  const [year, month, day, hour, minute, second] = fields.slice(1).map((field) => Number(field ?? 0)) as [number, number, number, number, number, number]
  return new Date(year, month - 1, day, hour, minute, second)
}

/** Like `localTime`, but returns a timestamp in ms, with the seconds set to 0. */
export const toMinute = (text: string | null | undefined) => localTime(text)?.setSeconds(0)

/** In ms. The server's dates are in China's time, which is UTC+8 all year. */
const mallZone = 8 * 3_600_000

/** Shifts a timestamp from the phone's time zone to the server's, for comparisons with results of `localTime`. */
export const onMallClock = (moment: number) => Number(localTime(new Date(moment + mallZone).toISOString())) + moment % 1000

/** The current time, for comparison with results of `localTime`: correct even if the phone is abroad or its clock is wrong. */
export const mallNow = () => onMallClock(serverTime())

/** "2027-03-05 10:00:00" as 2027年03月05日, its digits unchanged. */
export const expirationDay = (time: string | undefined) => {
  const [year, month, day] = time?.split(' ')[0]!.split('-') ?? []
  return year ? `${year}年${month}月${day}日` : undefined
}

/**
 * Whether a record with this date was created at the given `serverTime` or later. The date may be exact to the second, the minute or
 * the day, and the clocks of the servers may differ by 3 seconds. True for a record without a date.
 */
export const isMadeSince = (text = '', time: number) => {
  const unit = /:\d+:/.test(text) ? 0 : text.includes(':') ? 60_000 : 86_400_000
  return !(Number(localTime(text)) + unit < onMallClock(time) - 3000)
}

/**
 * Writes a date by a pattern such as "yyyy-MM-dd hh:mm:ss": one letter gives the plain number, two give two digits;
 * "q" is the quarter, "S" the milliseconds.
 */
export const format = (date: Date, pattern: string) => {
  const parts = {
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    q: Math.floor(date.getMonth() / 3) + 1,
    S: date.getMilliseconds(),
  }
  return Object.entries(parts).reduce(
    (text, [letter, value]) => text.replace(new RegExp(`${letter}+`), ({ length }) => String(value).padStart(Math.min(length, 2), '0')),
    pattern.replace(/y+/, ({ length }) => String(date.getFullYear()).slice(-length)),
  )
}

/** "2024年03月05日 14:07" */
export const formatChatTime = (time: string | undefined) => {
  const date = localTime(time)
  return date ? format(date, `yyyy${L('年')}MM${L('月')}dd${L('日')} hh:mm`) : ''
}

const chatPause = 180_000

/** Whether a chat shows the later message's time: after more than three minutes. */
export const isShowTime = (earlier: string | undefined, later: string | undefined) => {
  const [from, to] = [localTime(earlier), localTime(later)]
  return platform !== 'web' && Boolean(from && to) && Number(to) - Number(from) > chatPause
}
