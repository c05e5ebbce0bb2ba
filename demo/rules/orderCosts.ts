/** Functions that use up stock, coupons and points for an order, and give them and the money back after a cancellation. */
import { AfterSaleState } from '@/api/codes/afterSale'
import { OrderState, PayState } from '@/api/codes/business'
import { PromotionType } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { Order } from '../records'
import { countBought } from './limits'
import { total, yuan } from './money'
import { tellMember } from './notices'
import { changeBalance, changePoints } from './payments'
import { findProduct, runningActivity } from './prices'

export const buyerOf = (mall: Mall, { memberId }: Order) => mall.members.find((row) => row.memberId === memberId)!

/** Takes the ordered goods out of the stock, or puts them back if `sign` is -1. */
export const moveStock = (mall: Mall, order: Order, sign: 1 | -1) => {
  for (const { productId, num } of order.lines) {
    const { goods, product } = findProduct(mall, productId)!
    const activity = runningActivity(mall, goods)
    if (activity && (order.type || activity.promotionType === PromotionType.Seckill)) activity.sold += sign * num
    product.stock = Math.max(0, product.stock - sign * num)
    countBought(mall, order.memberId, goods.goodsId, sign * num)
  }
}

/** Spends the coupons and points of an order. */
export const spend = (mall: Mall, order: Order) => {
  const { couponCodes, integral, orderSn } = order
  changePoints(mall, buyerOf(mall, order), -integral, '购物抵扣', '订单使用积分')
  for (const copy of mall.memberCoupons) if (couponCodes.includes(copy.couponCode)) Object.assign(copy, { usedAt: mall.clock.now(), orderSn })
}

/** Gives the buyer of a cancelled order the coupons and points back. Coupons that another order also uses stay used. Lowers the amount to pay by the order's price, or closes the payment if it has no other order. */
export const giveBack = (mall: Mall, order: Order) => {
  const others = mall.orders.filter((row) => row !== order && row.paySn === order.paySn && row.state !== OrderState.Cancelled)
  const codes = order.couponCodes.filter((code) => !others.some((row) => row.couponCodes.includes(code)))
  changePoints(mall, buyerOf(mall, order), order.integral, '积分退还', '订单取消退还积分')
  for (const copy of mall.memberCoupons) if (codes.includes(copy.couponCode)) Object.assign(copy, { usedAt: undefined, orderSn: undefined })
  Object.assign(order, { couponCodes: [], integral: 0 })
  const payment = mall.payments.find((row) => row.paySn === order.paySn)
  if (payment?.state !== PayState.Unpaid) return
  if (others.length) payment.amount = yuan(payment.amount - order.sums.total)
  else payment.state = PayState.Failed
}

/** Refunds money to the buyer's balance. */
export const payBack = (mall: Mall, order: Order, amount: number) => {
  if (!amount) return
  changeBalance(mall, buyerOf(mall, order), amount, '订单退款', '退款已退回余额')
  tellMember(mall, order.memberId, 'balance_change', `订单退款 ${amount.toFixed(2)} 元已退回您的余额。`, { type: 'balance_change' })
}

/** Amount that has been refunded for single lines of an order. */
export const refundsOf = (mall: Mall, { orderSn }: Order) => total(mall.afterSales.filter((row) => row.orderSn === orderSn && row.state === AfterSaleState.Refunded).map(({ amount }) => amount))

/** Cancels an order and refunds what was paid. A deposit is refunded only if it is refundable. */
export const cancel = (mall: Mall, order: Order, refuseReason: string, refuseRemark?: string) => {
  const { paidAt, deposit, sums } = order
  Object.assign(order, { state: OrderState.Cancelled, endedAt: mall.clock.now(), refuseReason, refuseRemark })
  moveStock(mall, order, -1)
  giveBack(mall, order)
  if (paidAt) payBack(mall, order, yuan(sums.total - refundsOf(mall, order)))
  else if (deposit?.paidAt && deposit.isRefundable) payBack(mall, order, deposit.amount)
}
