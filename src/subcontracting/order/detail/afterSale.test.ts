import { expect, test } from 'vitest'
import type { OrderDetail, OrderProduct } from '@/api/business'
import { afterSaleButtons } from './afterSale'

const toAccept: Partial<OrderDetail> = { shopType: 2, deliverMethod: 3, orderState: 15 }
const supplement: Partial<OrderDetail> = { isSupplementOrder: true, showRefundButton: true }

test.each<[string, Partial<OrderDetail>, Partial<OrderProduct>]>([
  ['', {}, {}],
  ['apply 申请退款', {}, { afsButton: 100 }],
  ['apply 申请售后', {}, { afsButton: 300, afsButtonValue: '申请售后' }],
  ['progress 退款中', {}, { afsButton: 401, afsButtonValue: '退款中' }],
  ['apply 申请退款', toAccept, {}],
  ['progress 退款中', toAccept, { afsButton: 301, afsButtonValue: '退款中' }],
  ['apply 申请退款', supplement, {}],
  ['', supplement, { isGift: 1 }],
  ['progress 退款中', supplement, { afsButton: 301, afsButtonValue: '退款中' }],
])('offers "%s" for a line of %j with %j', (text, order, line) => {
  const { progress, apply } = afterSaleButtons(order as OrderDetail, { isGift: 0, ...line } as OrderProduct)
  expect([progress && `progress ${progress}`, apply && `apply ${apply}`].filter(Boolean).join(', ')).toBe(text)
})
