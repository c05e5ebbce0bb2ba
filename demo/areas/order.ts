import { AnswerState } from '@/api/codes/answer'
import { EvaluateState, OrderState, RiderState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import { ReasonType } from '@/api/codes/system'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Member, Order } from '../records'
import { tellStore } from '../rules/notices'
import { cancel } from '../rules/orderCosts'
import { accept, awaitsTeam, callRider, complete, currentOrders, leftOf, markPaid, moveRider, restOf, selfDeliver, ship, stockUp, verifyCode } from '../rules/orderMoves'
import { isFoundBy, orderDetail, orderRow, parcelGoods, wholeOf, wholes, type Whole } from '../rules/orderView'
import { placeOf } from '../rules/places'
import { storeOf } from '../rules/stores'
import { orderTrace, riderTrack } from '../rules/tracks'
import { placeOrders } from '../seed/placeOrders'
import { reasonRows, reasons } from '../seed/reasons'
import { day, timeText } from '../time'

declare module '../mall' {
  interface Mall {
    /** The newest first. Read them through `currentOrders`, which updates their states to the current time. */
    orders: Order[]
  }
}

export const seed = (mall: Mall) => {
  placeOrders(mall)
  const count = (name: string, test: (order: Order) => boolean) =>
    void (mall.memberFigures[name] = (member) => wholes(ownOf(mall, member)).filter(([order]) => test(order)).length)
  count('toPaidOrder', ({ state }) => state === OrderState.ToPay)
  count('toDeliverOrder', ({ state }) => state === OrderState.ToShip)
  count('toReceivedOrder', ({ state }) => state === OrderState.Shipped)
  count('toEvaluateOrder', ({ state, isEvaluated }) => state === OrderState.Completed && !isEvaluated)
}

const ownOf = (mall: Mall, member: Member) => currentOrders(mall).filter((order) => order.memberId === member.memberId && !order.isDeleted)

const asked = ({ mall, member, data }: Context): Whole => wholeOf(ownOf(mall, member), data.orderSn) ?? refuse('订单不存在', AnswerState.OrderUnavailable)

const times: [name: string, days: number][] = [['全部', 0], ['近一个月', 30], ['近三个月', 90], ['近半年', 180], ['近一年', 365]]

const list = ({ mall, member, data, now }: Context) => {
  const days = times[Number(data.time) || 0]?.[1]
  const rows = wholes(ownOf(mall, member)).filter((whole) => {
    const [{ state, isEvaluated, storeId, createdAt }] = whole
    return (!data.orderState || state === Number(data.orderState))
      && (!data.evaluateState || (isEvaluated ? EvaluateState.Evaluated : EvaluateState.Open) === Number(data.evaluateState))
      && (!data.shopType || storeOf(mall, storeId).shopType === Number(data.shopType))
      && (!data.keyword || isFoundBy(mall, whole, data.keyword))
      && (!days || createdAt > now - days * day)
  })
  return paged(rows, data, (whole) => orderRow(mall, whole))
}

const endpointsOfList: Endpoints = {
  'GET v3/business/front/orderInfo/list': list,
  'GET v3/business/front/orderInfo/timeList': () => times.map(([name], id) => ({ id, name })),
  'GET v3/business/front/orderInfo/orderListDisplaySetting': ({ mall: { settings } }) => ({
    display: settings.o2o_is_enable === '1' ? '1,2' : '1', shoppingName: '购物', o2oName: '小时达', showSwitch: settings.o2o_is_enable, defaultShopType: 1,
  }),
  'GET v3/business/front/orderInfo/myOrders': ({ mall, member, data }) => {
    const rows = ownOf(mall, member).filter(({ storeId }) => !Number(data.storeId) || storeId === Number(data.storeId))
    return paged(rows, data, (order) => {
      const { orderProductListVOList: orderProductList, ...row } = orderRow(mall, [order])
      return { ...row, createTime: timeText(order.createdAt), orderProductList }
    })
  },
}

const endpointsOfDetail: Endpoints = {
  'POST v3/business/front/orderInfo/detail': (context) => orderDetail(context.mall, asked(context), placeOf(context.data)),
  'GET v3/business/front/orderInfo/mapTrack': (context) => riderTrack(context.mall, asked(context)[0]) ?? refuse('暂无配送信息'),
  'POST v3/business/front/orderInfo/getOrderDetailLog': (context) => {
    const [{ rider }] = asked(context)
    return Object.entries(rider?.times ?? {}).map(([status, time]) => ({
      push_time: time,
      order_status: Number(status),
      ...Number(status) !== RiderState.Waiting && { carrier_driver_name: rider!.name, carrier_driver_phone: rider!.phone },
      ...Number(status) === RiderState.Delivered && { complete_pics: ['/images/banner/box-1.png', '/images/banner/box-2.png'] },
    }))
  },
  'GET v3/business/front/orderInfo/orderProductList': (context) => {
    const [order] = asked(context)
    return order.lines.filter(leftOf).map((line) => parcelGoods(context.mall, line, leftOf(line)))
  },
  'GET v3/business/front/logistics/order/getTrace': ({ mall, member, data, now }) => orderTrace(ownOf(mall, member), data.deliverId, now),
}

interface Evaluation { orderSn: string, goodsCommentInfoList: { productId: number | string, score: number | string, content: string, image: string }[] }

/** Saves the buyer's reviews, which then appear on the product page. */
const evaluate = ({ mall, member, json, now }: Context) => {
  const { orderSn, goodsCommentInfoList } = json as Evaluation
  const order = ownOf(mall, member).find((row) => row.orderSn === orderSn) ?? refuse('订单不存在')
  if (order.state !== OrderState.Completed || order.isEvaluated) refuse('该订单不能评价')
  order.isEvaluated = true
  mall.reviews.unshift(...goodsCommentInfoList.map(({ productId, score, content, image }, index) => ({
    reviewId: Math.max(0, ...mall.reviews.map((row) => row.reviewId)) + index + 1,
    productId: Number(productId),
    memberName: member.memberNickName || member.memberName,
    memberAvatar: member.memberAvatar,
    score: Number(score),
    content,
    images: image ? image.split(',') : [],
    createTime: now,
    replyContent: '',
  })))
  return told('评价成功！')
}

const endpointsOfMoves: Endpoints = {
  'POST v3/business/front/orderComment/addOrderComment': evaluate,

  'GET v3/system/front/reason/list': ({ data }) => reasonRows(data.type),

  'POST v3/business/front/orderOperate/cancel': ({ mall, member, data }) => {
    const orders = ownOf(mall, member).filter((order) => order.parentSn === data.parentSn && order.state === OrderState.ToPay)
    if (!orders.length) refuse('订单状态已变化，无法取消')
    const reason = reasons[ReasonType.CancelOrder][Number(data.reasonId) - 10_400] ?? '买家取消'
    for (const order of orders) {
      cancel(mall, order, reason)
      tellStore(mall, order.storeId, 'seller_cancel_order', '买家取消了订单。', { orderSn: order.orderSn })
    }
    return told('取消成功')
  },
  'POST v3/business/front/orderOperate/receive': (context) => {
    const [order] = asked(context)
    if (order.state !== OrderState.Shipped) refuse('订单状态已变化，无法确认收货')
    complete(context.mall, order)
    tellStore(context.mall, order.storeId, 'seller_receive_order', '买家已确认收货，订单完成。', { orderSn: order.orderSn })
    return told('收货成功！')
  },
  'POST v3/business/front/orderOperate/delete': (context) => {
    const whole = asked(context)
    if (!isAmong(whole[0].state, OrderState.Cancelled, OrderState.Completed, OrderState.Closed)) refuse('该订单不能删除')
    for (const order of whole) order.isDeleted = true
    return told('删除成功')
  },
  'POST v3/business/front/orderOperate/updateAddress': (context) => {
    const { mall, member, data } = context
    const address = mall.addresses.find((row) => row.addressId === Number(data.addressId) && row.memberId === member.memberId) ?? refuse('地址不存在')
    const whole = asked(context)
    if (!isAmong(whole[0].state, OrderState.ToPay, OrderState.ToShip)) refuse('订单已发货，无法修改地址')
    for (const order of whole) order.receiver = { ...address }
    return told('修改成功')
  },
}

export const endpoints: Endpoints = { ...endpointsOfList, ...endpointsOfDetail, ...endpointsOfMoves }

const find = (mall: Mall, orderSn: string) => currentOrders(mall).find((order) => order.orderSn === orderSn) ?? refuse('没有该订单')

const act = (label: string, run: (mall: Mall, order: Order) => unknown): Actions[string] =>
  ({ label, fields: { orderSn: '' }, run: (mall, { orderSn }) => run(mall, find(mall, orderSn)) })

export const actions: Actions = {
  ship: act('商家发货（快递，全部商品）', ship),
  shipOne: act('商家发出一件商品（部分发货）', (mall, order) => ship(mall, order, {}, restOf(order).slice(0, 1))),
  accept: act('同城商家接单', (_, order) => accept(order)),
  stockUp: act('商家备货完成', stockUp),
  callRider: act('商家呼叫骑手', callRider),
  rider: act('骑手进入下一步（接单、到店、配送、送达）', moveRider),
  selfDeliver: act('同城商家自行配送', selfDeliver),
  verify: {
    label: '核销提货码',
    fields: { pickupCode: '' },
    run: (mall, { pickupCode }) => verifyCode(mall, pickupCode) ?? refuse('提货码无效或已核销'),
  },
  fillTeam: act('其他人加入拼团，成团', (mall, order) => awaitsTeam(order) ? markPaid(mall, order) : refuse('该订单不在等待成团')),
  timeOut: act('订单支付超时', (_, order) => void (order.payUntil = 0)),
  balanceDue: act('现在可以支付尾款', (mall, { deposit }) => void (deposit && (deposit.balanceFrom = mall.clock.now()))),
}
