import { PayState } from '@/api/codes/business'
import type { Mall } from '../mall'
import type { Order } from '../records'
import { yuan } from './money'
import { sharesOf } from './newOrders'

/** Splits the price of an order into goods and delivery. */
export const priceParts = ({ sums: { total, originalFee, freightVoucher } }: Order) => {
  const fee = yuan(originalFee - freightVoucher)
  return { goods: yuan(total - fee), fee }
}

/** Changes the price of an unpaid order at the store's request, and the amount to pay. */
export const lower = (mall: Mall, order: Order, price: { goods: number, fee: number }) => {
  const { sums, lines, lowered = { goods: 0, fee: 0 } } = order
  const before = priceParts(order)
  const off = { goods: yuan(before.goods - price.goods), fee: yuan(before.fee - price.fee) }
  order.lowered = { goods: yuan(lowered.goods + off.goods), fee: yuan(lowered.fee + off.fee) }
  sums.goodsAmount = yuan(sums.goodsAmount - off.goods)
  sums.originalFee = yuan(sums.originalFee - off.fee)
  sums.total = yuan(price.goods + price.fee)
  sharesOf(sums, lines).forEach((paid, index) => void (lines[index].paid = paid))
  const payment = mall.payments.find((row) => row.paySn === order.paySn)
  if (payment?.state === PayState.Unpaid) payment.amount = yuan(payment.amount - off.goods - off.fee)
}
