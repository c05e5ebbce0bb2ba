// Whatever machine it runs on, the mall tells China's time.
process.env.TZ = 'Asia/Shanghai'

const two = (value: number) => String(value).padStart(2, '0')

/** "2025-06-01" */
export const dayText = (time: number) => {
  const date = new Date(time)
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

/** "2025-06-01 09:30:00", the form of all of the mall's times. */
export const timeText = (time: number) => {
  const date = new Date(time)
  return `${dayText(time)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
}

export const minute = 60_000
export const hour = 60 * minute
export const day = 24 * hour
