import { expect, test } from 'vitest'
import type { AfsButton } from '@/api/business'
import type { SellerOrder } from '@/api/sellerOrder'
import { orderButtons } from './buttons'

const paid: Partial<SellerOrder> = { orderState: 20, orderType: 1, deliverMethod: 1, shopType: 1, isVirtualGoods: 1, lockState: 0, isShowCancelButton: true, riderState: 0, isSelfDelivery: 0 }
const nearby: Partial<SellerOrder> = { ...paid, deliverMethod: 3, shopType: 2 }
const goods = (...buttons: (AfsButton | undefined)[]) => ({ orderProductList: buttons.map((afsButton) => ({ productImage: '', goodsName: '', afsButton })) })

test.each<[string, Partial<SellerOrder>, string]>([
  ['to pay', { ...paid, orderState: 10 }, '取消订单 修改价格'],
  ['a group buying to pay', { ...paid, orderState: 10, orderType: 102 }, '取消订单'],
  ['to ship', { ...paid }, '取消订单 发货'],
  ['locked by an after-sale', { ...paid, lockState: 1, isShowCancelButton: false }, ''],
  ['sent by a supplier', { ...paid, isShowDeliverButton: false }, '取消订单'],
  ['virtual, to be sent', { ...paid, isVirtualGoods: 2 }, '取消订单 发货'],
  ['partly shipped', { ...paid, orderState: 31 }, '查看物流 发货'],
  ['on its way', { ...paid, orderState: 30 }, '查看物流'],
  ['fetched, being prepared', { ...paid, deliverMethod: 2, stockState: 1, pickup: true }, '取消订单 备货完成'],
  ['fetched, locked by an after-sale', { ...paid, deliverMethod: 2, stockState: 1, pickup: true, lockState: 1, isShowCancelButton: false }, ''],
  ['fetched without a step of preparing', { ...paid, deliverMethod: 2, stockState: 1 }, '取消订单'],
  ['nearby, being prepared', { ...nearby, stockState: 1 }, '取消订单 备货完成 呼叫骑手'],
  ['nearby, ready', { ...nearby, stockState: 2 }, '取消订单 呼叫骑手 商家自送'],
  ['nearby, being prepared, and locked by an after-sale', { ...nearby, stockState: 1, lockState: 1, isShowCancelButton: false }, ''],
  ['nearby, ready, and locked by an after-sale', { ...nearby, stockState: 2, lockState: 1, isShowCancelButton: false }, ''],
  ['nearby, with a refund of one of its goods', { ...nearby, stockState: 1, lockState: 1, isShowCancelButton: false, ...goods(402, undefined) }, '备货完成 呼叫骑手'],
  ['nearby, with a refund of all goods', { ...nearby, stockState: 1, lockState: 1, isShowCancelButton: false, ...goods(301, 401) }, ''],
  ['nearby, with a rider on his way', { ...nearby, stockState: 2, riderState: 20 }, ''],
  ['nearby, with a rider state that the app doesn\'t know', { ...nearby, stockState: 2, riderState: 60 as never }, '取消订单'],
  ['cancelled', { ...paid, orderState: 0 }, ''],
])('an order %s', (_, order, texts) => {
  expect(orderButtons(order as SellerOrder, true).map(({ text }) => text).join(' ')).toBe(texts)
})

test('offers tracking only with parcels, and never highlights cancelling', () => {
  const marks = (orderState: number, hasParcels: boolean) =>
    orderButtons({ ...paid, orderState } as SellerOrder, hasParcels).map(({ action, isPrimary }) => `${action}${isPrimary ? '!' : ''}`)
  expect(marks(31, true)).toEqual(['lookLogistics', 'delivery!'])
  expect(marks(40, true)).toEqual(['lookLogistics!'])
  expect(marks(40, false)).toEqual([])
  expect(marks(20, true)[0]).toBe('agreeReturn')
})
