import type { DeliveryRouteEntry } from '@/api/business'
import { L } from '@/utils/base'
import { format } from '@/utils/common'

const texts: Record<number, string> = {
  0: '待骑手接单', 1: '运单生成成功', 10: '待骑手接单', 20: '骑手已接单', 30: '骑手已到店', 80: '骑手已到店',
  40: '骑手配送中', 2: '骑手配送中', 50: '骑手配送完成', 3: '骑手配送完成', 4: '已取消', 5: '配送异常',
}

const pushTime = (entry: DeliveryRouteEntry) => Number(entry.push_time || entry.pushTime) || 0

const codeText = (code?: number | string) => {
  const text = code !== undefined && texts[Number(code)]
  return text ? L(text) : ''
}

const statusText = (entry: DeliveryRouteEntry) =>
  entry.order_status_value || entry.orderStatusValue || codeText(entry.order_status ?? entry.orderStatus)

/** The events of a same-city delivery, oldest first. */
export const routeSteps = (entries: readonly DeliveryRouteEntry[]) =>
  [...entries].sort((one, other) => pushTime(one) - pushTime(other)).map((entry) => ({
    time: pushTime(entry) ? format(new Date(pushTime(entry)), 'yyyy-MM-dd hh:mm:ss') : '——',
    text: statusText(entry),
    rider: entry.carrier_driver_name || entry.carrierDriverName || '',
    phone: String(entry.carrier_driver_phone || entry.carrierDriverPhone || ''),
  }))
