// The server uses China's time zone on every machine.
process.env.TZ = 'Asia/Shanghai'

const two = (value: number) => String(value).padStart(2, '0')

/** "2025-06-01" */
export const dayText = (time: number) => {
  const date = new Date(time)
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

/** "2025-06-01 09:30:00", the format of all times in responses. */
export const timeText = (time: number) => {
  const date = new Date(time)
  return `${dayText(time)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
}

export const minute = 60_000
export const hour = 60 * minute
export const day = 24 * hour
