import { AfsType, RefundType } from '@/api/codes/afterSale'
import type { Mall } from '../mall'
import type { AfterSale } from '../records'
import { timeText } from '../time'
import { lineOf, textOf } from './afterSaleMoves'

/** A refund or return request in the format of the sellers' pages. */
export const sellerAfterSale = (mall: Mall, afterSale: AfterSale) => {
  const { order, line } = lineOf(mall, afterSale)
  const { memberNickName, memberName } = mall.members.find((row) => row.memberId === afterSale.memberId)!
  const { parcel, log, type } = afterSale
  return {
    afsSn: afterSale.afsSn,
    orderSn: order.orderSn,
    state: afterSale.state,
    stateValue: textOf(afterSale),
    returnType: type === AfsType.RefundOnly ? RefundType.RefundOnly : RefundType.Return,
    returnTypeValue: type === AfsType.RefundOnly ? '仅退款' : '退货退款',
    goodsSource: line.isConsigned ? 1 : 0,
    applyTime: timeText(log[0].time),
    productImage: line.productImage,
    goodsName: line.goodsName,
    specValues: line.specValues,
    productShowPrice: line.price,
    returnNum: afterSale.num,
    returnMoneyAmount: afterSale.amount,
    applyReasonContent: afterSale.reason,
    afsDescription: afterSale.description,
    applyImageList: afterSale.images,
    memberName: memberNickName || memberName,
    storeRemark: afterSale.storeRemark,
    platformRemark: afterSale.platformRemark,
    ...parcel && { buyerExpressName: parcel.expressName, buyerExpressNumber: parcel.expressNumber },
    returnLogList: log.map(({ state, time }) => ({ state, createTime: timeText(time) })),
  }
}
