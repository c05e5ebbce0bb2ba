import { AfsType, AfterSaleState, RefundType } from '@/api/codes/afterSale'
import { DeliverFilter, DeliverMethod, DeliverType, OrderState, StockState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { AfterSale, Order, Parcel } from '../records'
import { agree, currentAfterSales, goOn, lineOf, turnDown } from '../rules/afterSaleMoves'
import { lower, priceParts } from '../rules/lower'
import { yuan } from '../rules/money'
import { cancel } from '../rules/orderCosts'
import { accept, awaitsTeam, callRider, complete, currentOrders, leftOf, restOf, selfDeliver, ship, stockUp } from '../rules/orderMoves'
import { goodsOf } from '../rules/orderView'
import { sellerAfterSale } from '../rules/sellerAfterSaleView'
import { sellerOrderDetail, sellerOrderRow, unsentRow } from '../rules/sellerOrderView'
import { orderTrace, parcelTrace, riderTrack } from '../rules/tracks'
import { expressCompanies } from '../seed/expressCompanies'
import { reasonRows } from '../seed/reasons'
import { placeSellerOrders, returnAddresses } from '../seed/sellerOrders'
import { timeText } from '../time'
import { isAllowed } from './seller'

export const seed = placeSellerOrders

type Right = 'order_lists' | 'order_deliver' | 'express' | 'service'

const mustBeAllowed = ({ seller }: Context, right: Right) => {
  if (!seller.storeId || !isAllowed(seller, 'order', right)) refuse('您没有该操作的权限')
}

/** The store's orders, except those whose team is incomplete. New same-city orders are accepted automatically. */
const ordersOf = (context: Context, right: Right) => {
  mustBeAllowed(context, right)
  const orders = currentOrders(context.mall).filter((order) => order.storeId === context.seller.storeId && !awaitsTeam(order))
  for (const order of orders) if (order.state === OrderState.ToAccept) accept(order)
  return orders
}

const orderOf = (context: Context, right: Right = 'order_lists', orderSn = context.data.orderSn) =>
  ordersOf(context, right).find((order) => order.orderSn === orderSn) ?? refuse('订单不存在')

const buyerNames = (mall: Mall, memberId: number) => {
  const { memberName, memberNickName } = mall.members.find((row) => row.memberId === memberId)!
  return [memberName, memberNickName]
}

/** Whether the member and the time match the request's filter. */
const isWanted = ({ mall, data }: Context, memberId: number, time: number) => {
  const moment = timeText(time)
  return (!data.memberName || buyerNames(mall, memberId).some((name) => name.includes(data.memberName)))
    && (!data.startTime || moment >= data.startTime)
    && (!data.endTime || moment <= data.endTime)
}

/** Services in the store are saved as pickup orders, but have their own filter. */
const isDeliveredBy = (mall: Mall, order: Order, method?: string) => {
  if (!method) return true
  const isService = order.deliverMethod === DeliverMethod.Pickup && goodsOf(mall, order).isVirtual
  return Number(method) === DeliverFilter.Service ? isService : order.deliverMethod === Number(method) && !isService
}

const list = (context: Context) => {
  const { mall, data } = context
  const rows = ordersOf(context, 'order_lists').filter((order) =>
    (!data.orderState || order.state === Number(data.orderState))
    && (!data.keyword || [order.orderSn, ...order.lines.map((line) => line.goodsName)].some((text) => text.includes(data.keyword)))
    && isDeliveredBy(mall, order, data.deliverMethod)
    && isWanted(context, order.memberId, order.createdAt))
  return paged(rows, data, (order) => sellerOrderRow(mall, order))
}

const endpointsOfReading: Endpoints = {
  'GET v3/business/seller/orderInfo/list': list,
  'GET v3/business/seller/orderInfo/detail': (context) => sellerOrderDetail(context.mall, orderOf(context)),
  'GET v3/business/seller/orderInfo/mapTrack': (context) => riderTrack(context.mall, orderOf(context)) ?? refuse('暂无配送信息'),
  'GET v3/business/seller/orderInfo/orderProductList': (context) =>
    orderOf(context, 'order_lists', context.data.orderSns).lines.filter(leftOf).map(unsentRow),
  'GET v3/business/seller/logistics/order/getTrace': (context) => orderTrace(ordersOf(context, 'express'), context.data.deliverId, context.now),
  'GET v3/seller/seller/express/list': ({ data, seller: _ }) => paged(expressCompanies, data),
  'GET v3/seller/seller/address/list': ({ data, seller }) => paged(returnAddresses.filter((row) => row.storeId === seller.storeId), data),
  'GET v3/system/seller/reason/list': ({ data, seller: _ }) => reasonRows(data.type),
}

const mobile = /^1[3-9]\d{9}$/

/** Parses "11-2,12-1": ids of order lines with quantities. */
const askedPieces = (order: Order, text = ''): Parcel['lines'] => text.split(',').filter(Boolean).map((part) => {
  const [orderProductId, num] = part.split('-').map(Number)
  const rest = restOf(order).find((line) => line.orderProductId === orderProductId) ?? refuse('所选商品已全部发货')
  if (!(num > 0 && num <= rest.num)) refuse('发货数量有误')
  return { orderProductId, num }
})

const expressOf = ({ data, now }: Context): Partial<Parcel> => {
  if (Number(data.deliverType) === DeliverType.NoCarrier) {
    if (!data.deliverName || !mobile.test(data.deliverMobile)) refuse('请填写正确的联系人与联系方式')
    return { expressCode: undefined, expressName: data.deliverName, expressNumber: data.deliverMobile }
  }
  const { expressId, expressName } = expressCompanies.find((row) => row.expressId === Number(data.expressId)) ?? refuse('请选择物流公司')
  const isWaybill = Number(data.deliverType) === DeliverType.Waybill
  if (!isWaybill && !data.expressNumber) refuse('请填写物流单号')
  return { expressCode: `E${expressId}`, expressName, expressNumber: isWaybill ? `DZ${now}` : data.expressNumber, isWaybill }
}

const deliver = (context: Context) => {
  const { mall, data } = context
  const order = orderOf(context, 'order_deliver')
  if (order.lockState) refuse('该订单有售后正在处理，暂不能发货')
  if (!isAmong(order.state, OrderState.ToShip, OrderState.PartlyShipped)) refuse('该订单不在待发货状态')
  if (goodsOf(mall, order).isVirtual) {
    complete(mall, order)
  } else {
    const pieces = askedPieces(order, data.orderProductInfo)
    if (!pieces.length) refuse('请选择本次发货的商品')
    ship(mall, order, expressOf(context), pieces)
  }
  return told('发货成功')
}

const updatePrice = (context: Context) => {
  const { mall, data } = context
  const order = orderOf(context)
  const goods = Number(data.moneyAmount)
  const fee = data.expressFee === undefined ? priceParts(order).fee : Number(data.expressFee)
  if (order.state !== OrderState.ToPay || order.type) refuse('该订单不能修改价格')
  if (!(goods >= 0.01 && fee >= 0)) refuse('请输入正确的价格')
  lower(mall, order, { goods: yuan(goods), fee: yuan(fee) })
  return told('修改成功')
}

/** Cancels an order at the store's request and refunds the buyer. Other unpaid orders of the same checkout stay payable. */
const giveUp = (context: Context) => {
  const { mall, data } = context
  const order = orderOf(context)
  const reason = reasonRows('108').find((row) => row.reasonId === Number(data.reasonId)) ?? refuse('请选择取消理由')
  if (!isAmong(order.state, OrderState.ToPay, OrderState.ToShip) || order.rider) refuse('该订单不能取消')
  if (order.lockState) refuse('该订单有售后正在处理，不能取消')
  if (order.deposit) order.deposit.isRefundable = true
  cancel(mall, order, reason.content, data.remark)
  if (!order.paidAt) Object.assign(order, { parentSn: order.orderSn, paySn: '' })
  return told('取消成功')
}

const endpointsOfMoves: Endpoints = {
  'POST v3/business/seller/orderInfo/deliver': deliver,
  'POST v3/business/seller/orderInfo/updatePrice': updatePrice,
  'POST v3/business/seller/orderInfo/cancel': giveUp,
  'POST v3/business/seller/orderInfo/stockUp': (context) => {
    const order = orderOf(context)
    if (order.state !== OrderState.ToShip || order.stockState !== StockState.Preparing) refuse('该订单不在备货中')
    stockUp(context.mall, order)
    return told('备货完成')
  },
  'POST v3/business/seller/orderInfo/callRider': (context) => {
    const order = orderOf(context)
    if (order.state !== OrderState.ToShip || order.deliverMethod !== DeliverMethod.SameCity || order.rider) refuse('该订单不能呼叫骑手')
    callRider(context.mall, order)
    return told('已呼叫骑手')
  },
  'POST v3/business/seller/orderInfo/selfDeliver': (context) => {
    const order = orderOf(context)
    const { name, mobile: phone } = context.data
    if (order.state !== OrderState.ToShip || order.deliverMethod !== DeliverMethod.SameCity || order.rider || order.stockState === StockState.Preparing) refuse('该订单不能由商家自送')
    if (!name || !mobile.test(phone)) refuse('请填写正确的配送人与手机号')
    selfDeliver(context.mall, order, { name, phone })
    return told('操作成功')
  },
}

/** Refund and return requests for the store's orders. Exchanges are left out, because the app has no pages for them. */
const afterSalesOf = (context: Context) => {
  mustBeAllowed(context, 'service')
  const { mall, seller } = context
  return currentAfterSales(mall).filter((row) => row.type !== AfsType.Exchange && lineOf(mall, row).order.storeId === seller.storeId)
}
const afterSaleOf = (context: Context, states?: AfterSale['state'][]) => {
  const afterSale = afterSalesOf(context).find((row) => row.afsSn === context.data.afsSn) ?? refuse('售后单不存在')
  if (states && !states.includes(afterSale.state)) refuse('售后状态已变化，请刷新后重试')
  if (states && lineOf(context.mall, afterSale).line.isConsigned) refuse('代销商品由供应商处理售后')
  return afterSale
}

const applied = [AfterSaleState.RefundRequested, AfterSaleState.ReturnRequested]

const audit = (context: Context) => {
  const { mall, data } = context
  const isPass = data.isPass === 'true'
  const afterSale = afterSaleOf(context, isPass ? applied : [...applied, AfterSaleState.GoodsSentBack])
  if (!isPass) {
    turnDown(mall, afterSale, data.remark || refuse('请填写拒绝理由'))
    return told('已拒绝')
  }
  const address = returnAddresses.find((row) => row.addressId === Number(data.storeAddressId) && row.storeId === context.seller.storeId)
  agree(mall, afterSale, afterSale.type === AfsType.Return ? address ?? refuse('请选择收货地址') : undefined)
  return told('已同意')
}

const endpointsOfAfterSales: Endpoints = {
  'GET v3/business/seller/after/sale/list': (context) => {
    const { mall, data } = context
    const rows = afterSalesOf(context).filter((row) =>
      (row.type === AfsType.RefundOnly ? RefundType.RefundOnly : RefundType.Return) === Number(data.returnType)
      && (!data.orderSn || row.orderSn.includes(data.orderSn))
      && (!data.afsSn || row.afsSn.includes(data.afsSn))
      && (!data.state || row.state === Number(data.state))
      && isWanted(context, row.memberId, row.log[0].time))
    return paged(rows, data, (row) => sellerAfterSale(mall, row))
  },
  'GET v3/business/seller/after/sale/detail': (context) => sellerAfterSale(context.mall, afterSaleOf(context)),
  'POST v3/business/seller/after/sale/audit': audit,
  'POST v3/business/seller/after/sale/confirmReceive': (context) => {
    goOn(context.mall, afterSaleOf(context, [AfterSaleState.GoodsSentBack]))
    return told('已确认收货')
  },
  'GET v3/business/seller/logistics/afs/getTrace': (context) => {
    mustBeAllowed(context, 'express')
    const { parcel, returnTo } = currentAfterSales(context.mall).find((row) => row.afsSn === context.data.afsSn && lineOf(context.mall, row).order.storeId === context.seller.storeId) ?? refuse('售后单不存在')
    return parcel ? parcelTrace(parcel, context.now, returnTo?.areaInfo) : refuse('暂无物流信息')
  },
}

export const endpoints: Endpoints = { ...endpointsOfReading, ...endpointsOfMoves, ...endpointsOfAfterSales }
