import type { SellerAfterSale } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import type { Step } from '@/vendor/component/steps'

const titles: Record<number, string> = { 201: '商家已同意买家申请，等待买家退货', 102: '买家已退货，等待商家确认收货', 203: '退货退款，待平台审核' }

export const stateValueMo = ({ state, stateValue = '' }: SellerAfterSale) => titles[state!] ? L(titles[state!]!) : stateValue

type StepText = [code: number, text: string]
const refund: StepText[] = [[100, '买家申请仅退款'], [200, '商家处理仅退款申请'], [300, '退款成功']]
const goodsReturn: StepText[] = [[101, '买家申请退货退款'], [201, '商家处理买家申请'], [102, '买家退货给商家'], [203, '商家确认收货'], [300, '退款成功']]
const closed: StepText = [202, '退款关闭']

/** A return that wasn't closed: it has more steps than fit on the screen. */
export const isLong = ({ returnType, state }: SellerAfterSale) => returnType === 2 && state !== 202

const stepTexts = ({ returnType, state }: SellerAfterSale) => {
  const texts = returnType === 2 ? goodsReturn : refund
  return state === 202 ? [texts[0]!, closed] : texts
}

/** Index of the current step; -1 when the state isn't among the steps. */
export const afsStateIndex = (record: SellerAfterSale) => stepTexts(record).findIndex(([code]) => code === record.state)

/** Steps of an after-sales request with their times. The state codes increase from step to step for refunds, but not for returns. */
export const realLogList = (record: SellerAfterSale): Step[] => {
  const current = afsStateIndex(record)
  return stepTexts(record).map(([code, text], index) => {
    const isReached = isLong(record) ? index <= current : record.state! >= code
    return { text: L(text), time: record.returnLogList?.find((entry) => entry.state === code)?.createTime, isReached, isLit: isReached }
  })
}
