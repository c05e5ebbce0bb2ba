import { DeliverMethod, DeliverType, OrderState, OrderType } from '@/api/business'
import { GoodsKind, PromotionType } from '@/api/goods'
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
  const kinds = [['满优惠', PromotionType.FullReduction, remarkOf], ['优惠券', PromotionType.Coupon, couponRemark], ['积分抵扣', PromotionType.Points, remarkOf]] as const
  return kinds.flatMap(([label, type, tell]) => {
    const rows = promotions.filter(({ promotionType }) => promotionType === type)
    const remark = tell(rows)
    return sumOf(rows) ? [{ label: L(label), text: `-${money(sumOf(rows).toFixed(2))}${remark ? `（${remark}）` : ''}` }] : []
  })
}

const deliverTexts: Partial<Record<DeliverType, string>> = {
  [DeliverType.NoCarrier]: '无需物流', [DeliverType.Waybill]: '电子面单', [DeliverType.Supplier]: '供应商配送',
}
const wayOf = ({ deliverMethod, deliverType, isSelfDelivery, riderInfo }: SellerOrderDetail) => {
  if (deliverMethod === DeliverMethod.Pickup) return L('到店自提')
  if (deliverMethod !== DeliverMethod.SameCity) return L(deliverTexts[deliverType!] ?? '快递发货')
  if (isSelfDelivery === 1) return L('同城配送（商家自送）')
  return L('同城配送') + (riderInfo?.logisticName ? `（${riderInfo.logisticName}）` : '')
}

/** The order's goods total, all surcharges and discounts, and the amount to pay. */
export const amountRows = (order: SellerOrderDetail): TextRow[] => {
  const { orderState, orderType, deliverMethod, isVirtualGoods, promotionInfo: promotions = [], originalOrderAmount, originalExpressFee } = order
  const isSent = isVirtualGoods !== GoodsKind.Virtual
  const isUnpaid = orderState === OrderState.ToPay || orderState === OrderState.Cancelled
  const isPaidBack = orderState === OrderState.Cancelled && Boolean(order.paymentName)
  const isOrdinary = orderType === OrderType.Ordinary
  const freightPrice = sumOf(promotions.filter(({ promotionType }) => promotionType === PromotionType.FreightCoupon))
  const remodelAmount = isOrdinary && numberOf(originalOrderAmount) ? numberOf(originalOrderAmount) - numberOf(order.moneyAmount) : 0
  const adjustmentExpressFee = isOrdinary ? numberOf(originalExpressFee) - numberOf(order.expressFee) - freightPrice : 0
  return [
    ...isSent ? [{ label: L('配送方式'), text: wayOf(order) }] : [],
    ...deliverMethod === DeliverMethod.SameCity && (isUnpaid || order.pickupTime) ? [{ label: L('送达时间'), text: order.pickupTime || '--' }] : [],
    { label: L('商品总额'), text: money(order.goodsAmount) },
    ...adjustment('商品改价调整', remodelAmount),
    ...discountRows(promotions),
    ...isSent ? [{ label: L('运费'), text: money(originalExpressFee) }] : [],
    ...adjustment('运费改价调整', adjustmentExpressFee),
    ...adjustment('运费券优惠', freightPrice),
    { label: isUnpaid && !isPaidBack ? L('待付款') : L('实付款'), text: money(order.orderAmount) },
  ]
}
