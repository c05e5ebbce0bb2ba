/** Converts orders to the format of the sellers' pages. */
import { DeliverMethod, DeliverType, DepositState, EffectiveState, OrderState, RiderState, StockState } from '@/api/codes/business'
import { PromotionType } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { Order, OrderLine } from '../records'
import { timeText } from '../time'
import { priceParts } from './lower'
import { yuan } from './money'
import { dueUntil, leftOf, riderTexts } from './orderMoves'
import { areaInfo, courierOf, dueOf, goodsOf, pickupPlace, receiverName, seconds, stateText, timeOrNone, typeTexts } from './orderView'
import { storeOf } from './stores'

const piecesOf = (lines: OrderLine[], count: (line: OrderLine) => number) => lines.reduce((sum, line) => sum + count(line), 0)
const shippedOf = ({ shipped }: OrderLine) => shipped
/** Number of ordered pieces without the refunded ones. */
const wantedOf = (line: OrderLine) => line.shipped + leftOf(line)

const lineRow = ({ productImage, goodsName, specValues, price, num, isConsigned }: OrderLine) =>
  ({ productImage, goodsName, specValues, productShowPrice: price, productNum: num, goodsSource: isConsigned ? 1 : 0 })

/** Packing state of the goods. Once a rider is called, the rider's state is shown instead of "ready". */
const stockFields = ({ state, stockState, rider }: Order) =>
  state === OrderState.ToShip && stockState ? { stockState, stockStateValue: stockState === StockState.Preparing ? '备货中' : rider ? '' : '备货完成' } : {}

const common = (mall: Mall, order: Order) => {
  const { state, rider, receiver, lockState, lines, refuseReason, refuseRemark } = order
  const { isVirtual } = goodsOf(mall, order)
  const price = priceParts(order)
  const isOpen = state === OrderState.ToPay || state === OrderState.ToShip
  return {
    orderSn: order.orderSn,
    createTime: timeText(order.createdAt),
    orderState: state,
    orderStateValue: stateText(order, isVirtual),
    orderType: order.type || 1,
    deliverMethod: order.deliverMethod,
    shopType: storeOf(mall, order.storeId).shopType,
    isVirtualGoods: isVirtual ? 2 : 1,
    riderState: rider?.state ?? 0,
    riderStateValue: rider ? riderTexts[rider.state] : '',
    ...stockFields(order),
    isSelfDelivery: order.isSelfDelivery ? 1 : 0,
    lockState,
    isShowCancelButton: isOpen && !lockState && !rider,
    isShowDeliverButton: !lines.every((line) => line.isConsigned),
    pickup: order.deliverMethod === DeliverMethod.Pickup && !isVirtual,
    pickupTime: order.pickupTime,
    refuseReason,
    refuseRemark,
    orderReserveList: order.reserve.map(({ reserveName, reserveValue }) => ({ reserveName, reserveValue })),
    remainTime: state === OrderState.ToPay && !order.hidesTimeLeft ? seconds(dueUntil(order), mall.clock.now()) : undefined,
    cancelTime: state === OrderState.ToPay ? timeText(dueUntil(order)) : undefined,
    moneyAmount: price.goods,
    expressFee: price.fee,
    orderAmount: dueOf(mall, [order]).actualPayment,
    shippedNum: piecesOf(lines, shippedOf),
    receiverName: receiverName(mall, order),
    receiverMobile: receiver?.telMobile ?? order.pickupMobile,
  }
}

/** Delivery of the order by a carrier, or by the store's own staff. */
const deliverFields = ({ parcels: [parcel] }: Order) => {
  if (!parcel) return {}
  const { expressCode, expressName, expressNumber } = parcel
  return expressCode ? { deliverType: DeliverType.Carrier, expressName, expressNumber } : { deliverType: DeliverType.NoCarrier, deliverName: expressName, deliverMobile: expressNumber }
}

const offOf = ({ sums: { fullDiscount, storeVoucher, platformVoucher, integralCash } }: Order) => yuan(fullDiscount + storeVoucher + platformVoucher + integralCash)

/** An order in the format of the seller's list. */
export const sellerOrderRow = (mall: Mall, order: Order) => ({
  ...common(mall, order),
  ...deliverFields(order),
  activityDiscountAmount: offOf(order) || undefined,
  finishTime: timeOrNone(order.doneAt),
  autoReceiveTime: timeOrNone(order.receiveUntil),
  receiverAddress: order.receiver && `${areaInfo(order)} ${order.receiver.detailAddress}`,
  orderProductListVOList: order.lines.map(lineRow),
})

/** Times of the steps that the order has taken, the oldest first. */
const logsOf = ({ state, createdAt, paidAt, sentAt, doneAt, endedAt }: Order) =>
  (state === OrderState.Cancelled || state === OrderState.Closed ? [createdAt, endedAt ?? paidAt] : [createdAt, paidAt, sentAt, doneAt])
    .flatMap((time) => time ? [{ logTime: timeText(time) }] : [])

/** Reduction shown to the seller: the store's promotion, or the amount by which the paid deposit reduces the price. */
const reductionOf = ({ sums, deposit }: Order, due: number) => deposit?.stage === DepositState.BalanceDue
  ? { discount: yuan(sums.goodsAmount - due), remark: '定金抵扣' }
  : { discount: sums.fullDiscount, remark: deposit ? '定金膨胀' : '满减活动' }

const promotionsOf = (order: Order, due: number) => {
  const { sums, integral } = order
  return [
    { promotionType: PromotionType.FullReduction, ...reductionOf(order, due) },
    { promotionType: PromotionType.Points, discount: sums.integralCash, remark: `使用${integral || sums.integralCash * 100}积分` },
    { promotionType: PromotionType.Coupon, discount: sums.storeVoucher, isStore: true },
    { promotionType: PromotionType.Coupon, discount: sums.platformVoucher, isStore: false },
    { promotionType: PromotionType.FreightCoupon, discount: sums.freightVoucher },
  ].filter(({ discount }) => discount)
}

const packed = ({ productImage, goodsName, specValues, price }: OrderLine, deliverNum: number) =>
  ({ productImage, goodsName, specValues, productPrice: price, deliverNum })

const parcelsOf = ({ parcels, lines }: Order) => parcels.map(({ deliverId, lines: parts }) => ({
  deliverId,
  productInfoList: parts.map(({ orderProductId, num }) => packed(lines.find((line) => line.orderProductId === orderProductId)!, num)),
}))

const detailDeliverType = ({ parcels, lines }: Order) => {
  if (lines.every((line) => line.isConsigned)) return 4
  const parcel = parcels.at(-1)
  return parcel?.isWaybill ? 3 : parcel && !parcel.expressCode ? 2 : 1
}

/** Log of the services that were used, and the goods that were collected, in the store. */
export const verifyLogsOf = ({ verifications }: Order) =>
  verifications?.map(({ by, time, text }) => ({ logUserName: by, logTime: timeText(time), logContent: text }))

const paymentNames: Record<string, string> = { balance: '余额支付', wx: '微信支付', alipay: '支付宝支付', paypal: 'PayPal' }

const invoiceOf = (mall: Mall, { invoiceId }: Order) => mall.invoiceTitles.find((row) => row.invoiceId === invoiceId)

export const sellerOrderDetail = (mall: Mall, order: Order) => {
  const { sums, lowered = { goods: 0, fee: 0 }, rider, parcels, lines, validFrom, validUntil } = order
  const price = priceParts(order)
  const invoiceInfo = invoiceOf(mall, order)
  const payment = mall.payments.find((row) => row.paySn === order.paySn)
  return {
    ...common(mall, order),
    orderTypeValue: order.type ? typeTexts[order.type] : '',
    deliverType: detailDeliverType(order),
    ...order.isSelfDelivery && courierOf(mall, order),
    ...rider && rider.state > RiderState.Waiting && { riderInfo: { riderName: rider.name, riderPhone: rider.phone, logisticName: '蜂速同城' } },
    orderLogs: logsOf(order),
    receiverAreaInfo: areaInfo(order),
    receiverAddress: order.receiver?.detailAddress,
    selfPickupPointInfo: pickupPlace(mall, order),
    ...validFrom && { effectiveState: validFrom <= mall.clock.now() ? EffectiveState.Valid : EffectiveState.Upcoming, effectiveTime: timeText(validFrom), expireTime: timeOrNone(validUntil) },
    verifyLogList: verifyLogsOf(order),
    orderProductList: lines.map((line) => ({ ...lineRow(line), afsButton: line.afs?.button, afsButtonValue: line.afs?.label, afsSn: line.afs?.afsSn })),
    goodsAmount: yuan(sums.goodsAmount + lowered.goods),
    originalOrderAmount: yuan(price.goods + lowered.goods),
    originalExpressFee: yuan(sums.originalFee + lowered.fee),
    promotionInfo: promotionsOf(order, dueOf(mall, [order]).actualPayment),
    orderNum: piecesOf(lines, wantedOf),
    orderDeliverList: parcelsOf(order),
    orderDeliver: parcels.length === 1 ? { deliverId: parcels[0].deliverId } : undefined,
    invoiceStatus: invoiceInfo ? 1 : 0,
    invoiceInfo,
    paymentName: payment?.method && (paymentNames[payment.method] ?? '无需支付'),
    orderRemark: order.remark,
    storeRemark: order.supplement?.storeRemark,
    star: order.isEvaluated ? 5 : 0,
  }
}

/** A line with the number of pieces that are still to be shipped. */
export const unsentRow = (line: OrderLine) =>
  ({ orderProductId: line.orderProductId, ...packed(line, leftOf(line)), productNum: wantedOf(line), shippedNum: line.shipped })
