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
  ['ordinary stores: what was put in there', { liveId: '5', storeId: 10, isO2o: false }, [1, 2, 5]],
  ['a same-city store: all that is of it', { liveId: 5, storeId: '10', isO2o: true }, [1, 2, 3, 4]],
])('a live room shows of %s', (_, part, ids) => {
  expect(roomLines(cart, part).cartItems.map(({ cartId }) => cartId)).toEqual(ids)
})

test('an addition moves the summary as the mall will: an unchecked line counts whole again', () => {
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
  'quantities were cut by %o: %s', (data, isIt) => expect(isAdjusted(data)).toBe(isIt))

const store = { goodsMinDeliveryPrice: '30.00', selfAmountLimit: 12 }
test.each([['2,3', false, 19.9], ['1', false, 19.9], ['2', true, 1.9], ['', true, 1.9]])('a store with the delivery methods "%s" has only pickup: %s, %d short of its minimum', (deliveryMethod, isPickup, missing) => {
  expect(hasNoDelivery({ deliveryMethod })).toBe(isPickup)
  expect(deliveryDiffOf([line(1)], store, isPickup)).toBe(missing)
  expect(deliveryDiffOf([], store, isPickup)).toBe(0)
})
