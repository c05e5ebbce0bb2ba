import { AnswerState } from '@/api/codes/answer'
import { OrderProblem, OrderState } from '@/api/codes/business'
import { GoodsState } from '@/api/codes/goods'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Goods, Product } from '../records'
import { richText } from '../rules/goodsDetail'
import { changePoints, closedWhy, findPayment, openPayment, pay } from '../rules/payments'
import {
  cancelPoints, findPoints, moveOn, pointsOrderDetail, pointsOrderRow, pointsOrdersOf, pointsRow, pointsSums, pointsTrace,
} from '../rules/points'
import { decideSpecs, imageOf, specText } from '../rules/specs'
import { pointsId, pointsLabels, seedPointsGoods, seedPointsOrders, type PointsGoods, type PointsOrderRecord } from '../seed/points'
import { reasons } from '../seed/reasons'

declare module '../mall' {
  interface Mall {
    pointsGoods: PointsGoods[]
    /** The newest first. */
    pointsOrders: PointsOrderRecord[]
  }
}

const openCashier = (mall: Mall, order: PointsOrderRecord) => {
  const member = mall.members.find(({ memberId }) => memberId === order.memberId)!
  const { paySn } = openPayment(mall, member, order.cash, { isFresh: false }, () => moveOn(mall, order, 20))
  order.paySn = paySn
}

export const seed = (mall: Mall) => {
  mall.pointsGoods = seedPointsGoods(mall)
  mall.pointsOrders = seedPointsOrders(mall)
  for (const order of mall.pointsOrders) if (order.state === OrderState.ToPay) openCashier(mall, order)
}

const onSale = (mall: Mall, labelId?: string) => {
  const within = pointsLabels.find((label) => String(label.labelId) === labelId)?.children.map((child) => String(child.labelId)) ?? [labelId]
  return mall.pointsGoods.filter((row) => !labelId || within.includes(String(row.labelId)))
    .map((row) => pointsRow(mall, row)).filter(({ state }) => state === GoodsState.OnSale)
}

/** The chosen product of goods in the points mall, and the specs from which the buyer can choose another product. */
const choice = (goods: Goods, { integralPrice, cashPrice }: PointsGoods, product: Product) => ({
  integralGoodsId: pointsId(goods.goodsId),
  defaultProduct: {
    integralProductId: pointsId(product.productId),
    integralPrice,
    cashPrice,
    marketPrice: product.marketPrice ?? product.price,
    productStock: product.stock,
    specValues: specText(goods, product),
    goodsPics: [...new Set([imageOf(goods, product), ...goods.images])],
  },
  specs: decideSpecs(goods, product.specValueIds).specs.map((spec) => ({
    ...spec, specValueList: spec.specValueList.map((value) => ({ ...value, checkState: String(value.checkState) })),
  })),
})

const orderOf = ({ mall, member, data }: Context) =>
  pointsOrdersOf(mall, member).find(({ orderSn }) => orderSn === data.orderSn) ?? refuse('订单不存在')

interface SubmitBody { productId: number, number: string, integral: number, addressId?: number, reserveInfoList?: PointsOrderRecord['reserve'] }

const submit = ({ mall, member, json, now }: Context) => {
  const { productId, number, integral, addressId, reserveInfoList = [] } = json as SubmitBody
  const { goods, product, offer } = findPoints(mall, productId)
  const num = Number(number)
  const address = mall.addresses.find((row) => row.addressId === addressId && row.memberId === member.memberId)
  if (product.stock < num) refuse('商品库存不足')
  if (member.integral < integral) refuse('积分不足')
  if (!goods.isVirtual && !address) refuse('请选择收货地址')
  const sums = pointsSums(mall, offer, num, integral)
  const order: PointsOrderRecord = {
    orderSn: `7${now}`,
    paySn: '',
    memberId: member.memberId,
    state: OrderState.ToPay,
    productId: product.productId,
    num,
    integral: sums.integralAmount,
    cash: sums.cashAmount,
    createdAt: now,
    times: { [OrderState.ToPay]: now },
    receiver: goods.isVirtual ? undefined : { name: address!.memberName, mobile: address!.telMobile, address: address!.addressAll + address!.detailAddress },
    reserve: reserveInfoList,
  }
  changePoints(mall, member, -order.integral, '积分兑换', '兑换积分商品')
  product.stock -= num
  mall.pointsOrders.unshift(order)
  openCashier(mall, order)
  return { paySn: order.paySn }
}

export const endpoints: Endpoints = {
  'GET v3/integral/front/integral/mall/list': ({ mall, data }) => ({
    list: pointsLabels.map((label) => String(label.labelId) !== data.labelId ? { labelId: label.labelId, labelName: label.labelName } : {
      ...label,
      goodsList: onSale(mall, data.labelId).slice(0, 6),
      data: label.labelId === 1 ? JSON.stringify([{ imgUrl: '/images/banner/teapot-1.png?t=%E7%A7%AF%E5%88%86%E6%8D%A2%E5%A5%BD%E7%89%A9', width: 750, height: 340, bg_color: '#7d3df0', link_type: 'keyword', link_value: '青屿' }]) : '',
    }),
  }),
  'GET v3/integral/front/integral/mall/labelList': ({ data }) => ({ list: pointsLabels.find(({ labelId }) => String(labelId) === data.labelId)?.children ?? [] }),
  'GET v3/integral/front/integral/mall/goodsList': ({ mall, data }) =>
    paged(onSale(mall, data.labelId).filter(({ goodsName }) => goodsName.includes(data.keyword ?? '')), data),
  'GET v3/integral/front/integral/mall/recommendList': ({ mall, data }) => paged(onSale(mall), data),

  'GET v3/integral/front/integral/mall/details': ({ mall, data, origin }) => {
    const { goods, offer, product } = findPoints(mall, data.integralProductId)
    return {
      ...choice(goods, offer, product),
      goodsName: goods.goodsName,
      goodsBrief: goods.goodsBrief,
      goodsDetails: richText(goods.details, origin),
      goodsVideo: goods.video ?? '',
      sales: Math.floor(goods.sales / 10),
      state: goods.state,
      shareLink: `${origin}/standard/point/product/detail?productId=${data.integralProductId}`,
      shareImage: origin + goods.images[0],
    }
  },
  'GET v3/integral/front/integral/mall/productInfo': ({ mall, data }) => {
    const goods = mall.goods.find(({ goodsId }) => pointsId(goodsId) === Number(data.integralGoodsId)) ?? refuse('积分商品不存在')
    const { product } = decideSpecs(goods, (data.specValueIds ?? '').split(',').map(Number))
    return product ? choice(goods, findPoints(mall, pointsId(product.productId)).offer, product) : refuse('该规格暂时无法兑换')
  },

  'POST v3/integral/front/integral/orderOperate/check': ({ mall, member, data }) => {
    const { goods, offer, product } = findPoints(mall, data.productId)
    if (!member || product.stock < Number(data.number)) refuse('商品库存不足')
    if (offer.change === OrderProblem.PromotionChanged) refuse('商品促销信息发生变化', AnswerState.OrderException, { state: OrderProblem.PromotionChanged, stateValue: '商品促销信息发生变化' })
    const { cashPrice, integralPrice } = offer
    const isNew = offer.change === 7
    // Simulates a price rise while the buyer is ordering. The price rises only once, so that the buyer can then order at the new price.
    if (isNew) Object.assign(offer, { cashPrice: cashPrice + 3, change: undefined })
    if (isNew || Number(data.cashPrice) !== cashPrice || Number(data.integralPrice) !== integralPrice) {
      refuse('商品价格发生变化', AnswerState.OrderException, {
        state: OrderProblem.PriceChanged, stateValue: '以下商品价格发生变化', productList: [{ image: imageOf(goods, product), goodsName: goods.goodsName, specValues: specText(goods, product), price: offer.cashPrice }],
      })
    }
    return undefined
  },
  'POST v3/integral/front/integral/orderOperate/confirm': ({ mall, member, data }) => {
    const { goods, offer, product } = findPoints(mall, data.productId)
    const { integralPrice, cashPrice } = offer
    return {
      product: {
        productId: pointsId(product.productId), goodsName: goods.goodsName, goodsImage: imageOf(goods, product), specValues: specText(goods, product),
        buyNum: Number(data.number), integralPrice, cashPrice,
      },
      ...pointsSums(mall, offer, Number(data.number), data.useIntegral ? Number(data.useIntegral) : undefined),
      memberIntegral: member.integral,
      isVirtualGoods: goods.isVirtual ? 2 : 1,
      reserveNameList: (goods.reserve ?? []).map(({ reserveInfoId: reserveNameId, ...field }) => ({ reserveNameId, ...field })),
      isVatInvoice: 1,
    }
  },
  'POST v3/integral/front/integral/orderOperate/submit': submit,

  'GET v3/integral/front/integral/orderPay/payInfo': ({ mall, member, data }) => {
    const payment = findPayment(mall, data.paySn)
    const reason = closedWhy(mall, payment)
    if (reason) refuse(reason, AnswerState.NothingToPay)
    return { paySn: payment.paySn, orderAmount: payment.amount, needPay: payment.amount, balanceAvailable: member.balance }
  },
  'POST v3/integral/front/integral/orderPay/doPay': ({ mall, member, data }) => pay(mall, member, findPayment(mall, data.paySn), data) ?? told('支付成功'),

  'GET v3/integral/front/integral/order/list': ({ mall, member, data }) =>
    paged(pointsOrdersOf(mall, member).filter(({ state }) => !data.orderState || state === Number(data.orderState)), data, (order) => pointsOrderRow(mall, order)),
  'POST v3/integral/front/integral/order/detail': (context) => pointsOrderDetail(context.mall, orderOf(context)),
  'GET v3/integral/front/integral/order/getTrace': (context) => pointsTrace(context.mall, orderOf(context)),

  'POST v3/integral/front/integral/orderOperate/cancel': (context) => {
    const order = orderOf(context)
    if (order.state !== OrderState.ToPay) refuse('订单状态已变化，无法取消')
    cancelPoints(context.mall, order, reasons[104][Number(context.data.reasonId) - 10_400] ?? '买家取消')
    return told('取消成功')
  },
  'POST v3/integral/front/integral/orderOperate/receive': (context) => {
    const order = orderOf(context)
    if (order.state !== OrderState.Shipped) refuse('订单状态已变化')
    moveOn(context.mall, order, 40)
    return told('确认收货成功')
  },
  'POST v3/integral/front/integral/orderOperate/delete': (context) => {
    const order = orderOf(context)
    const { pointsOrders } = context.mall
    if (order.state !== OrderState.Cancelled && order.state !== OrderState.Completed) refuse('该订单不能删除')
    pointsOrders.splice(pointsOrders.indexOf(order), 1)
    return told('删除成功')
  },
}

export const actions: Actions = {
  shipPoints: {
    label: '积分订单发货',
    fields: { orderSn: '' },
    run: (mall, { orderSn }) => {
      const order = mall.pointsOrders.find((row) => row.orderSn === orderSn && row.state === OrderState.ToShip) ?? refuse('没有待发货的订单')
      moveOn(mall, order, 30)
    },
  },
}
