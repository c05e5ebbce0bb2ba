import { OrderState } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { GoodsKind, ShopType } from '@/api/goods'
import type { PickupGoods, PickupOrderDetail } from '@/api/pickup'

/** A service that buyers use in a same-city store, perhaps piece by piece. */
export const isService = ({ shopType, isVirtualGoods }: PickupOrderDetail) => shopType === ShopType.SameCity && isVirtualGoods === GoodsKind.Virtual

/** Default number of pieces to redeem now, for each row of the order. 0 for goods with a refund: the buyer may have the money back already. */
export const firstNumbers = (goods: PickupGoods[]) => goods.map(({ remainNum = 0, afsStateValue }) => remainNum > 0 && !afsStateValue ? 1 : 0)

/** Number of pieces redeemed so far (核销). Infinity for a completed order. */
export const writtenOff = ({ orderState, orderProductList }: PickupOrderDetail) => orderState === OrderState.Completed
  ? Infinity
  : orderProductList.reduce((sum, { productNum, remainNum = productNum }) => sum + productNum - remainNum, 0)

/** Refunds and returns of an order, as one text. */
export const afterSalesOf = ({ orderProductList }: PickupOrderDetail) => orderProductList.map(({ afsStateValue }) => afsStateValue).join()

/** Details of an order with their labels, which differ between pickup orders and visits to a store. */
export const orderFacts = (order: PickupOrderDetail): [label: string, text?: string][] => {
  const isVisit = order.shopType === ShopType.SameCity
  const isPhysical = order.isVirtualGoods !== GoodsKind.Virtual
  return [
    [isVisit ? '店铺名称' : '自提点', order.selfPickupPointInfo?.pointName],
    [isVisit ? '使用人姓名' : '提货人', order.receiverName],
    [isVisit ? '手机号' : '提货手机号', order.receiverMobile],
    [isVisit ? '预约时间' : '提货时间', order.pickupTime],
    ['创建时间', order.createTime],
    ['付款时间', order.payTime],
    ...isPhysical && isAmong(order.orderState, OrderState.Shipped, OrderState.Completed) ? [['备货时间', order.deliverTime] as [string, string?]] : [],
    ['订单备注', order.orderRemark],
    ['商家备注', order.storeRemark],
    ...order.orderState === OrderState.Completed ? [['核销时间', order.finishTime] as [string, string?]] : [],
  ]
}
