import { expect, test } from 'vitest'
import type { CartLine } from '@/api/business'
import { emptySummary } from '../cartSummary'
import { applyLocalCartAddition, deliveryDiffOf, isAdjusted, hasNoDelivery, roomLines, summaryOf } from './cart'

const line = (cartId: number, own: Partial<CartLine> = {}): CartLine => ({ cartId, goodsId: 100 + cartId, productId: cartId, productPrice: '10.10', buyNum: 1, isChecked: 1, ...own })
const cart = {
  storeCartGroupList: [
    { storeId: 10, promotionCartGroupList: [{ cartList: [line(1, { liveId: 5 }), line(2, { liveId: 0, isLive: '5' })] }, { cartList: [line(3, { liveId: 6, isLive: 5 }), line(4)] }] },
    { storeId: 20, promotionCartGroupList: [{ cartList: [line(5, { liveId: 5 })] }] },
  ],
}

test.each([
  ['only goods added in this room, for ordinary stores', { liveId: '5', storeId: 10, isO2o: false }, [1, 2, 5]],
  ['all goods of the store, for a same-city store', { liveId: 5, storeId: '10', isO2o: true }, [1, 2, 3, 4]],
])('shows in a live room\'s cart %s', (_, part, ids) => {
  expect(roomLines(cart, part).cartItems.map(({ cartId }) => cartId)).toEqual(ids)
})

test('ticks an unticked line again when a piece is added, as the server does', () => {
  const before = summaryOf([line(1, { buyNum: 2, isChecked: 0 }), line(2)], false)
  expect(before).toMatchObject({ totalNum: 3, selectedAmount: '10.10', goodsBuyNumMap: { 101: 2, 102: 1 } })
  const goods = { goodsId: 101, goodsName: '' }
  const after = applyLocalCartAddition(before, goods, { productId: 1, productPrice: 10.1, productStock: 9 }, 1)
  expect(after).toEqual({ ...summaryOf([line(1, { buyNum: 3 }), line(2)], false), productCartMap: after.productCartMap })
  expect(after.productCartMap[1]).toMatchObject({ buyNum: 3, isChecked: 1 })
  expect(applyLocalCartAddition(emptySummary(), goods, { productId: 9, productPrice: 5, productStock: 9 }, 2))
    .toMatchObject({ totalNum: 2, selectedAmount: '10.00', goodsBuyNumMap: { 101: 2 }, productCartMap: {} })
})

test.each([[{ limitAdjusted: true }, true], [{ adjustmentList: [{ effectiveNum: 1 }] }, true], [{ limitAdjusted: false, adjustmentList: [] }, false], [undefined, false]])(
  'the response %o has reduced quantities: %s', (data, isIt) => expect(isAdjusted(data)).toBe(isIt))

const store = { goodsMinDeliveryPrice: '30.00', selfAmountLimit: 12 }
test.each([['2,3', false, 19.9], ['1', false, 19.9], ['2', true, 1.9], ['', true, 1.9]])('a store with the delivery methods "%s" offers only pickup: %s; the cart is %d yuan short of its minimum', (deliveryMethod, isPickup, missing) => {
  expect(hasNoDelivery({ deliveryMethod })).toBe(isPickup)
  expect(deliveryDiffOf([line(1)], store, isPickup)).toBe(missing)
  expect(deliveryDiffOf([], store, isPickup)).toBe(0)
})
