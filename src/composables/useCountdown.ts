import { onScopeDispose, readonly, ref } from 'vue'
import type { ReturnType } from '@/api/afterSale'
import { L } from '@/utils/base'
import { localTime, mallNow } from '@/utils/common'

/** Milliseconds as in `mallNow`, or the server's text "2024-03-05 14:07:00". */
type Moment = number | string | null | undefined

/** In milliseconds; undefined for a missing or unreadable moment. */
export const readMoment = (moment: Moment): number | undefined =>
  typeof moment === 'number' ? (moment > 0 ? moment : undefined) : localTime(moment)?.getTime()

/** Whole seconds until a moment; 0 when it is past or missing. */
const secondsTo = (moment: Moment) => {
  const now = mallNow()
  return Math.max(0, Math.ceil(((readMoment(moment) ?? now) - now) / 1000))
}

/** Two digits each; the days may have more. */
export const timeParts = (seconds: number) => {
  const two = (number: number) => String(Math.floor(number)).padStart(2, '0')
  return { days: two(seconds / 86400), hours: two(seconds / 3600 % 24), minutes: two(seconds / 60 % 60), seconds: two(seconds % 60) }
}

/** "1天2小时05分钟", or with other units; seconds show only in the last minute. */
export const formatDuring = (seconds: number, [day, hour, minute]: [string, string, string] = ['天', '小时', '分钟']) => {
  if (seconds < 60) return seconds + L('秒')
  const days = Math.floor(seconds / 86_400)
  const hours = Math.floor(seconds / 3600) % 24
  return (days ? days + L(day) : '') + (days || hours ? hours + L(hour) : '') + timeParts(seconds).minutes + L(minute)
}

/** "1 天 2 小时 5 分钟 "; empty for less than two minutes. */
export const formatMinutes = (seconds: number) => {
  const days = Math.floor(seconds / 86_400)
  const hours = Math.floor(seconds / 3600) % 24
  const minutes = Math.floor(seconds / 60) % 60
  if (!days && !hours && minutes < 2) return ''
  return [days && `${days} ${L('天')} `, (days || hours) && `${hours} ${L('小时')} `, `${minutes} ${L('分钟')} `].filter(Boolean).join('')
}

/**
 * Counts the `seconds` down to one moment. `onEnd` runs once, at that moment;
 * never for a moment that was past or missing from the start.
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
  /** Counts down a number of seconds that the server has sent. */
  const countFrom = (left: number | string | null | undefined) => countTo(mallNow() + (Number(left) || 0) * 1000)

  onScopeDispose(stop)
  return { seconds: readonly(seconds), countTo, countFrom, stop }
}

const now = ref(mallNow())
let watchers = 0
let clock: ReturnType<typeof setInterval> | undefined

/** Current time, updated every second: one timer for a whole list of countdowns. */
export const useNow = () => {
  const tick = () => void (now.value = mallNow())
  tick()
  if (!watchers++) clock = setInterval(tick, 1000)
  onScopeDispose(() => {
    if (!--watchers) clearInterval(clock)
  })
  return readonly(now)
}
