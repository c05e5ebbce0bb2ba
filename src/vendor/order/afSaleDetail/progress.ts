import { AfterSaleState, RefundType } from '@/api/afterSale'
import type { SellerAfterSale } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import type { Step } from '@/vendor/component/StepRow.vue'

const titles: Partial<Record<AfterSaleState, string>> = {
  [AfterSaleState.ToSendBack]: '商家已同意买家申请，等待买家退货',
  [AfterSaleState.GoodsSentBack]: '买家已退货，等待商家确认收货',
  [AfterSaleState.GoodsReceived]: '退货退款，待平台审核',
}

export const stateValueMo = ({ state, stateValue = '' }: SellerAfterSale) => titles[state!] ? L(titles[state!]!) : stateValue

type StepText = [state: AfterSaleState, text: string]
const refunded: StepText = [AfterSaleState.Refunded, '退款成功']
const refund: StepText[] = [[AfterSaleState.RefundRequested, '买家申请仅退款'], [AfterSaleState.InReview, '商家处理仅退款申请'], refunded]
const goodsReturn: StepText[] = [
  [AfterSaleState.ReturnRequested, '买家申请退货退款'], [AfterSaleState.ToSendBack, '商家处理买家申请'],
  [AfterSaleState.GoodsSentBack, '买家退货给商家'], [AfterSaleState.GoodsReceived, '商家确认收货'], refunded,
]
const closed: StepText = [AfterSaleState.Closed, '退款关闭']

/** A return that wasn't closed: it has more steps than fit on the screen. */
export const isLong = ({ returnType, state }: SellerAfterSale) => returnType === RefundType.Return && state !== AfterSaleState.Closed

const stepTexts = ({ returnType, state }: SellerAfterSale) => {
  const texts = returnType === RefundType.Return ? goodsReturn : refund
  return state === AfterSaleState.Closed ? [texts[0]!, closed] : texts
}

export const afsStateIndex = (record: SellerAfterSale) => stepTexts(record).findIndex(([code]) => code === record.state)

/** Steps of an after-sales request with their times. The state codes increase from step to step for refunds, but not for returns. */
export const realLogList = (record: SellerAfterSale): Step[] => {
  const current = afsStateIndex(record)
  return stepTexts(record).map(([code, text], index) => {
    const isReached = isLong(record) ? index <= current : record.state! >= code
    return { text: L(text), time: record.returnLogList?.find((entry) => entry.state === code)?.createTime, isReached, isLit: isReached }
  })
}
