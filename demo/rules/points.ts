import { OrderState, PayState } from '@/api/codes/business'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Member, Product } from '../records'
import { pointsId, type PointsGoods, type PointsOrderRecord } from '../seed/points'
import { day, hour, timeText } from '../time'
import { yuan } from './money'
import { changePoints } from './payments'
import { imageOf, specText } from './specs'

/** Finds a product by its id in the points mall. Returns the product with its goods and its prices in points and money. */
export const findPoints = (mall: Mall, integralProductId: string | number) => {
  const productId = Number(integralProductId) - pointsId(0)
  const goods = mall.goods.find(({ products }) => products.some((row) => row.productId === productId))
  const offer = mall.pointsGoods.find(({ goodsId }) => goodsId === goods?.goodsId)
  if (!goods || !offer) return refuse('积分商品不存在')
  return { goods, offer, product: goods.products.find((row) => row.productId === productId)! }
}

export const pointsRow = (mall: Mall, { goodsId, integralPrice, cashPrice }: PointsGoods) => {
  const { goodsName, goodsBrief, images, products: [product], sales, state } = mall.goods.find((row) => row.goodsId === goodsId)!
  return {
    productId: pointsId(product.productId),
    defaultProductId: pointsId(product.productId),
    integralGoodsId: pointsId(goodsId),
    goodsName,
    goodsBrief,
    goodsImage: images[0],
    mainImage: images[0],
    marketPrice: product.marketPrice ?? product.price,
    integralPrice,
    cashPrice,
    actualSales: Math.floor(sales / 10),
    state,
  }
}

/** Price in points and money. Points that the buyer doesn't want to spend are charged in money. */
export const pointsSums = (mall: Mall, { integralPrice, cashPrice }: PointsGoods, num: number, wanted?: number) => {
  const all = integralPrice * num
  const integralList = all ? [Math.ceil(all / 2), all] : []
  const integralAmount = Math.min(wanted ?? all, all)
  return { integralList, integralAmount, cashAmount: yuan(cashPrice * num + (all - integralAmount) / Number(mall.settings.integral_conversion_ratio)) }
}

const stateTexts = { 0: '已取消', 10: '待付款', 20: '待发货', 30: '待收货', 40: '已完成' }

export const moveOn = (mall: Mall, order: PointsOrderRecord, state: PointsOrderRecord['state']) => {
  order.state = state
  order.times[state] = mall.clock.now()
}

export const cancelPoints = (mall: Mall, order: PointsOrderRecord, reason: string) => {
  moveOn(mall, order, 0)
  order.reason = reason
  const payment = mall.payments.find(({ paySn }) => paySn === order.paySn)
  if (payment) payment.state = PayState.Failed
  changePoints(mall, mall.members.find(({ memberId }) => memberId === order.memberId)!, order.integral, '积分退还', '订单取消退还积分')
  productOf(mall, order.productId).product.stock += order.num
}

const productOf = (mall: Mall, productId: number): { product: Product } & ReturnType<typeof findPoints> => findPoints(mall, pointsId(productId))

/** A member's points orders. Cancels those that have been unpaid for a day. */
export const pointsOrdersOf = (mall: Mall, { memberId }: Member) => {
  const own = mall.pointsOrders.filter((order) => order.memberId === memberId)
  for (const order of own) if (order.state === OrderState.ToPay && order.createdAt + day <= mall.clock.now()) cancelPoints(mall, order, '超时未付款')
  return own
}

export const pointsOrderRow = (mall: Mall, { orderSn, paySn, state, productId, num, integral, cash }: PointsOrderRecord) => {
  const { goods, product, offer } = productOf(mall, productId)
  return {
    orderSn,
    paySn: state === OrderState.ToPay ? paySn : undefined,
    orderState: state,
    orderStateValue: stateTexts[state],
    integral,
    cashAmount: cash,
    isVirtualGoods: goods.isVirtual ? 2 : 1,
    orderProductList: [{
      productId: pointsId(productId),
      goodsId: pointsId(goods.goodsId),
      productImage: imageOf(goods, product),
      goodsName: goods.goodsName,
      specValues: specText(goods, product),
      productNum: num,
      integral,
      integralPrice: offer.integralPrice,
      cashAmount: cash,
    }],
  }
}

/** Tracking events, the newest first. */
const routeOf = ({ times, hasNoTrace }: PointsOrderRecord) => {
  const { [OrderState.Shipped]: sent, [OrderState.Completed]: received } = times
  if (!sent || hasNoTrace) return []
  return [
    ...received ? [{ acceptTime: timeText(received), acceptStation: '', remark: '已签收，感谢使用' }] : [],
    { acceptTime: timeText(sent + 60_000), acceptStation: '【杭州转运中心】已发出，下一站：杭州西湖营业点', remark: '运输中' },
    { acceptTime: timeText(sent), acceptStation: '【宁波仓】已揽收', remark: '已揽收' },
  ]
}

export const pointsOrderDetail = (mall: Mall, order: PointsOrderRecord) => {
  const { createdAt, times, reason, receiver, reserve, state } = order
  return {
    ...pointsOrderRow(mall, order),
    createTime: timeText(createdAt),
    autoReceiveTime: state === OrderState.Shipped ? timeText(Math.max(times[OrderState.Shipped]! + 10 * day, mall.clock.now() + hour)) : undefined,
    cancelReasonContent: reason,
    routeList: receiver ? routeOf(order) : [],
    receiverName: receiver?.name,
    receiverMobile: receiver?.mobile,
    receiverAddress: receiver?.address,
    orderReserveList: reserve,
    orderLogList: Object.entries(times).map(([step, time]) => ({ orderStateLog: Number(step), logTime: timeText(time) }))
      .sort((one, other) => one.logTime.localeCompare(other.logTime)),
    servicePhone: state === OrderState.Completed ? '' : '400-820-1314',
  }
}

export const pointsTrace = (mall: Mall, order: PointsOrderRecord) => {
  const { goods, product } = productOf(mall, order.productId)
  return {
    goodsImage: imageOf(goods, product),
    ...order.isOwnDelivery ? { type: '1', expressName: '陈师傅', expressNumber: '13900000009' } : { expressName: '迅达快递', expressNumber: `XD${order.orderSn}` },
    routeList: order.isOwnDelivery ? [] : routeOf(order).reverse(),
  }
}
