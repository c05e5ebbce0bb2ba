import type { Id, Money } from '@/api/goods'
import type { Paged } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'

/** 1 waits for the store, 2 for the platform's review, 3 for its settlement, 4 is settled. */
export type BillState = 1 | 2 | 3 | 4

/** What the mall owes a store for a period. */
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

/** Only what is set is sent. The first two are about when it was made, the last two about what it settles. */
export interface BillFilter {
  /** A preset period. */
  payTime?: Id
  createTimeStart?: string
  createTimeEnd?: string
  startTime?: string
  endTime?: string
}
export const billList = (data: BillFilter & { current: number, state?: number, billSn?: string }) =>
  ask<Paged<BillRow>>({ url: 'v3/system/seller/bill/list', data })

export interface PresetPeriod { id: number, name: string }
/** The first one stands for no period. */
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
  logList?: { state: Id, createTime: string }[]
  orderList?: BillOrderRow[]
}
export const billDetail = (billId: Id) => ask<BillDetail>({ url: 'v3/system/seller/bill/detail', data: { billId } })
export const confirmBill = (billId: Id) => act({ url: 'v3/system/seller/bill/confirm', data: { billId } })

/** The mall's switches as sellers may read them, in the order asked. */
export const sellerSettings = (names: string[]) =>
  askList<{ name: string, value: Id }>({ url: 'v3/system/seller/setting/getSettingList', data: { str: names.join() } })
