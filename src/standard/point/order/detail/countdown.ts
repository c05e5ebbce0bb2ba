import type { PointsOrderDetail } from '@/api/integral'
import { getCurLanguage as L } from '@/utils/base'
import { localTime } from '@/utils/common'

const day = 86_400_000

/** When the mall does something with the order by itself: it closes an unpaid one, and takes a shipped one as received. */
export const endOf = ({ orderState, createTime, autoReceiveTime }: Pick<PointsOrderDetail, 'orderState' | 'createTime' | 'autoReceiveTime'>) => {
  const toMinute = (text?: string) => localTime(text)?.setSeconds(0)
  if (Number(orderState) === 30) return toMinute(autoReceiveTime)
  const created = Number(orderState) === 10 && toMinute(createTime)
  return created ? created + day : undefined
}

/** Nothing for the last two minutes. */
export const formatDuring = (seconds: number) => {
  const days = Math.floor(seconds / 86_400)
  const hours = Math.floor(seconds / 3600) % 24
  const minutes = Math.floor(seconds / 60) % 60
  if (!days && !hours && minutes < 2) return ''
  return [days && `${days} ${L('天')} `, (days || hours) && `${hours} ${L('小时')} `, `${minutes} ${L('分钟')} `].filter(Boolean).join('')
}
