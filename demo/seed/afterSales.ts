import { AfterSaleState } from '@/api/codes/afterSale'
import type { Mall } from '../mall'
import type { AfterSale } from '../records'
import { move, sendBack } from '../rules/afterSaleMoves'
import { day, dayText, hour, minute } from '../time'
import { backThen } from './moving'
import { orderNames, orderSn, seededSn } from './orders'

export interface SeededAfterSale {
  orderSn: string
  type: AfterSale['type']
  /** States that the refund or return has had, the first one first. The state has changed once a day until yesterday. */
  states: AfterSaleState[]
  more?: (now: number) => Partial<AfterSale>
}

/** Order number of an older order that no other test uses. */
const old = (index: number) => seededSn(1, orderNames.length + index)
const row = (sn: string, type: AfterSale['type'], states: AfterSaleState[], more?: SeededAfterSale['more']): SeededAfterSale => ({ orderSn: sn, type, states, more })

const courier = (code?: string) => (now: number) => {
  const date = dayText(now + day)
  return { courier: { code, from: `${date} 10:00:00`, until: `${date} 12:00:00`, addressId: 1 } }
}

const seeded = {
  refundToHandle: row(orderSn('inRefund'), 3, [100]),
  exchange: row(orderSn('inExchange'), 2, [101, 201]),
  returnToHandle: row(old(0), 1, [101]),
  /** The buyer still has to send the goods and enter the tracking number. */
  toSendBack: row(old(1), 1, [101, 201]),
  toBeFetched: row(old(2), 1, [101, 201], courier('6083')),
  /** No courier is available. */
  toBeFetchedByNobody: row(old(3), 1, [101, 201], courier()),
  sentForByStore: row(old(4), 1, [101, 201], () => ({ isSentFor: true })),
  onItsWay: row(old(5), 1, [101, 201, 102]),
  received: row(old(6), 1, [101, 201, 102, 203]),
  refundInReview: row(old(7), 3, [100, 200]),
  /** The buyer can apply again. */
  refused: row(old(8), 3, [100, 103], () => ({ storeRemark: '商品已使用，不符合退款条件' })),
  closed: row(old(9), 1, [101, 202], () => ({ storeRemark: '买家撤销申请' })),
  returned: row(old(10), 1, [101, 201, 102, 203, 300], () => ({ platformRemark: '凭证齐全，同意退款' })),
  /** The deadline is in 90 seconds. */
  almostDue: row(old(11), 3, [100], (now) => ({ deadline: now + 1.5 * minute, waits: true })),
  overdue: row(old(12), 1, [101], (now) => ({ deadline: now - hour, waits: true })),
} satisfies Record<string, SeededAfterSale>

type AfterSaleName = keyof typeof seeded
export const afterSaleNames = Object.keys(seeded) as AfterSaleName[]
export const afsSn = (name: AfterSaleName) => `520240000${String(afterSaleNames.indexOf(name) + 1).padStart(5, '0')}`

/** Creates a refund or return request and moves it through its states. */
const apply = (mall: Mall, sn: string, { orderSn: ofOrder, type, states, more }: SeededAfterSale) => {
  const now = mall.clock.now()
  const { memberId, lines: [line], orderSn } = mall.orders.find((order) => order.orderSn === ofOrder)!
  const { motif } = mall.goods.find(({ goodsId }) => goodsId === line.goodsId)!
  const afterSale: AfterSale = {
    afsSn: sn, orderSn, orderProductId: line.orderProductId, memberId, type, state: states[0], num: line.num, amount: type === 2 ? 0 : line.paid,
    reason: type === 3 ? '协商一致退款' : '收到商品破损', description: type === 3 ? '' : '外包装完好，打开后发现边角有裂痕。',
    images: type === 3 ? [] : [1, 2].map((number) => `/images/damage/${motif}-${number}.png`), log: [],
  }
  mall.afterSales.unshift(afterSale)
  for (const [index, state] of states.entries()) {
    const at = now - (states.length - index) * day
    const then = backThen(mall, at)
    if (state === 102) sendBack(then, afterSale)
    else move(then, afterSale, state)
  }
  Object.assign(afterSale, more?.(now))
}

export const placeAfterSales = (mall: Mall, rows: [afsSn: string, row: SeededAfterSale][] = afterSaleNames.map((name) => [afsSn(name), seeded[name]])) => {
  const balances = mall.members.map((member) => member.balance)
  for (const [sn, afterSale] of rows) apply(mall, sn, afterSale)
  // Restores the members' balances, which the seeded refunds have changed.
  mall.members.forEach((member, index) => void (member.balance = balances[index]))
}
