import { expect, it } from 'vitest'
import type { StoreDetail } from '@/api/seller'
import { formatDeliveryAmount, freeDeliveryTip, hasBothWays, hasFees, takesOrders } from './components/deliveryTerms'
import { goodsPriceOf, linePriceOf } from './components/rowPrice'
import { farText, termsOf, wayTags } from './index/storeFacts'

it.each([[5, '5'], ['5.50', '5.5'], [5.25, '5.25'], ['free', '0'], [undefined, '0']])('writes the amount %s as %s', (amount, text) => {
  expect(formatDeliveryAmount(amount)).toBe(text)
})

it('shows the amount missing for free delivery if all fees are known', () => {
  const fees = { o2oEstimatedDeliveryFee: 5, o2oFreeDeliveryRemainAmount: '12.50', o2oFreeDeliveryThreshold: 59 }
  expect(freeDeliveryTip(fees)).toBe('还差12.5元免配送费')
  expect(freeDeliveryTip({ ...fees, o2oFreeDeliveryRemainAmount: 0 })).toBe('已满59元,免配送费')
  expect(freeDeliveryTip({ ...fees, o2oFreeDeliveryRemainAmount: 0, o2oFreeDeliveryThreshold: 0 })).toBe('')
  expect([hasFees({ ...fees, o2oEstimatedDeliveryFee: 0 }), hasFees({ ...fees, o2oFreeDeliveryThreshold: undefined })]).toEqual([true, false])
})

it.each([
  [{}, true],
  [{ close: false }, true],
  [{ close: true }, false],
  [{ close: true, deliveryTime: '18:00' }, true],
])('a store with %j takes orders: %s', (store, isOpen) => {
  expect(takesOrders(store)).toBe(isOpen)
})

it.each([['2,3', true], ['1,2', true], ['2', false], ['1,3', false], [undefined, false]])('the delivery methods "%s" include both delivery and pickup: %s', (deliveryMethod, both) => {
  expect(hasBothWays({ deliveryMethod })).toBe(both)
})

const goods = { goodsId: 1, goodsName: '', goodsPrice: 49.9, superPrice: 42.9 }
it.each([
  ['a member', goodsPriceOf(goods, false, false), { value: 49.9, isSupper: false, hasBadge: false }],
  ['a super member', goodsPriceOf(goods, true, false), { value: 42.9, isSupper: true, hasBadge: true }],
  ['a super member with the goods in the cart', goodsPriceOf(goods, true, true), { value: 42.9, hasBadge: false }],
  ['a super member during a seckill', goodsPriceOf({ ...goods, activityList: [{ promotionType: 104 }] }, true, false), { value: 49.9, isSupper: false }],
  ['a super member during a full reduction', goodsPriceOf({ ...goods, activityList: [{ promotionType: 201 }] }, true, false), { value: 42.9, isSupper: true }],
  ['a super member without a special price', goodsPriceOf({ ...goods, superPrice: 0 }, true, false), { value: 49.9, isSupper: false }],
  ['a super member with a long price', goodsPriceOf({ ...goods, superPrice: '12345.67' }, true, false), { isSupper: true, hasBadge: false }],
  ['a cart line with the super member price', linePriceOf({ productId: 1, buyNum: 1, productPrice: 9.5, isSupper: 1 }), { value: 9.5, hasBadge: true }],
  ['a cart line with a long super member price', linePriceOf({ productId: 1, buyNum: 1, productPrice: 10, isSupper: 1 }), { isSupper: true, hasBadge: false }],
])('shows the right price for %s', (_, price, expected) => {
  expect(price).toMatchObject(expected)
})

it('shows only the terms of the store\'s own delivery methods', () => {
  const store = { goodsMinDeliveryPrice: 29, basicDeliveryFee: 0, selfAmountLimit: 10 } as StoreDetail
  expect(termsOf({ ...store, deliveryMethod: '2,3' })).toEqual(['起送￥29', '配送约￥0', '起提￥10'])
  expect(termsOf({ ...store, deliveryMethod: '1,2' })).toEqual(['起提￥10'])
  expect(wayTags({ ...store, deliveryMethod: '3,1,2' })).toEqual(['同城配送', '到店'])
  expect([0, 800, 1500].map(farText)).toEqual(['0m', '800.00m', '1.50km'])
})
