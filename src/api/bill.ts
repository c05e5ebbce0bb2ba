import type { Id, Money } from '@/api/goods'
import type { Paged } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'
import type { BillState } from './codes/bill'

export * from './codes/bill'

/** A bill: the amount that the mall owes a store for a period. */
export interface BillRow {
  billId: number
  billSn: string
  state: BillState
  stateValue: string
  createTime: string
  settleAmount: Money
  startTime: string
  endTime: string
}

/** Filters bills by the date of their creation (`payTime`, or `createTimeStart` and `createTimeEnd`) or by the period that they cover (`startTime`, `endTime`). */
export interface BillFilter {
  /** Id of a `PresetPeriod`. */
  payTime?: Id
  createTimeStart?: string
  createTimeEnd?: string
  startTime?: string
  endTime?: string
}
export const billList = (data: BillFilter & { current: number, state?: BillState, billSn?: string }) =>
  ask<Paged<BillRow>>({ url: 'v3/system/seller/bill/list', data })

export interface PresetPeriod { id: number, name: string }
/** Periods to choose from. The first one stands for any time. */
export const timeList = () => askList<PresetPeriod>({ url: 'v3/system/common/timeList' })

export type BillAmount = 'orderAmount' | 'commission' | 'refundCommission' | 'refundAmount' | 'platformVoucherAmount'
  | 'integralCashAmount' | 'compensationAmount' | 'thirdOrderAmount' | 'attachCommission'

export type BillOrderRow = Partial<Record<BillAmount, Money>> & { orderSn: string, finishTime?: string, settleAmount?: Money }

export interface BillDetail extends Partial<Record<BillAmount | 'deliveryAmount', Money>> {
  state: BillState
  settleAmount: Money
  billSn: string
  startTime: string
  endTime: string
  contactName?: string
  contactPhone?: string
  logList?: { state: BillState, createTime: string }[]
  orderList?: BillOrderRow[]
}
export const billDetail = (billId: Id) => ask<BillDetail>({ url: 'v3/system/seller/bill/detail', data: { billId } })
export const confirmBill = (billId: Id) => act({ url: 'v3/system/seller/bill/confirm', data: { billId } })

/** Mall settings that sellers may read, in the order of `names`. */
export const sellerSettings = (names: string[]) =>
  askList<{ name: string, value: Id }>({ url: 'v3/system/seller/setting/getSettingList', data: { str: names.join() } })
