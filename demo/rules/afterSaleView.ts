import { AfterSaleState, ExpressType } from '@/api/codes/afterSale'
import { OrderState } from '@/api/codes/business'
import type { Mall } from '../mall'
import type { AfterSale, Order, OrderLine } from '../records'
import { timeText } from '../time'
import { isOpen, lineOf, textOf, toldOf } from './afterSaleMoves'
import { total, yuan } from './money'
import { linesOf } from './orderView'
import { storeOf } from './stores'

/** An order line in the format of the refund form. Only the mall's own stores let a courier collect returns (`usedByf` 0). */
export const applyRow = (mall: Mall, order: Order, line: OrderLine) => ({
  ...linesOf(mall, order).find((row) => row.orderProductId === line.orderProductId)!,
  orderSn: order.orderSn,
  moneyAmount: line.paid,
  usedByf: storeOf(mall, order.storeId).isOwnStore ? 0 : 1,
  memberAddress: mall.addresses.find((row) => row.memberId === order.memberId && row.isDefault),
})

/** An order line, and the number of its pieces to refund. */
export interface Asked { line: OrderLine, num: number }

/** The maximum refund. It includes the freight if the whole order is refunded before shipping. */
export const returnMoney = ({ lines, sums, state }: Order, asked: Asked[]) => {
  const freight = yuan(sums.originalFee - sums.freightVoucher)
  const isWhole = lines.every((line) => line.isGift || line.refunded === line.num || asked.some((row) => row.line === line && row.num === line.num))
  const containsFee = state < OrderState.Shipped && isWhole && freight > 0
  return {
    maxReturnMoney: total([...asked.map(({ line, num }) => line.paid * num / line.num), containsFee ? freight : 0]),
    number: asked.reduce((sum, { num }) => sum + num, 0),
    containsFee,
    returnExpressFee: containsFee ? freight : 0,
  }
}

const moneyText = (afterSale: AfterSale) => afterSale.state === AfterSaleState.Refunded ? '已退款' : isOpen(afterSale) ? '待退款' : undefined

/** A refund or return request in the format of the buyer's list. */
export const afterSaleRow = (mall: Mall, afterSale: AfterSale) => {
  const { order, line } = lineOf(mall, afterSale)
  const { storeId, storeName } = storeOf(mall, order.storeId)
  return {
    afsSn: afterSale.afsSn,
    orderSn: order.orderSn,
    orderProductId: line.orderProductId,
    orderState: order.state,
    state: afterSale.state,
    stateValue: textOf(afterSale),
    afsType: afterSale.type,
    storeId,
    storeName,
    productId: line.productId,
    productImage: line.productImage,
    goodsName: line.goodsName,
    specValues: line.specValues,
    productPrice: line.price,
    productShowPrice: line.price,
    returnNum: afterSale.num,
    returnMoneyAmount: afterSale.amount,
    returnMoneyStateValue: moneyText(afterSale),
  }
}

/** The store's address for returned goods, once the store has accepted the return. */
const returnAddress = (mall: Mall, { log, returnTo }: AfterSale, order: Order) => {
  const { storeName, phone, address } = storeOf(mall, order.storeId)
  const { contactName = `${storeName}售后`, telphone = phone, areaInfo = '浙江省杭州市', address: storeAddress = address } = returnTo ?? {}
  return log.some((entry) => entry.state === AfterSaleState.ToSendBack) && { storeContactName: contactName, storeTelphone: telphone, storeAreaInfo: areaInfo, storeAddress }
}

const courierFields = (mall: Mall, { courier }: AfterSale) => courier && {
  expressCode: courier.code,
  expressStrDate: courier.from.slice(5, 10),
  expressSDate: courier.from.slice(11, 16),
  expressEDate: courier.until.slice(11, 16),
  returnAdddress: mall.addresses.find((row) => row.addressId === courier.addressId),
}

export const afterSaleDetail = (mall: Mall, afterSale: AfterSale) => {
  const { state, parcel, log, images, deadline } = afterSale
  const { order, line } = lineOf(mall, afterSale)
  const refunded = log.find((entry) => entry.state === AfterSaleState.Refunded)
  return {
    ...afterSaleRow(mall, afterSale),
    deadline: deadline ? timeText(deadline) : '',
    completeTime: refunded && timeText(refunded.time),
    storeRemark: afterSale.storeRemark,
    platformAudit: state === AfterSaleState.Refunded ? '审核通过' : '',
    platformRemark: afterSale.platformRemark,
    ...returnAddress(mall, afterSale, order),
    expressType: afterSale.courier ? ExpressType.Courier : ExpressType.Buyer,
    ...courierFields(mall, afterSale),
    used: afterSale.isSentFor ? 1 : 0,
    ...parcel && { buyerExpressName: parcel.expressName, buyerExpressNumber: parcel.expressNumber, expressFee: parcel.fee },
    isCanReapply: !isOpen(afterSale) && !line.afs,
    applyReasonContent: afterSale.reason,
    afsDescription: afterSale.description,
    applyImageList: images,
    applyTime: timeText(log[0].time),
    returnLogList: log.map((entry) => ({ state: entry.state, content: toldOf(afterSale, entry.state), createTime: timeText(entry.time) })),
  }
}
