import { handlePreInfo } from '@/components/checkout/reserveFields'
import { depositStage, topShowType, type Order } from './order'
import type { Refusal } from './requests'

/** What the buyer has to do before the order can be checked. An empty text has been told already. */
export const obstacleTo = (order: Order): Refusal | undefined => {
  if (order.isVG === 1 && topShowType(order).hasAddress && !order.orderAddress) return '请设置收货地址'
  if (order.isVG === 2 && !order.route.orderSn && !handlePreInfo(order.virtualPre)) return ''
  const deposit = depositStage(order.allData)
  if (!deposit || order.check_agreement) return undefined
  return deposit === 'ladder' ? '请同意阶梯团定金协议!' : '请同意预售定金协议!'
}
