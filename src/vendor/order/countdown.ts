import { OrderState, OrderType } from '@/api/business'
import type { SellerOrder } from '@/api/sellerOrder'
import { formatDuring } from '@/composables/useCountdown'
import { localTime, mallNow, toMinute } from '@/utils/common'

const day = 86_400_000

/** Time at which an unpaid order will be cancelled, in milliseconds; undefined when it is unknown. */
export const cancelMoment = ({ orderState, orderType, deliverMethod, remainTime = 0, cancelTime, createTime }: SellerOrder, now = mallNow()): number | undefined => {
  if (orderState !== OrderState.ToPay) return undefined
  if (deliverMethod && remainTime) return now + remainTime * 1000
  if (deliverMethod && cancelTime) return localTime(cancelTime)?.getTime()
  const [base, wait] = orderType === OrderType.GroupBuying ? [toMinute(cancelTime), remainTime * 1000] : [toMinute(createTime), day]
  return base && base + wait
}

/** Text such as "1天 2小时 05分". */
export const timeToCancel = (seconds: number) => formatDuring(seconds, ['天 ', '小时 ', '分'])
