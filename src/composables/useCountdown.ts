import { onScopeDispose, readonly, ref } from 'vue'
import { L } from '@/utils/base'
import { localTime, mallNow } from '@/utils/common'

/** Milliseconds of the server's clock, or the server's text "2024-03-05 14:07:00". */
type Moment = number | string | null | undefined

/** Converts a moment to milliseconds. Returns undefined if the moment is missing or unreadable. */
export const readMoment = (moment: Moment): number | undefined =>
  typeof moment === 'number' ? (moment > 0 ? moment : undefined) : localTime(moment)?.getTime()

/** Whole seconds until a moment; 0 if the moment is past or missing. */
const secondsTo = (moment: Moment) => {
  const now = mallNow()
  return Math.max(0, Math.ceil(((readMoment(moment) ?? now) - now) / 1000))
}

/** Days, hours, minutes and seconds as texts of at least two digits. */
export const timeParts = (seconds: number) => {
  const two = (number: number) => String(Math.floor(number)).padStart(2, '0')
  return { days: two(seconds / 86400), hours: two(seconds / 3600 % 24), minutes: two(seconds / 60 % 60), seconds: two(seconds % 60) }
}

/** Duration as a text such as "1天2小时05分钟", or with other units. Seconds only show in the last minute. */
export const formatDuring = (seconds: number, [day, hour, minute]: [string, string, string] = ['天', '小时', '分钟']) => {
  if (seconds < 60) return seconds + L('秒')
  const days = Math.floor(seconds / 86_400)
  const hours = Math.floor(seconds / 3600) % 24
  return (days ? days + L(day) : '') + (days || hours ? hours + L(hour) : '') + timeParts(seconds).minutes + L(minute)
}

/** Duration as a text such as "1 天 2 小时 5 分钟 ". Empty below two minutes. */
export const formatMinutes = (seconds: number) => {
  const days = Math.floor(seconds / 86_400)
  const hours = Math.floor(seconds / 3600) % 24
  const minutes = Math.floor(seconds / 60) % 60
  if (!days && !hours && minutes < 2) return ''
  return [days && `${days} ${L('天')} `, (days || hours) && `${hours} ${L('小时')} `, `${minutes} ${L('分钟')} `].filter(Boolean).join('')
}

/**
 * Countdown: `seconds` is the time left until the moment given to `countTo`. `onEnd` runs once at that moment, but not if the moment was
 * already past or missing.
 */
export const useCountdown = (onEnd?: () => void) => {
  const seconds = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  const stop = () => {
    clearInterval(timer)
    seconds.value = 0
  }
  const countTo = (moment: Moment) => {
    stop()
    const end = readMoment(moment)
    seconds.value = secondsTo(end)
    if (!seconds.value) return
    timer = setInterval(() => {
      seconds.value = secondsTo(end)
      if (seconds.value) return
      stop()
      onEnd?.()
    }, 1000)
  }
  /** Starts a countdown from a number of seconds. */
  const countFrom = (left: number | string | null | undefined) => countTo(mallNow() + (Number(left) || 0) * 1000)

  onScopeDispose(stop)
  return { seconds: readonly(seconds), countTo, countFrom, stop }
}

const now = ref(mallNow())
let watchers = 0
let clock: ReturnType<typeof setInterval> | undefined

/** Current time, updated every second. All countdowns of a list share one timer. */
export const useNow = () => {
  const tick = () => void (now.value = mallNow())
  tick()
  if (!watchers++) clock = setInterval(tick, 1000)
  onScopeDispose(() => {
    if (!--watchers) clearInterval(clock)
  })
  return readonly(now)
}
