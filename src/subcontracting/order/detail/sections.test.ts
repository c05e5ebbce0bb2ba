import { expect, test } from 'vitest'
import type { ChildOrder, OrderDetail, OrderStep } from '@/api/business'
import { headerCards, o2oStatusCardInfo, orderFacts, pickupMode, storePickupMode } from './sections'

const order = (fields: Partial<OrderDetail>) => ({ shopType: 2, deliverMethod: 3, isVirtualGoods: 1, ...fields }) as OrderDetail

test.each<[string, Partial<OrderDetail>]>([
  ['DetailState', { orderState: 10 }],
  ['O2oStatusCard', { orderState: 15 }],
  ['', { orderState: 20 }],
  ['O2oStatusCard', { orderState: 20, stockState: 2 }],
  ['', { orderState: 20, stockState: 3 as never }],
  ['O2oStatusCard', { orderState: 20, riderState: 10 }],
  ['O2oRiderMap O2oRiderState', { orderState: 20, riderState: 20, stockState: 2 }],
  ['O2oRiderMap O2oRiderState', { orderState: 30, riderState: 40 }],
  ['', { orderState: 30, riderState: 10 }],
  ['O2oRiderState', { orderState: 30, isSelfDelivery: 1 }],
  ['O2oRiderState', { orderState: 40 }],
  ['DetailState', { orderState: 0 }],
  ['O2oStatusCard', { orderState: 20, deliverMethod: 2, stockState: 1 }],
  ['DetailState', { orderState: 30, deliverMethod: 2 }],
  ['DetailState', { orderState: 20, shopType: 1, deliverMethod: 1 }],
  ['DetailState', { orderState: 40, shopType: 1, deliverMethod: 1 }],
])('shows the cards "%s" for an order with %j', (names, fields) => {
  const shown = Object.entries(headerCards(order(fields))).filter(([, isShown]) => isShown)
  expect(shown.map(([name]) => name.slice(4)).join(' ')).toBe(names)
})

test.each<Partial<OrderDetail>>([{ orderState: 15 }, { orderState: 20, stockState: 2 }])('promises no delivery of an order that its buyer fetches: %j', (state) => {
  const notes = ([2, 3] as const).map((deliverMethod) => o2oStatusCardInfo(order({ ...state, deliverMethod })).notes!.join())
  expect(notes.map((note) => note.includes('配送'))).toEqual([false, true])
})

const fetched: Partial<OrderDetail> = { deliverMethod: 2, selfPickupPointInfo: { pointName: '一号点' }, childOrdersVOS: [{ deliverMethod: 2 } as ChildOrder] }

test.each<[string, Partial<OrderDetail>, ReturnType<typeof pickupMode>, ReturnType<typeof storePickupMode>]>([
  ['unpaid', { orderState: 10 }, 'onlyMobile', 'normal'],
  ['being prepared', { orderState: 20, stockState: 1 }, undefined, 'normal'],
  ['ready', { orderState: 30 }, 'normal', undefined],
  ['virtual goods without a code', { orderState: 30, isVirtualGoods: 2, verifyInfo: { isNeedVerify: 0 } }, 'noCode', undefined],
  ['from two stores, one of which ships its goods', { orderState: 30, childOrdersVOS: [{ deliverMethod: 2 }, { deliverMethod: 1 }] as ChildOrder[] }, undefined, undefined],
])('shows the right pickup point for an order: %s', (_, fields, ofOrder, ofStore) => {
  const whole = order({ ...fetched, ...fields })
  expect([pickupMode(whole), storePickupMode(whole)]).toEqual([ofOrder, ofStore])
})

test('shows the remarks of a supplement order, but no payment time', () => {
  const facts = orderFacts(order({
    orderSn: '1', isSupplementOrder: true, orderRemark: '轻放', storeRemark: '补发', createTime: '2024-01-01 08:00:00', showPayTime: false,
    orderLogs: [{ orderStateLog: 20, logTime: '09:00' }, { orderStateLog: 30, logTime: '10:00' }, { orderStateLog: 7 as OrderStep, logTime: '11:00' }],
  }))
  expect(facts).toEqual([
    ['发票', '--'], ['订单编号', '1'], ['补单备注', '--'], ['订单备注', '补发'], ['创建时间', '2024-01-01 08:00:00'], ['取消时间', '11:00'], ['备货时间', '10:00'],
  ])
})
