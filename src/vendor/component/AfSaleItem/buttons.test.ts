import { expect, test } from 'vitest'
import type { SellerAfterSale } from '@/api/sellerOrder'
import { afSaleButtons } from './buttons'

test.each<[string, Partial<SellerAfterSale>, string]>([
  ['a refund', { state: 100, returnType: 1 }, 'openDisagree openAgree'],
  ['a return', { state: 101, returnType: 2 }, 'openDisagree openAddress'],
  ['goods that are back', { state: 102, returnType: 2 }, 'openAgree openDisagree'],
  ['a decided one', { state: 200, returnType: 1 }, ''],
  ['a supplier\'s goods', { state: 100, returnType: 1, goodsSource: 1 }, ''],
])('%s', (_, record, actions) => {
  const steps = (hasParcel: boolean) => afSaleButtons(record as SellerAfterSale, hasParcel).map(({ action }) => action).join(' ')
  expect(steps(false)).toBe(actions)
  expect(steps(true)).toBe(record.goodsSource ? '' : `${actions} lookLogistics`.trim())
})
