import { AfsType, AfterSaleState, ExpressType } from '@/api/codes/afterSale'
import { OrderState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { AfterSale, Order } from '../records'
import { agree, currentAfterSales, goOn, isOpen, move, sendBack, turnDown } from '../rules/afterSaleMoves'
import { afterSaleDetail, afterSaleRow, applyRow, returnMoney, type Asked } from '../rules/afterSaleView'
import { shareOut } from '../rules/money'
import { currentOrders, leftOf } from '../rules/orderMoves'
import { parcelTrace } from '../rules/tracks'
import { placeAfterSales } from '../seed/afterSales'
import { expressCompanies } from '../seed/expressCompanies'

declare module '../mall' {
  interface Mall {
    /** The newest first. Read them through `currentAfterSales`, which updates their states to the current time. */
    afterSales: AfterSale[]
  }
}

export const seed = (mall: Mall) => {
  mall.afterSales = []
  placeAfterSales(mall)
  mall.memberFigures.afterSaleNum = ({ memberId }) => currentAfterSales(mall).filter((row) => row.memberId === memberId && isOpen(row)).length
}

const ownOf = ({ mall, member }: Context) => currentAfterSales(mall).filter((row) => row.memberId === member.memberId)
const askedFor = (context: Context) => ownOf(context).find((row) => row.afsSn === context.data.afsSn) ?? refuse('售后单不存在')

/** The member's order that contains the requested order line. */
const orderOf = ({ mall, member, data }: Context, orderProductId = data.orderProductId): Order =>
  currentOrders(mall).find((order) => order.memberId === member.memberId && order.lines.some((line) => line.orderProductId === Number(orderProductId)))
  ?? refuse('订单商品不存在')

const lineIn = (order: Order, orderProductId: number | string) =>
  order.lines.find((line) => line.orderProductId === Number(orderProductId)) ?? refuse('订单商品不存在')

/** Pieces of an order line to refund. Visits that the buyer has already used aren't refunded. */
const askedLine = (order: Order, orderProductId: number | string, num: number): Asked => {
  const line = lineIn(order, orderProductId)
  return { line, num: order.validFrom && order.state === OrderState.Shipped ? Math.min(num, leftOf(line)) : num }
}

/** Parses "5001-2,5002-1": ids of order lines with quantities. */
const askedLines = (order: Order, text = ''): Asked[] => text.split(',').map((part) => {
  const [id, num] = part.split('-')
  return askedLine(order, id, Number(num))
})

const endpointsOfApplying: Endpoints = {
  'GET v3/business/front/after/sale/apply/applyInfo': (context) => {
    const order = orderOf(context)
    return { orderProduct: applyRow(context.mall, order, lineIn(order, context.data.orderProductId)), order: { orderState: order.state } }
  },
  'GET v3/business/front/after/sale/apply/getOrderProductDetail': (context) => {
    const order = orderOf(context)
    return [applyRow(context.mall, order, lineIn(order, context.data.orderProductId))]
  },
  /** All lines of the order. The line for which the buyer requests a refund comes first. */
  'GET v3/business/front/after/sale/apply/getOrderProductList': (context) => {
    const order = orderOf(context)
    const first = lineIn(order, context.data.orderProductId)
    return [first, ...order.lines.filter((line) => line !== first)].map((line) => applyRow(context.mall, order, line))
  },
  'GET v3/business/front/after/sale/apply/countReturnMoney': (context) => {
    const [orderProductId] = (context.data.orderProductInfos ?? '').split('-')
    const order = orderOf(context, orderProductId)
    return returnMoney(order, askedLines(order, context.data.orderProductInfos))
  },
}

interface Application {
  afsType: number | string
  expressType?: string
  expressStartTime?: string
  expressEndTime?: string
  addressId?: number
  applyReasonContent: string
  afsDescription: string
  applyImage: string
  productList: { orderProductId: number, afsNum: number }[]
  finalReturnAmount: number | string
}

const courierOf = ({ expressType, expressStartTime, expressEndTime, addressId }: Application): AfterSale['courier'] => {
  if (Number(expressType) !== ExpressType.Courier) return
  if (!expressStartTime || !expressEndTime) refuse('请选择上门时间')
  if (!addressId) refuse('请选择发货地址')
  return { from: expressStartTime, until: expressEndTime, addressId }
}

/** Creates a refund or return request for each order line, unless the line already has one. */
const submit = (context: Context) => {
  const { mall, member, json, now } = context
  const application = json as Application
  const order = orderOf(context, String(application.productList[0]?.orderProductId))
  const asked = application.productList.map(({ orderProductId, afsNum }) => askedLine(order, orderProductId, Number(afsNum)))
  if (!application.applyReasonContent) refuse('请选择退款原因')
  if (asked.some(({ line, num }) => !(num > 0 && num <= line.num))) refuse('申请件数有误')
  if (asked.some(({ line }) => line.afs)) refuse('该商品已申请售后，请勿重复提交')
  if (asked.some(({ line }) => line.isGift)) refuse('赠品不支持售后')
  const amount = Number(application.finalReturnAmount)
  if (!(amount >= 0 && amount <= returnMoney(order, asked).maxReturnMoney)) refuse('退款金额超过可退金额')

  const type = Number(application.afsType) as AfterSale['type']
  const courier = type === AfsType.Return ? courierOf(application) : undefined
  const amounts = shareOut(amount, asked.map(({ line, num }) => line.paid * num / line.num))
  return told('提交成功', asked.map(({ line, num }, index) => {
    const state = type === AfsType.RefundOnly ? AfterSaleState.RefundRequested : AfterSaleState.ReturnRequested
    const afterSale: AfterSale = {
      afsSn: `5${now}${String(mall.afterSales.length + 1).padStart(4, '0')}`,
      orderSn: order.orderSn, orderProductId: line.orderProductId, memberId: member.memberId, type, state, num, amount: amounts[index], courier,
      reason: application.applyReasonContent, description: application.afsDescription, images: application.applyImage ? application.applyImage.split(',') : [], log: [],
    }
    mall.afterSales.unshift(afterSale)
    move(mall, afterSale, state)
    return afterSale.afsSn
  }))
}

const endpointsOfAfterSales: Endpoints = {
  'POST v3/business/front/after/sale/apply/submit': submit,

  'POST v3/business/front/after/sale/apply/cancelRefundApply': (context) => {
    const afterSale = askedFor(context)
    if (!context.data.cancelReason) refuse('请输入撤销原因')
    if (!isAmong(afterSale.state, AfterSaleState.RefundRequested, AfterSaleState.ReturnRequested, AfterSaleState.ToSendBack)) refuse('售后状态已变化，无法撤销')
    afterSale.storeRemark = `买家撤销：${context.data.cancelReason}`
    move(context.mall, afterSale, AfterSaleState.Closed)
    return told('撤销成功')
  },
  'POST v3/business/front/after/sale/deliverGoods': (context) => {
    const afterSale = askedFor(context)
    const { expressId, logisticsNumber, expressFee } = context.data
    const company = expressCompanies.find((row) => row.expressId === Number(expressId)) ?? refuse('请选择物流公司')
    if (!logisticsNumber) refuse('请填写物流单号')
    if (afterSale.state !== AfterSaleState.ToSendBack) refuse('售后状态已变化，无法填写物流')
    sendBack(context.mall, afterSale, { expressName: company.expressName, expressNumber: logisticsNumber, fee: Number(expressFee) || 0 })
    return told('提交成功')
  },

  'GET v3/business/front/after/sale/detail': (context) => afterSaleDetail(context.mall, askedFor(context)),
  'GET v1/front/member/afterSale/replacementDetail': (context) => afterSaleDetail(context.mall, askedFor(context)),
  'GET v3/business/front/after/sale/list': (context) => paged(ownOf(context), context.data, (row) => afterSaleRow(context.mall, row)),

  'GET v3/business/front/logistics/afs/getTrace': (context) => {
    const { parcel, returnTo } = askedFor(context)
    return parcel ? parcelTrace(parcel, context.now, returnTo?.areaInfo) : refuse('暂无物流信息')
  },
  'GET v3/system/front/express/list': ({ data }) => paged(expressCompanies.filter((row) => row.expressName.includes(data.expressName ?? '')), data),
}

export const endpoints: Endpoints = { ...endpointsOfApplying, ...endpointsOfAfterSales }

/** An action on the page "/demo" with which the store or the mall handles a refund or return. It is possible only in these `states`. */
const act = (label: string, states: AfterSale['state'][], run: (mall: Mall, afterSale: AfterSale, remark: string) => void, fields: Record<string, string> = {}): Actions[string] => ({
  label,
  fields: { afsSn: '', ...fields },
  run: (mall, { afsSn, remark }) => {
    const afterSale = currentAfterSales(mall).find((row) => row.afsSn === afsSn) ?? refuse('没有该售后单')
    if (!states.includes(afterSale.state)) refuse('该售后单不在这一步')
    run(mall, afterSale, remark)
  },
})

export const actions: Actions = {
  agreeAfterSale: act('商家同意售后', [AfterSaleState.RefundRequested, AfterSaleState.ReturnRequested], (mall, afterSale) => agree(mall, afterSale)),
  refuseAfterSale: act('商家拒绝售后', [AfterSaleState.RefundRequested, AfterSaleState.ReturnRequested, AfterSaleState.GoodsSentBack], turnDown, { remark: '商品不符合退款条件' }),
  fetchReturn: act('快递员上门取走退货', [AfterSaleState.ToSendBack], (mall, afterSale) => sendBack(mall, afterSale)),
  receiveReturn: act('商家收到退货', [AfterSaleState.GoodsSentBack], goOn),
  refund: act('平台退款', [AfterSaleState.InReview, AfterSaleState.GoodsReceived], goOn),
}
