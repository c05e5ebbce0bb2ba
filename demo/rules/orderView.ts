import { DeliverMethod, DepositState, EffectiveState, EvaluateState, OrderState, OrderType, RiderState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import type { Mall } from '../mall'
import type { Order, OrderLine } from '../records'
import { pickupPoints } from '../seed/pickupPoints'
import { regionPath } from '../seed/regions'
import { hour, timeText } from '../time'
import { balancePrice, wholePrice } from './basket'
import { total, yuan } from './money'
import { awaitsTeam, dueUntil, riderTexts } from './orderMoves'
import { distance, type Place } from './places'
import { businessHours } from './storeTimes'
import { storeOf } from './stores'

/**
 * A checkout with goods from several stores creates one order per store. Until they are paid, the buyer sees them as a single
 * order with the number `parentSn`. So the functions below get a list of orders, which the buyer sees as one.
 */
export type Whole = [Order, ...Order[]]

const isSplit = ({ state, paidAt }: Order) => state !== OrderState.ToPay && Boolean(paidAt)

/** Groups orders into the rows of the buyer's list. */
export const wholes = (orders: Order[]): Whole[] => {
  const groups = new Map<string, Order[]>()
  for (const order of orders) {
    const key = isSplit(order) ? order.orderSn : order.parentSn
    groups.set(key, [...groups.get(key) ?? [], order])
  }
  return [...groups.values()] as Whole[]
}

/** Finds the orders with this number or parent number. */
export const wholeOf = (orders: Order[], orderSn?: string): Whole | undefined => {
  const found = orders.filter((order) => order.orderSn === orderSn || order.parentSn === orderSn)
  return found.length && !isSplit(found[0]) ? orders.filter((order) => order.parentSn === found[0].parentSn) as Whole : found.length ? found as Whole : undefined
}

const snOf = ([order, ...others]: Whole) => others.length ? order.parentSn : order.orderSn

export const goodsOf = (mall: Mall, { lines: [{ goodsId }] }: Order) => mall.goods.find((row) => row.goodsId === goodsId)!

const stateTexts: Record<Order['state'], string> = { 0: '已取消', 10: '待付款', 15: '待商家接单', 20: '待发货', 30: '待收货', 31: '部分发货', 40: '已完成', 50: '交易关闭' }
export const typeTexts = { 0: '普通', 102: '拼团', 103: '预售', 104: '秒杀', 105: '阶梯团' }

export const stateText = (order: Order, isVirtual: boolean) => {
  const { state, deliverMethod, deposit } = order
  if (awaitsTeam(order)) return '待成团'
  if (state === OrderState.ToPay && deposit?.stage === DepositState.BalanceDue) return '待付尾款'
  if (state === OrderState.Shipped && deliverMethod === DeliverMethod.Pickup) return isVirtual ? '待使用' : '待自提'
  return stateTexts[state]
}

export const timeOrNone = (time?: number) => time ? timeText(time) : undefined

/** Button of an order line for refunds and returns. If the buyer has already requested one, the button shows its state. */
const afsFields = (order: Order, { afs, isGift }: OrderLine, isVirtual: boolean, isRefundable: boolean) => {
  if (afs) return { afsButton: afs.button, afsButtonValue: afs.label, afsSn: afs.afsSn, afsStateValue: afs.stateText }
  if (isGift || order.supplement || awaitsTeam(order) || !isRefundable || !isAmong(order.state, OrderState.ToAccept, OrderState.ToShip, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Completed)) return {}
  return order.state < OrderState.Shipped || isVirtual ? { afsButton: 100, afsButtonValue: '申请退款' } : { afsButton: 200, afsButtonValue: '申请售后' }
}

const lineRow = (order: Order, isVirtual: boolean, isRefundable: boolean) => (line: OrderLine) => ({
  orderProductId: line.orderProductId,
  goodsId: line.goodsId,
  productId: line.productId,
  goodsName: line.goodsName,
  productImage: line.productImage,
  specValues: line.specValues,
  productShowPrice: line.price,
  productNum: line.num,
  isGift: line.isGift ? 1 : 0,
  ...afsFields(order, line, isVirtual, isRefundable),
})

/** The lines of an order, with their buttons for refunds and returns. */
export const linesOf = (mall: Mall, order: Order) => {
  const { isVirtual, verify } = goodsOf(mall, order)
  return order.lines.map(lineRow(order, isVirtual, !isVirtual || verify?.afterSaleService === 1))
}

export const seconds = (until: number, now: number) => Math.max(0, Math.ceil((until - now) / 1000))

const sumsOf = (orders: Order[]) => {
  const sum = (name: keyof Order['sums']) => total(orders.map((order) => order.sums[name]))
  return {
    totalMoney: sum('goodsAmount'),
    fullDiscountAmount: sum('fullDiscount'),
    storeVoucherAmount: sum('storeVoucher'),
    platformVoucherAmount: sum('platformVoucher'),
    integralCashAmount: sum('integralCash'),
    originalExpressFee: sum('originalFee'),
    freightCouponAmount: sum('freightVoucher'),
    expressFee: yuan(sum('originalFee') - sum('freightVoucher')),
    actualPayment: sum('total'),
  }
}

/** Amounts of an order. While the final payment of a deposit order is due, `actualPayment` is the amount of that payment. */
export const dueOf = (mall: Mall, whole: Whole) => {
  const [order] = whole
  const sums = sumsOf(whole)
  const isBalance = order.state === OrderState.ToPay && order.deposit?.stage === DepositState.BalanceDue
  return isBalance ? { ...sums, actualPayment: yuan(balancePrice(mall, order) * order.lines[0].num) } : sums
}

/** Name of the recipient. An order without an address is collected by the buyer. */
export const receiverName = (mall: Mall, { receiver, memberId }: Order) =>
  receiver?.memberName ?? mall.members.find((row) => row.memberId === memberId)!.memberNickName

export const areaInfo = ({ receiver }: Order) => receiver && `${regionPath(receiver.districtCode.slice(0, 6))} ${receiver.addressAll.split('#@#').join(' ')}`

/** Fields that the order list and the order detail share. */
const common = (mall: Mall, whole: Whole) => {
  const [order, ...others] = whole
  const now = mall.clock.now()
  const store = storeOf(mall, order.storeId)
  const { isVirtual } = goodsOf(mall, order)
  const { state, deposit, rider, receiver } = order
  const payUntil = dueUntil(order)
  return {
    orderId: order.orderId,
    orderSn: snOf(whole),
    parentSn: order.parentSn,
    paySn: order.paySn,
    storeId: others.length ? 0 : store.storeId,
    storeName: others.length ? 'Lumenda 商城' : store.storeName,
    shopType: store.shopType,
    orderState: state,
    orderStateValue: stateText(order, isVirtual),
    stateTipColor: state === OrderState.ToPay ? '#fc1c1c' : undefined,
    orderType: order.type || 1,
    orderTypeValue: typeTexts[order.type],
    orderSubState: deposit?.stage ?? 0,
    deliverMethod: order.deliverMethod,
    isVirtualGoods: isVirtual ? 2 : 1,
    isSelfDelivery: order.isSelfDelivery ? 1 : 0,
    stockState: state === OrderState.ToShip ? order.stockState : undefined,
    stockStateValue: state === OrderState.ToShip && order.stockState ? ['', '备货中', '备货完成'][order.stockState] : undefined,
    riderState: rider?.state ?? 0,
    riderStateValue: rider && riderTexts[rider.state],
    lockState: order.lockState,
    evaluateState: order.isEvaluated ? EvaluateState.Evaluated : EvaluateState.Open,
    remainTime: state === OrderState.ToPay && !order.hidesTimeLeft ? seconds(payUntil, now) : undefined,
    cancelTime: state === OrderState.ToPay ? timeText(payUntil) : undefined,
    isAppointmentOrder: Boolean(order.isBooked),
    deliveryTime: order.isBooked ? order.pickupTime : undefined,
    ...dueOf(mall, whole),
    receiverName: receiver?.memberName,
    receiverMobile: receiver?.telMobile ?? order.pickupMobile,
    receiverAreaInfo: areaInfo(order),
    receiverAddress: receiver?.detailAddress,
    addressId: receiver?.addressId,
  }
}

/** Seconds until the final payment of a deposit order is possible, and until its deadline. */
const depositTimes = ({ deposit, state }: Order, now: number) => deposit && {
  depositRemainTime: state === OrderState.ToPay && deposit.stage === DepositState.BalanceDue ? seconds(deposit.balanceFrom, now) : 0,
  remainEndTime: state === OrderState.ToPay && deposit.stage === DepositState.BalanceDue ? seconds(deposit.balanceUntil, now) : 0,
  isRefundDeposit: deposit.isRefundable,
}

/** An order in the format of the buyer's list. */
export const orderRow = (mall: Mall, whole: Whole) => {
  const [order] = whole
  const now = mall.clock.now()
  const { totalMoney: _goods, actualPayment, ...row } = common(mall, whole)
  return {
    ...row,
    ...depositTimes(order, now),
    totalMoney: actualPayment,
    deliverTime: order.type === OrderType.Presale && order.deposit ? timeText(order.deposit.balanceUntil + 24 * hour).slice(0, 10) : undefined,
    isCanUse: row.isVirtualGoods === 2 && Boolean(order.pickupCode) && (order.validFrom ?? 0) <= now,
    goodsNum: whole.flatMap((part) => part.lines).reduce((sum, line) => sum + line.num, 0),
    orderProductListVOList: whole.flatMap((part) => linesOf(mall, part)),
  }
}

/** Place where the buyer collects the order: a pickup point, or the store. */
export const pickupPlace = (mall: Mall, order: Order, place?: Place) => {
  if (order.deliverMethod !== DeliverMethod.Pickup) return
  const store = storeOf(mall, order.storeId)
  const point = pickupPoints.find((row) => row.pointId === order.pointId)
  const { latitude, longitude, hours } = point ?? store
  return {
    pointName: point?.pointName ?? store.storeName,
    pointLogo: `/images/store/${store.motif}.png`,
    addressAll: point?.addressAll ?? `浙江省杭州市#@#${store.address}`,
    detailAddress: point?.detailAddress ?? '',
    contactPhone: point ? point.contactPhone : store.phone,
    latitude,
    longitude,
    distance: place && latitude && longitude ? +(distance({ latitude, longitude }, place) / 1000).toFixed(2) : undefined,
    ...businessHours({ hours }),
  }
}

const childOrder = (mall: Mall, order: Order) => {
  const store = storeOf(mall, order.storeId)
  const { totalMoney: goodsAmount, actualPayment: orderAmount, ...sums } = dueOf(mall, [order])
  return {
    storeId: store.storeId,
    storeLogo: `/images/store/${store.motif}.png`,
    storeName: store.storeName,
    servicePhone: store.phone,
    orderSn: order.orderSn,
    shopType: store.shopType,
    deliverMethod: order.deliverMethod,
    selfPickupPointInfo: pickupPlace(mall, order),
    orderRemark: order.remark,
    ...sums,
    goodsAmount,
    orderAmount,
    orderProductListVOList: linesOf(mall, order),
  }
}

const logsOf = ({ createdAt, paidAt, sentAt, doneAt, endedAt, deposit, supplement }: Order) =>
  ([[10, supplement ? undefined : createdAt], [102, deposit?.paidAt], [20, paidAt], [30, sentAt], [40, doneAt], [0, endedAt]] as const)
    .flatMap(([orderStateLog, time]) => time ? [{ orderStateLog, logTime: timeText(time) }] : [])

const parcelRow = (mall: Mall, order: Order) => ({ deliverId, expressName, expressNumber, lines }: Order['parcels'][number]) => ({
  deliverId,
  deliverName: expressName,
  deliverMobile: expressNumber,
  productInfoList: lines.map(({ orderProductId, num }) => parcelGoods(mall, order.lines.find((line) => line.orderProductId === orderProductId)!, num)),
})

export const parcelGoods = (mall: Mall, { goodsId, productId, goodsName, productImage, price }: OrderLine, deliverNum: number) => ({
  goodsId, productId, defaultProductId: productId, goodsName, goodsImage: productImage, productImage,
  goodsBrief: mall.goods.find((row) => row.goodsId === goodsId)?.goodsBrief ?? '',
  productPrice: price, goodsPrice: price, deliverNum,
})

const depositFields = (mall: Mall, order: Order) => {
  const { deposit, sums, type } = order
  if (!deposit) return {}
  const now = mall.clock.now()
  const { amount, worth, balanceFrom, stage } = deposit
  const whole = wholePrice(mall, deposit) * order.lines[0].num
  const isKnown = type === OrderType.Presale || balanceFrom <= now
  const remainAmount = isKnown ? yuan(whole - amount) : undefined
  const needRemainAmount = isKnown ? yuan(stage === DepositState.Paid ? sums.total - amount : whole - worth) : undefined
  const times = { orderSubState: stage, ...depositTimes(order, now) }
  return type === OrderType.Presale
    ? { presellInfo: { ...times, isAllPay: 0, depositAmount: amount, firstExpand: worth, needDepositAmount: amount, remainAmount, needRemainAmount, isStartRemainPay: balanceFrom <= now, remainStartTime: timeText(balanceFrom) } }
    : { ladderGroupDetailInfo: { ...times, advanceDeposit: amount, needAdvanceDeposit: amount, remainAmount, needRemainAmount } }
}

export const orderDetail = (mall: Mall, whole: Whole, place?: Place) => {
  const [order] = whole
  const now = mall.clock.now()
  const { verify } = goodsOf(mall, order)
  const { supplement, parcels, rider } = order
  const payment = mall.payments.find((row) => row.paySn === order.paySn)
  return {
    ...common(mall, whole),
    tradeSn: payment?.tradeSn,
    payState: order.paidAt ? 1 : 0,
    createTime: timeText(order.createdAt),
    autoReceiveTime: timeOrNone(order.receiveUntil),
    refuseReason: order.refuseReason,
    refuseRemark: order.refuseRemark,
    pickupCode: order.state >= OrderState.Shipped ? order.pickupCode : undefined,
    pickupTime: order.pickupTime,
    invoice: invoiceOf(mall, order),
    orderRemark: order.remark,
    isSupplementOrder: Boolean(supplement),
    ...supplement && { ...supplement, refundDisabled: Boolean(supplement.refusal), refundDisabledReason: supplement.refusal },
    ...order.validFrom && { effectiveState: order.validFrom <= now ? EffectiveState.Valid : EffectiveState.Upcoming, effectiveTime: timeText(order.validFrom), expireTime: timeOrNone(order.validUntil) },
    verifyInfo: verify,
    selfPickupPointInfo: pickupPlace(mall, order, place),
    orderReserveList: order.reserve,
    childOrdersVOS: whole.map((part) => childOrder(mall, part)),
    orderLogs: logsOf(order),
    ...depositFields(mall, order),
    ...parcels.length && { orderDeliver: parcels.length === 1 ? { deliverId: parcels[0].deliverId } : undefined, orderDeliverList: parcels.map(parcelRow(mall, order)) },
    ...rider && rider.state > RiderState.Waiting && { riderInfo: { riderName: rider.name, riderPhone: rider.phone, logisticName: '蜂速同城' } },
    ...order.isSelfDelivery && courierOf(mall, order),
  }
}

/** Name and phone number of the store's own courier. */
export const courierOf = (mall: Mall, { courier, storeId }: Order) =>
  ({ deliverName: courier?.name ?? '店员小周', deliverMobile: courier?.phone ?? storeOf(mall, storeId).phone })

const invoiceOf = (mall: Mall, { invoiceId }: Order) => {
  const title = mall.invoiceTitles.find((row) => row.invoiceId === invoiceId)
  return title && { invoiceTitle: title.invoiceTitle }
}

/** Whether the search word matches the order's number, store or goods. */
export const isFoundBy = (mall: Mall, whole: Whole, word: string) => whole.some(({ orderSn, parentSn, storeId, lines }) =>
  [orderSn, parentSn, mall.stores.find((row) => row.storeId === storeId)?.storeName ?? '', ...lines.map((line) => line.goodsName)].some((text) => text.includes(word)))
