import { expect, it } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { voucherOf, voucherWords } from './voucher'

it.each([
  [{ orderState: 20, pickupCode: '61' }, 'error', '订单状态错误！'],
  [{ orderState: 30, pickupCode: '61' }, 'code', undefined],
  [{ orderState: 50, pickupCode: '61' }, 'code', undefined],
  [{ orderState: 30 }, 'error', '二维码错误'],
  [{ orderState: 40, isVirtualGoods: 1 }, 'done', '提货已完成！'],
  [{ orderState: 40, isVirtualGoods: 2 }, 'done', '核销已完成！'],
])('shows for %j: %s', (order, kind, text) => {
  expect(voucherOf(order as OrderDetail)).toEqual(text ? { kind, text } : { kind })
})

it('speaks of redeeming a service only for services of same-city stores', () => {
  const label = (isVirtualGoods: number, shopType: number) => voucherWords({ isVirtualGoods, shopType } as OrderDetail).label
  expect([label(2, 2), label(1, 2), label(2, 1)]).toEqual(['核销码', '提货码', '提货码'])
})
