import { expect, test } from 'vitest'
import type { CartData, CartLine, CartStoreGroup } from '@/api/business'
import { promotionMarks } from '@/components/promotionMarks'
import { readCartTabs } from './cartTabs'
import { withSums } from './keepers'
import { changeLines, mostPieces, tickLines } from './lines'
import { deliverMethodOf, missingAmount, type DeliverMethod } from './sameCity'

const line = (productId: number, fields: Partial<CartLine> = {}): CartLine => ({ productId, buyNum: 1, isChecked: 1, productPrice: '0.10', ...fields })
const cartOf = (...stores: CartLine[][]): CartData => ({
  invalidList: [],
  storeCartGroupList: stores.map((cartList, index) => ({ storeId: index + 1, checkedAll: true, promotionCartGroupList: [{ cartList }] })),
})
const marks = (cart: CartData) => [...cart.storeCartGroupList.map(({ checkedAll }) => checkedAll), cart.checkedAll]

test('ticks a store and the whole cart when all their available lines are ticked', () => {
  const cart = cartOf([line(1), line(2)], [line(3), line(4, { isChecked: 0 })], [line(5), line(6, { isChecked: 0, productState: 3 })])
  const first = tickLines(cart, [line(1), line(2)], false)
  expect(marks(first)).toEqual([false, false, true, false])
  expect(marks(tickLines(first, [line(1), line(2), line(4)], true))).toEqual([true, true, true, true])
  // The other stores keep their ticked lines.
  expect(first.storeCartGroupList[1]).toEqual({ ...cart.storeCartGroupList[1], checkedAll: false })
})

test('removes a store together with its last line', () => {
  const cart = changeLines(cartOf([line(1)], [line(2), line(3)]), [line(1), line(3)], () => undefined)
  expect(cart.storeCartGroupList.map(({ storeId }) => storeId)).toEqual([2])
})

test('adds up a guest\'s ticked lines exactly', () => {
  const cart = cartOf([line(1, { buyNum: 3 }), line(2, { productPrice: 1.15, buyNum: 100 })], [line(3, { isChecked: 0, productPrice: 50 })])
  expect(withSums(cart)).toMatchObject({ totalAmount: '115.30', totalCheck: 2 })
})

test.each<[Partial<CartLine>, boolean, number]>([
  [{ productStock: 5, singleOrderLimitNum: 3, memberLimitNum: 10, memberLimitUsedNum: 9 }, true, 1],
  [{ productStock: 5, memberLimitNum: 4, memberLimitUsedNum: 6, memberLimitRemainNum: undefined }, true, 0],
  [{ productStock: 5, singleOrderLimitNum: 3 }, false, 5],
  [{ productStock: 200_000 }, false, 99_999],
  [{}, false, 99_999],
])('limits a cart line with %j (same-city: %s) to the quantity %d', (fields, isSameCity, most) => {
  expect(mostPieces(line(1, fields), isSameCity)).toBe(most)
})

test.each([
  ['满<100>元减<10>元，最多x2', '[100] [10] [x2]'],
  ['x 折 <', ''],
])('highlights in the promotion text "%s" the figures "%s"', (text, marked) => {
  expect(promotionMarks(text).filter(({ isMarked }) => isMarked).map((part) => `[${part.text}]`).join(' ')).toBe(marked)
})

test.each<[string[], boolean, string, string]>([
  [['1', '1,2', '2', ''], false, '购物车 小时达购物车', 'o2o'],
  [['1', '1,2', '1', '同城'], true, '购物车 同城', 'normal'],
  [['1', '1', '2', ''], false, '购物车', 'normal'],
  [['1', '2', '2', '同城'], true, '同城', 'o2o'],
  [['0', '1,2', '2', ''], false, '购物车', 'normal'],
  [['0', '2', '2', ''], false, '小时达购物车', 'normal'],
  [['0', '2', '2', ''], true, '购物车', 'normal'],
  [['', '', '', ''], false, '购物车', 'normal'],
])('the settings %j (opened above another page: %s) show the tabs "%s" and start with "%s"', (settings, isPushed, titles, start) => {
  const { tabs, scene } = readCartTabs(settings, isPushed)
  expect([tabs.map(({ title }) => title).join(' '), scene]).toEqual([titles, start])
})

const store = (fields: Partial<CartStoreGroup>): CartStoreGroup => ({ storeId: 1, promotionCartGroupList: [], ...fields })

test.each<[string | undefined, DeliverMethod | undefined, DeliverMethod]>([
  ['2,3', undefined, 3], ['2,3', 2, 2], ['2', undefined, 2], ['3', 2, 3], [undefined, 2, 3],
])('a store with the delivery methods %j and the choice %j uses method %d', (deliveryMethod, chosen, method) => {
  expect(deliverMethodOf(store({ deliveryMethod }), chosen)).toBe(method)
})

test.each<[Partial<CartStoreGroup>, DeliverMethod, number]>([
  [{ totalAmount: '12.5', goodsMinDeliveryPrice: 20 }, 3, 7.5],
  [{ totalAmount: 19.9, goodsMinDeliveryPrice: 20 }, 3, 0.1],
  [{ totalAmount: 12.5, goodsMinDeliveryPrice: 20, selfAmountLimit: 0 }, 2, 0],
  [{ totalAmount: 0, selfAmountLimit: 5 }, 2, 5],
  [{ goodsMinDeliveryPrice: 20 }, 3, 0],
])('a store with %j and delivery method %d is %d yuan short of its minimum', (fields, method, missing) => {
  expect(missingAmount(store(fields), method)).toBe(missing)
})
