import type { SellerOrderDetail, SellerPromotion } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { getPartNumber } from '@/utils/common'

export interface TextRow { label: string, text: string }

const numberOf = (value: unknown) => Number(value) || 0
const money = (value: number | string | undefined) => `¥${getPartNumber(value, 'all')}`

/** Row for a price change by the store or a coupon. A positive amount is a discount. */
const adjustment = (label: string, amount: number): TextRow[] =>
  amount.toFixed(2) === '0.00' || amount.toFixed(2) === '-0.00' ? [] : [{ label: L(label), text: `${amount > 0 ? '-' : '+'}${money(Math.abs(amount).toFixed(2))}` }]

const sumOf = (rows: SellerPromotion[]) => rows.reduce((sum, { discount }) => sum + numberOf(discount), 0)

/** Coupon discounts, split by store and mall. */
const couponRemark = (coupons: SellerPromotion[]) => {
  const part = (label: string, isStore: boolean) => {
    const amount = sumOf(coupons.filter((row) => Boolean(row.isStore) === isStore))
    return amount ? `${L(label)}${amount.toFixed(2)}` : ''
  }
  return [part('平台优惠券优惠￥', false), part('店铺优惠券优惠￥', true)].filter(Boolean).join(' + ')
}

const discountRows = (promotions: SellerPromotion[]): TextRow[] => {
  const remarkOf = (rows: SellerPromotion[]) => {
    const remark = rows.map((row) => row.remark).filter(Boolean).at(-1)
    return remark && L('该笔订单参与了：') + remark
  }
  return ([['满优惠', 201, remarkOf], ['优惠券', 402, couponRemark], ['积分抵扣', 401, remarkOf]] as const).flatMap(([label, type, tell]) => {
    const rows = promotions.filter(({ promotionType }) => promotionType === type)
    const remark = tell(rows)
    return sumOf(rows) ? [{ label: L(label), text: `-${money(sumOf(rows).toFixed(2))}${remark ? `（${remark}）` : ''}` }] : []
  })
}

const wayOf = ({ deliverMethod, deliverType, isSelfDelivery, riderInfo }: SellerOrderDetail) => {
  if (deliverMethod === 2) return L('到店自提')
  if (deliverMethod !== 3) return L({ 2: '无需物流', 3: '电子面单', 4: '供应商配送' }[deliverType!] ?? '快递发货')
  if (isSelfDelivery === 1) return L('同城配送（商家自送）')
  return L('同城配送') + (riderInfo?.logisticName ? `（${riderInfo.logisticName}）` : '')
}

/** The order's goods total, all surcharges and discounts, and the amount to pay. */
export const amountRows = (order: SellerOrderDetail): TextRow[] => {
  const { orderState, orderType, deliverMethod, isVirtualGoods, promotionInfo: promotions = [], originalOrderAmount, originalExpressFee } = order
  const isSent = isVirtualGoods !== 2
  const isUnpaid = orderState === 10 || orderState === 0
  const isPaidBack = orderState === 0 && Boolean(order.paymentName)
  const isOrdinary = orderType === 1
  const freightPrice = sumOf(promotions.filter(({ promotionType }) => promotionType === 403))
  const remodelAmount = isOrdinary && numberOf(originalOrderAmount) ? numberOf(originalOrderAmount) - numberOf(order.moneyAmount) : 0
  const adjustmentExpressFee = isOrdinary ? numberOf(originalExpressFee) - numberOf(order.expressFee) - freightPrice : 0
  return [
    ...isSent ? [{ label: L('配送方式'), text: wayOf(order) }] : [],
    ...deliverMethod === 3 && isUnpaid ? [{ label: L('送达时间'), text: order.pickupTime || '--' }] : [],
    { label: L('商品总额'), text: money(order.goodsAmount) },
    ...adjustment('商品改价调整', remodelAmount),
    ...discountRows(promotions),
    ...isSent ? [{ label: L('运费'), text: money(originalExpressFee) }] : [],
    ...adjustment('运费改价调整', adjustmentExpressFee),
    ...adjustment('运费券优惠', freightPrice),
    { label: isUnpaid && !isPaidBack ? L('待付款') : L('实付款'), text: money(order.orderAmount) },
  ]
}
