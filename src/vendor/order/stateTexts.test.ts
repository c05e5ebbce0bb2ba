import { expect, test } from 'vitest'
import type { SellerOrder } from '@/api/sellerOrder'
import { stateText } from './stateTexts'

const nearby = { orderState: 20, orderStateValue: '待发货', deliverMethod: 3, shopType: 2, isVirtualGoods: 1 } as const
const onItsWay = { riderState: 20, riderStateValue: '骑手正赶往商家' } as const

test.each<[Partial<SellerOrder>, string]>([
  [{ ...nearby }, '待发货'],
  [{ ...nearby, stockState: 1 }, '备货中'],
  [{ ...nearby, stockState: 1, stockStateValue: '正在打包', ...onItsWay }, '正在打包、骑手正赶往商家'],
  [{ ...nearby, stockState: 2, ...onItsWay }, '骑手正赶往商家'],
  [{ ...nearby, riderState: 60 as never, riderStateValue: '骑手已取消' }, '待发货、骑手已取消'],
  [{ ...nearby, orderState: 40, orderStateValue: '已完成', riderState: 50, riderStateValue: '已送达' }, '已完成、已送达'],
  [{ ...nearby, orderState: 30, orderStateValue: '待自提', deliverMethod: 2 }, '待提货'],
  [{ ...nearby, orderState: 30, orderStateValue: '待使用', deliverMethod: 2, isVirtualGoods: 2 }, '待使用'],
])('%j reads "%s"', (order, text) => {
  expect(stateText(order as SellerOrder)).toBe(text)
})
