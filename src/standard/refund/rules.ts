import { AfsType, AfterSaleState, ExpressType, type AfterSale } from '@/api/afterSale'
import { isAmong } from '@/api/codes/code'
import { formatMinutes } from '@/composables/useCountdown'
import { L } from '@/utils/base'
import { toMinute } from '@/utils/common'

export const canCancel = ({ state }: Pick<AfterSale, 'state'>) =>
  isAmong(state, AfterSaleState.RefundRequested, AfterSaleState.ReturnRequested, AfterSaleState.ToSendBack)
/** Whether the page shows the mall's review. A request that the mall has refused is closed, with a remark. */
export const isReviewed = ({ state, platformRemark }: AfterSale) =>
  isAmong(state, AfterSaleState.InReview, AfterSaleState.GoodsReceived, AfterSaleState.Refunded) || Boolean(platformRemark)
/** Whether the buyer has sent the goods back. */
export const hasParcel = ({ afsType, state }: AfterSale) =>
  afsType === AfsType.Return && isAmong(state, AfterSaleState.GoodsSentBack, AfterSaleState.GoodsReceived, AfterSaleState.Refunded)
/** Whether the goods have to be returned, for a refund or a replacement. */
const isReturn = ({ afsType }: AfterSale) => isAmong(afsType, AfsType.Return, AfsType.Exchange)
export const hasReturnAddress = (record: AfterSale) => isReturn(record) && Boolean(record.storeAddress)

/** How the goods are returned now. "bill": the buyer sends them and enters the tracking number. "store": no courier is available, so the buyer contacts the store. */
export const wayBack = (record: AfterSale): 'bill' | 'courier' | 'store' | undefined => {
  if (!isReturn(record) || record.state !== AfterSaleState.ToSendBack || record.used === 1) return undefined
  if (record.expressType === ExpressType.Buyer) return 'bill'
  return record.expressCode ? 'courier' : 'store'
}

/** Time left until `deadline`, in minutes; empty for less than two minutes. */
export const timeLeft = (deadline: string | undefined, now: number): string =>
  formatMinutes(Math.max(0, (toMinute(deadline) ?? now) - now) / 1000)

export interface StateHeader { icon: string, title: string, lines: string[] }

const confirms = '等待商家审核，超时将自动确认'

/** Texts at the top of the refund's page. `left`: time until the server accepts or closes the request by itself. */
export const stateHeader = (record: AfterSale, left: string): StateHeader | undefined => {
  const { state, stateValue = '', storeRemark = '', completeTime = '' } = record
  const remaining = left && `${L('还剩')}${left}`
  const header = (icon: string, title: string, ...lines: string[]) => ({ icon: `order_new/${icon}.png`, title, lines: lines.filter(Boolean) })
  switch (state) {
    case AfterSaleState.RefundRequested:
    case AfterSaleState.ReturnRequested: return header('handle', L('等待商家处理'), remaining, L(confirms))
    case AfterSaleState.GoodsSentBack: return header('handle', L('等待商家收货'), remaining, L(confirms))
    case AfterSaleState.InReview: return header('handle', L('等待平台审核退款'), remaining, L(confirms))
    // If a courier was to collect the goods, only the store can tell the buyer to send them.
    case AfterSaleState.ToSendBack: return header('apply', stateValue, wayBack(record) === 'bill' ? L('请退货并填写物流信息') : '', remaining, L('等待买家寄回商品，超时将自动撤销售后申请'))
    case AfterSaleState.GoodsReceived: return header('handle', stateValue, remaining && remaining + L('自动同意退款'))
    case AfterSaleState.RefusedByStore:
    case AfterSaleState.Closed: return header('trade_close', stateValue, storeRemark)
    case AfterSaleState.Refunded: return header('success', L('退款成功'), completeTime)
    default: return undefined
  }
}

/** The store's address for returned goods, without name and phone number. */
export const returnAddress = ({ storeAreaInfo, storeAddress }: AfterSale) => [storeAreaInfo, storeAddress].filter(Boolean).join(' ')

/** The store's return address with name and phone number, to be copied to the clipboard. */
export const returnAddressText = (record: AfterSale) =>
  [['收件人', record.storeContactName], ['手机号', record.storeTelphone], ['收件地址', returnAddress(record)]]
    .filter(([, text]) => text)
    .map(([label, text]) => `${L(label!)}:${text}`)
    .join()
