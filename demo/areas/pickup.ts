import { AnswerState } from '@/api/codes/answer'
import { DeliverMethod, OrderState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import type { OwnPickupPoint, PickupGoods, PickupOrderDetail, PickupOrderRow, PickupStats } from '@/api/pickup'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Order, SellerSession } from '../records'
import { total } from '../rules/money'
import { currentOrders, leftOf, stockUp, verify } from '../rules/orderMoves'
import { goodsOf, linesOf, pickupPlace, receiverName, timeOrNone } from '../rules/orderView'
import { verifyLogsOf } from '../rules/sellerOrderView'
import { businessHours } from '../rules/storeTimes'
import { storeOf } from '../rules/stores'
import { placePickupOrders } from '../seed/pickupOrders'
import { pickupPoints, type PickupPoint } from '../seed/pickupPoints'
import { day, timeText } from '../time'
import { isAllowed } from './seller'

declare module '../mall' {
  interface Mall { closedPoints: number[] }
}

export const seed = (mall: Mall) => {
  mall.closedPoints = pickupPoints.filter(({ isClosed }) => isClosed).map(({ pointId }) => pointId)
  placePickupOrders(mall)
}

/** Pickup points that an account may see. The staff of pickup points see their own points; a store sees its points and the points that its buyers have chosen. */
const pointsOf = (mall: Mall, { pointIds, storeId }: SellerSession) => pickupPoints.filter(({ pointId, storeId: owner }) =>
  pointIds ? pointIds.includes(pointId) : owner === storeId || mall.orders.some((order) => order.storeId === storeId && order.pointId === pointId))

const pointRow = (mall: Mall, { vendorId }: SellerSession, point: PickupPoint): OwnPickupPoint => {
  const { pointId, pointName, contactPhone, addressAll, detailAddress } = point
  const { motif } = storeOf(mall, point.storeId)
  return {
    pointId, pointName, contactPhone, detailAddress, vendorId, addressAll: addressAll.split('#@#').join(''), ...businessHours(point),
    pointLogo: `/images/store/${motif}.png`, state: mall.closedPoints.includes(pointId) ? 0 : 1,
  }
}

const isClosedFor = (mall: Mall, { pointIds }: SellerSession, pointId?: number) => Boolean(pointIds && pointId && mall.closedPoints.includes(pointId))
const refuseClosed = () => refuse('当前自提点已停用', AnswerState.PickupPointClosed)

const pointOf = ({ mall, seller, data }: Context) => {
  const pointId = Number(data.pointId)
  if (isClosedFor(mall, seller, pointId)) refuseClosed()
  return pointsOf(mall, seller).find((point) => point.pointId === pointId) ?? refuse('自提点不存在')
}

/** Whether a paid order is to be collected at a pickup point, or is a service that the buyer uses in the store. */
const isToFetch = ({ deliverMethod, paidAt, state }: Order) => deliverMethod === DeliverMethod.Pickup && Boolean(paidAt) && isAmong(state, OrderState.ToShip, OrderState.Shipped, OrderState.Completed, OrderState.Closed)

const ordersAt = (context: Context) => {
  const { pointId } = pointOf(context)
  const { pointIds, storeId } = context.seller
  return currentOrders(context.mall).filter((order) => isToFetch(order) && order.pointId === pointId && (pointIds || order.storeId === storeId))
}

const stateTexts: Partial<Record<Order['state'], string>> = { 20: '待备货', 30: '待核销', 40: '已核销', 50: '交易关闭' }
const stateColours: Partial<Record<Order['state'], string>> = { 20: '#ff7a18', 30: '#2e67f7', 40: '#999999' }

const goodsRows = (mall: Mall, order: Order): PickupGoods[] => linesOf(mall, order).map(({ productImage, goodsName, specValues, productShowPrice, productNum, ...rest }, index) => {
  const afsStateValue = 'afsStateValue' in rest ? rest.afsStateValue : undefined
  return { productImage, goodsName, specValues, productShowPrice, productNum, afsStateValue, remainNum: leftOf(order.lines[index]) }
})

const common = (order: Order) => ({
  orderSn: order.orderSn,
  orderState: order.state,
  orderStateValue: stateTexts[order.state],
  createTime: timeText(order.createdAt),
  deliverTime: timeOrNone(order.sentAt),
  finishTime: timeOrNone(order.doneAt),
  goodsNum: order.lines.reduce((sum, { num }) => sum + num, 0),
})

const orderRow = (mall: Mall) => (order: Order): PickupOrderRow =>
  ({ ...common(order), stateTipColor: stateColours[order.state], orderProductListVOList: goodsRows(mall, order), moneyAmount: order.sums.total })

const detail = (mall: Mall, order: Order): PickupOrderDetail => ({
  ...common(order),
  shopType: storeOf(mall, order.storeId).shopType,
  isVirtualGoods: goodsOf(mall, order).isVirtual ? 2 : 1,
  orderProductList: goodsRows(mall, order),
  goodsAmount: order.sums.goodsAmount,
  selfPickupPointInfo: { pointName: pickupPlace(mall, order)?.pointName },
  receiverName: receiverName(mall, order),
  receiverMobile: order.pickupMobile ?? order.receiver?.telMobile,
  pickupTime: order.pickupTime,
  payTime: timeOrNone(order.paidAt),
  orderRemark: order.remark,
  storeRemark: order.supplement?.storeRemark,
  orderReserveList: order.reserve.map(({ reserveName, reserveValue }) => ({ reserveName, reserveValue })),
  verifyLogList: verifyLogsOf(order),
})

/** Staff of a pickup point handle the orders of that point, a store's staff all orders of the store. */
const isOurs = ({ seller }: Context, { pointId, storeId }: Order) =>
  seller.pointIds ? Boolean(pointId && seller.pointIds.includes(pointId)) : storeId === seller.storeId

const orderOf = (context: Context) => {
  const { mall, seller, data } = context
  if (!seller.pointIds && !isAllowed(seller, 'order', 'verification')) refuse('您没有核销权限')
  const found = currentOrders(mall).find((order) => isToFetch(order) && (data.pickupCode ? order.pickupCode === data.pickupCode : order.orderSn === data.orderSn))
  if (!found || !isOurs(context, found)) refuse(data.pickupCode ? '核销码无效，或该订单不属于本自提点/门店' : '订单不存在', data.pickupCode ? 255 : 267)
  if (isClosedFor(mall, seller, found.pointId)) refuseClosed()
  return found
}

const check = (context: Context) => {
  const order = orderOf(context)
  if (order.state !== OrderState.Shipped) refuse('该订单不在待核销状态')
  const rest = order.lines.reduce((sum, line) => sum + leftOf(line), 0)
  const count = context.data.verifyNum === undefined ? rest : Number(context.data.verifyNum)
  if (!(count > 0 && count <= rest)) refuse('核销数量有误')
  const { memberNickName, memberName } = context.seller.member
  verify(context.mall, order, memberNickName || memberName, count)
  return told('核销成功')
}

const countAndSum = (orders: Order[]) => [orders.length, total(orders.map(({ sums }) => sums.total))] as const

const stats = (context: Context): PickupStats => {
  const orders = ordersAt(context)
  const midnight = new Date(context.now).setHours(0, 0, 0, 0)
  const periods = { 'Today': [midnight, Infinity], 'Yesterday': [midnight - day, midnight], '7': [midnight - 6 * day, Infinity], '30': [midnight - 29 * day, Infinity], '': [0, Infinity] }
  const [waitDeliverNum, waitDeliverAmount] = countAndSum(orders.filter(({ state }) => state === OrderState.ToShip))
  const [waitCheckNum, waitCheckAmount] = countAndSum(orders.filter(({ state }) => state === OrderState.Shipped))
  const figures = Object.entries(periods).map(([name, [from, until]]) => {
    const isWithin = (time = -1) => time >= from && time < until
    const [checkedNum, checkedAmount] = countAndSum(orders.filter(({ state, doneAt }) => state === OrderState.Completed && isWithin(doneAt)))
    return { [`deliverNum${name}`]: orders.filter(({ sentAt }) => isWithin(sentAt)).length, [`checkedNum${name}`]: checkedNum, [`checkedAmount${name}`]: checkedAmount }
  })
  return Object.assign({ waitDeliverNum, waitDeliverAmount, waitCheckNum, waitCheckAmount }, ...figures)
}

const path = 'v3/business/seller/pickup/orderInfo/'

export const endpoints: Endpoints = {
  [`GET ${path}pickupList`]: ({ mall, seller }) => pointsOf(mall, seller).filter(({ pointId }) => !mall.closedPoints.includes(pointId)).map((point) => pointRow(mall, seller, point)),
  [`GET ${path}pickupDetail`]: (context) => pointRow(context.mall, context.seller, pointOf(context)),
  [`GET ${path}stats`]: stats,
  [`GET ${path}num`]: (context) => {
    const orders = ordersAt(context)
    return { waitDeliver: orders.filter(({ state }) => state === OrderState.ToShip).length, waitCheck: orders.filter(({ state }) => state === OrderState.Shipped).length }
  },
  [`GET ${path}list`]: (context) =>
    paged(ordersAt(context).filter(({ state }) => !context.data.orderState || state === Number(context.data.orderState)), context.data, orderRow(context.mall)),
  [`GET ${path}detail`]: (context) => detail(context.mall, orderOf(context)),
  [`POST ${path}deliver`]: (context) => {
    const order = orderOf(context)
    if (order.state !== OrderState.ToShip) refuse('该订单不在待备货状态')
    stockUp(context.mall, order)
    return told('备货成功')
  },
  [`POST ${path}check`]: check,
}

export const actions: Actions = {
  closePoint: {
    label: '停用自提点',
    fields: { pointId: '1' },
    run: (mall, { pointId }) => void mall.closedPoints.push(Number(pointId)),
  },
}
