import { AfsType, AfterSaleState, ExpressType, type AfterSale } from '@/api/afterSale'
import { isAmong } from '@/api/codes/code'
import { formatMinutes } from '@/composables/useCountdown'
import { L } from '@/utils/base'
import { localTime } from '@/utils/common'

export const canCancel = ({ state }: Pick<AfterSale, 'state'>) =>
  isAmong(state, AfterSaleState.RefundRequested, AfterSaleState.ReturnRequested, AfterSaleState.ToSendBack)
export const isReviewed = ({ state }: AfterSale) => isAmong(state, AfterSaleState.InReview, AfterSaleState.GoodsReceived, AfterSaleState.Refunded)
/** Whether the goods have been sent back. */
export const hasParcel = ({ afsType, state }: AfterSale) =>
  afsType === AfsType.Return && isAmong(state, AfterSaleState.GoodsSentBack, AfterSaleState.GoodsReceived, AfterSaleState.Refunded)
/** The goods are sent back, for a refund or for a replacement. */
const isReturn = ({ afsType }: AfterSale) => isAmong(afsType, AfsType.Return, AfsType.Exchange)
export const hasReturnAddress = (record: AfterSale) => isReturn(record) && Boolean(record.storeAddress)

/** How the buyer sends the goods back: with a tracking number to enter, or with a courier; "store" when no courier is available. */
export const wayBack = (record: AfterSale): 'bill' | 'courier' | 'store' | undefined => {
  if (!isReturn(record) || record.state !== AfterSaleState.ToSendBack || record.used === 1) return undefined
  if (record.expressType === ExpressType.Buyer) return 'bill'
  return record.expressCode ? 'courier' : 'store'
}

/** The time until the next step, to the minute; empty when less than two minutes are left. */
export const timeLeft = (deadline: string | undefined, now: number): string =>
  formatMinutes(Math.max(0, (localTime(deadline)?.setSeconds(0) ?? now) - now) / 1000)

export interface StateHeader { icon: string, title: string, lines: string[] }

const confirms = '等待商家审核，超时将自动确认'

/** Texts for the state of an application. `left` is the time until the next automatic step. */
export const stateHeader = ({ state, stateValue = '', storeRemark = '', completeTime = '' }: AfterSale, left: string): StateHeader | undefined => {
  const remaining = left && `${L('还剩')}${left}`
  const header = (icon: string, title: string, ...lines: string[]) => ({ icon: `order_new/${icon}.png`, title, lines: lines.filter(Boolean) })
  switch (state) {
    case AfterSaleState.RefundRequested:
    case AfterSaleState.ReturnRequested: return header('handle', L('等待商家处理'), remaining, L(confirms))
    case AfterSaleState.GoodsSentBack: return header('handle', L('等待商家收货'), remaining, L(confirms))
    case AfterSaleState.InReview: return header('handle', L('等待平台审核退款'), remaining, L(confirms))
    case AfterSaleState.ToSendBack: return header('apply', stateValue, L('请退货并填写物流信息'), remaining, L('等待买家寄回商品，超时将自动撤销售后申请'))
    case AfterSaleState.GoodsReceived: return header('handle', stateValue, remaining && remaining + L('自动同意退款'))
    case AfterSaleState.RefusedByStore:
    case AfterSaleState.Closed: return header('trade_close', stateValue, storeRemark)
    case AfterSaleState.Refunded: return header('success', L('退款成功'), completeTime)
    default: return undefined
  }
}

/** The address for returned goods: region and street. */
export const returnAddress = ({ storeAreaInfo, storeAddress }: AfterSale) => [storeAreaInfo, storeAddress].filter(Boolean).join(' ')

/** The return address with name and phone, as a text to copy. */
export const returnAddressText = (record: AfterSale) =>
  [['收件人', record.storeContactName], ['手机号', record.storeTelphone], ['收件地址', returnAddress(record)]]
    .filter(([, text]) => text)
    .map(([label, text]) => `${L(label!)}:${text}`)
    .join()
