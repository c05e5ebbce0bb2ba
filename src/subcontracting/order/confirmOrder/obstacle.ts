import { DeliverMethod } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import { handlePreInfo } from '@/components/checkout/reserveFields'
import { depositStage, needsAddress, needsPickupTime, type Order } from './order'
import { hasStoreBlock, pickupMobileOf, type Refusal } from './requests'
import { pickupTexts } from './sameCity'
import { isExpired, isOver } from './times'

const asksForTime = (order: Order) => hasStoreBlock(order) && (order.o2o_methodType === DeliverMethod.SameCity || needsPickupTime(order))

/** Message about a missing entry; undefined if the order is complete. Empty if another part of the page already shows the message. */
export const obstacleTo = (order: Order): Refusal | undefined => {
  if (order.isVG === GoodsKind.Physical && needsAddress(order) && !order.orderAddress) return '请设置收货地址'
  // Many stores ask for no time of the visit, so a missing time alone doesn't stop the order.
  if (hasStoreBlock(order) && isExpired(order.allData?.verifyInfo ?? {})) return pickupTexts(order.isVG).noTime
  if (order.isVG === GoodsKind.Virtual && !order.route.orderSn && !handlePreInfo(order.virtualPre)) return ''
  if (order.storeTime && asksForTime(order) && isOver(order.storeTime)) return order.o2o_methodType === DeliverMethod.SameCity ? '请选择送达时间' : pickupTexts(order.isVG).choose
  // Members without a phone number have none by default, and some services are only handed out to a phone number.
  if (pickupMobileOf(order) === '') return '请输入手机号!'
  const deposit = depositStage(order.allData)
  if (!deposit || order.check_agreement) return undefined
  return deposit === 'ladder' ? '请同意阶梯团定金协议!' : '请同意预售定金协议!'
}
