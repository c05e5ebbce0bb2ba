import type { AfterSale, AfterSaleState } from '@/api/afterSale'
import { formatMinutes } from '@/composables/useCountdown'
import { L } from '@/utils/base'
import { localTime } from '@/utils/common'

const isAmong = (states: AfterSaleState[], state: AfterSaleState | undefined) => state !== undefined && states.includes(state)

export const canCancel = ({ state }: Pick<AfterSale, 'state'>) => isAmong([100, 101, 201], state)
export const isReviewed = ({ state }: AfterSale) => isAmong([200, 203, 300], state)
/** Whether the goods have been sent back. */
export const hasParcel = ({ afsType, state }: AfterSale) => afsType === 1 && isAmong([102, 203, 300], state)
/** The goods are sent back, for a refund or for a replacement. */
const isReturn = ({ afsType }: AfterSale) => afsType === 1 || afsType === 2
export const hasReturnAddress = (record: AfterSale) => isReturn(record) && Boolean(record.storeAddress)

/** How the buyer sends the goods back: with a tracking number to enter, or with a courier; "store" when no courier is available. */
export const wayBack = (record: AfterSale): 'bill' | 'courier' | 'store' | undefined => {
  if (!isReturn(record) || record.state !== 201 || record.used === 1) return undefined
  if (record.expressType === 1) return 'bill'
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
    case 100:
    case 101: return header('handle', L('等待商家处理'), remaining, L(confirms))
    case 102: return header('handle', L('等待商家收货'), remaining, L(confirms))
    case 200: return header('handle', L('等待平台审核退款'), remaining, L(confirms))
    case 201: return header('apply', stateValue, L('请退货并填写物流信息'), remaining, L('等待买家寄回商品，超时将自动撤销售后申请'))
    case 203: return header('handle', stateValue, remaining && remaining + L('自动同意退款'))
    case 103:
    case 202: return header('trade_close', stateValue, storeRemark)
    case 300: return header('success', L('退款成功'), completeTime)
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
