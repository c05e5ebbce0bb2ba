import type { BillAmount, BillDetail, BillOrderRow, BillRow } from '@/api/bill'
import { BillState } from '@/api/codes/bill'
import { OrderState } from '@/api/codes/business'
import { CommissionState } from '@/api/codes/spreader'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Order } from '../records'
import { total, yuan } from '../rules/money'
import { tellStore } from '../rules/notices'
import { refundsOf } from '../rules/orderCosts'
import { currentOrders } from '../rules/orderMoves'
import { storeOf } from '../rules/stores'
import { day, dayText, hour, timeText } from '../time'
import { isAllowed } from './seller'

/** Settlement bill: what the mall owes a store for one week's orders. */
export interface Bill {
  billId: number
  billSn: string
  storeId: number
  state: BillState
  createTime: number
  orderSns: string[]
  log: { state: BillState, time: number }[]
}

declare module '../mall' {
  interface Mall {
    /** The newest first. Read them through `currentBills`, which creates the bills that are due. */
    bills: Bill[]
    /** Time at which the next bills are created. */
    nextBilling: number
  }
}

const stateTexts: Record<BillState, string> = { 1: '待确认', 2: '待审核', 3: '待结算', 4: '结算完成' }

/** Creates a bill for each store with orders that were completed or closed in the seven days before `createTime`. */
const billsAt = (mall: Mall, createTime: number, state: BillState = 1): Bill[] => {
  const until = new Date(createTime).setHours(0, 0, 0, 0)
  const endOf = ({ state, doneAt, endedAt, paidAt }: Order) => (state === OrderState.Completed ? doneAt : state === OrderState.Closed && paidAt ? endedAt ?? paidAt : undefined) ?? 0
  const done = mall.orders.filter((order) => endOf(order) >= until - 7 * day && endOf(order) < until)
  return mall.vendors.flatMap(({ storeId, resources }) => {
    const orderSns = done.filter((order) => order.storeId === storeId).map(({ orderSn }) => orderSn)
    if (!storeId || !resources.includes('bill:') || !orderSns.length) return []
    return [{
      billId: storeId * 100 + mall.bills.filter((bill) => bill.storeId === storeId).length + 1,
      billSn: `JS${dayText(createTime).replaceAll('-', '')}${String(storeId).slice(-4)}`,
      storeId, state, createTime, orderSns,
      log: Array.from({ length: state }, (_, step) => ({ state: step + 1 as BillState, time: createTime + step * 20 * hour })),
    }]
  })
}

/** Creates bills for the last 14 weeks. The log of one bill contains the same state twice, to test that the app can display this. */
export const seed = (mall: Mall) => {
  const now = mall.clock.now()
  mall.bills = []
  mall.nextBilling = now + 6 * day
  for (let week = 0; week < 14; week++) mall.bills.push(...billsAt(mall, now - (week * 7 + 1) * day, ([1, 1, 2, 3, 4] as const)[Math.min(week, 4)]))
  const reviewed = mall.bills.find(({ state }) => state === BillState.InReview)!
  reviewed.log.push({ state: BillState.InReview, time: reviewed.createTime + 22 * hour })
}

/** Returns all bills, after creating those that are due: one per store and week. */
export const currentBills = (mall: Mall): Bill[] => {
  currentOrders(mall)
  for (; mall.nextBilling <= mall.clock.now(); mall.nextBilling += 7 * day) {
    const fresh = billsAt(mall, mall.nextBilling)
    mall.bills.unshift(...fresh)
    for (const { storeId, billSn } of fresh) tellStore(mall, storeId, 'seller_bill_new', `结算单 ${billSn} 已生成，请核对并确认。`, { billSn })
  }
  return mall.bills
}

/** An order's row in the bill. The store gets the total minus refunds and commissions, plus the discounts paid by the mall. */
const orderRow = (mall: Mall, order: Order): BillOrderRow & Record<BillAmount, number> => {
  const { orderSn, sums, doneAt, state } = order
  const refundAmount = state === OrderState.Closed ? sums.total : refundsOf(mall, order)
  const commission = yuan(sums.total * 0.05)
  const amounts = {
    orderAmount: sums.total,
    commission,
    refundAmount,
    refundCommission: sums.total ? yuan(commission * refundAmount / sums.total) : 0,
    platformVoucherAmount: sums.platformVoucher,
    integralCashAmount: sums.integralCash,
    compensationAmount: 0,
    thirdOrderAmount: 0,
    attachCommission: mall.promoterOrders.find((row) => row.orderSn === orderSn && row.state !== CommissionState.Invalid)?.commission ?? 0,
  }
  const { orderAmount, refundCommission, platformVoucherAmount, integralCashAmount, attachCommission } = amounts
  const settleAmount = yuan(Math.abs(orderAmount - commission - refundAmount + refundCommission + platformVoucherAmount + integralCashAmount - attachCommission))
  return { orderSn, finishTime: doneAt && state === OrderState.Completed ? timeText(doneAt) : undefined, ...amounts, settleAmount }
}

const rowsOf = (mall: Mall, { orderSns }: Bill) => orderSns.map((sn) => orderRow(mall, mall.orders.find(({ orderSn }) => orderSn === sn)!))

const billRow = (mall: Mall, bill: Bill): BillRow => ({
  billId: bill.billId,
  billSn: bill.billSn,
  state: bill.state,
  stateValue: stateTexts[bill.state],
  createTime: timeText(bill.createTime),
  settleAmount: total(rowsOf(mall, bill).map(({ settleAmount }) => Number(settleAmount))),
  startTime: dayText(bill.createTime - 7 * day),
  endTime: dayText(bill.createTime - day),
})

const detail = (mall: Mall, bill: Bill): BillDetail => {
  const orderList = rowsOf(mall, bill)
  const sum = (name: BillAmount) => total(orderList.map((row) => row[name]))
  const store = storeOf(mall, bill.storeId)
  return {
    ...billRow(mall, bill),
    orderAmount: sum('orderAmount'), commission: sum('commission'), refundCommission: sum('refundCommission'), refundAmount: sum('refundAmount'),
    platformVoucherAmount: sum('platformVoucherAmount'), integralCashAmount: sum('integralCashAmount'), compensationAmount: 0, thirdOrderAmount: 0,
    attachCommission: sum('attachCommission'), deliveryAmount: 0,
    contactName: `${store.storeName}财务`,
    contactPhone: store.phone,
    logList: bill.log.map(({ state, time }) => ({ state, createTime: timeText(time) })),
    orderList,
  }
}

const ownBills = ({ mall, seller }: Context) => {
  if (!isAllowed(seller, 'bill', 'lists')) refuse('您没有查看结算单的权限')
  return currentBills(mall).filter(({ storeId }) => storeId === seller.storeId)
}
const billOf = (context: Context) => ownBills(context).find(({ billId }) => billId === Number(context.data.billId)) ?? refuse('结算单不存在')

/** Preset periods for filtering bills, in days. */
const periods: Record<string, number> = { 1: 7, 2: 30, 3: 90 }

export const endpoints: Endpoints = {
  'GET v3/system/common/timeList': () => [{ id: 0, name: '全部' }, { id: 1, name: '近一周' }, { id: 2, name: '近一个月' }, { id: 3, name: '近三个月' }],
  'GET v3/system/seller/bill/list': (context) => {
    const { mall, data, now } = context
    const rows = ownBills(context).filter((bill) => {
      const { createTime, startTime, endTime } = billRow(mall, bill)
      return (!data.state || bill.state === Number(data.state))
        && bill.billSn.includes(data.billSn ?? '')
        && (!data.payTime || bill.createTime >= now - (periods[data.payTime] ?? 0) * day)
        && (!data.createTimeStart || createTime >= data.createTimeStart) && (!data.createTimeEnd || createTime <= data.createTimeEnd)
        && (!data.startTime || `${endTime} 23:59:59` >= data.startTime) && (!data.endTime || startTime <= data.endTime)
    })
    return paged(rows, data, (bill) => billRow(mall, bill))
  },
  'GET v3/system/seller/bill/detail': (context) => detail(context.mall, billOf(context)),
  'POST v3/system/seller/bill/confirm': (context) => {
    const bill = billOf(context)
    if (bill.state !== BillState.ToConfirm) refuse('该结算单已确认')
    bill.state = BillState.InReview
    bill.log.push({ state: BillState.InReview, time: context.now })
    return told('确认成功')
  },
}
