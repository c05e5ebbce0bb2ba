import { expect, it } from 'vitest'
import { GoodsKind, PromotionType } from '@/api/goods'
import { SpellState } from '@/api/promotion'
import { buyNowBody, confirmQuery, decided, type Purchase } from './order'

const goods = { goodsId: 1, isVirtualGoods: GoodsKind.Physical, storeInf: { storeId: 5, storeName: '' }, verifyInfo: {} }
const plain: Purchase = {
  goods, isSameCity: false, product: { productId: 2, productPrice: 9, productStock: 9 }, productId: 2, activity: {}, number: 3,
  pinButState: undefined, spellTeamId: 0, liveId: 0, isSuper: false,
}
const product = { ...plain.product, promotionId: 8, promotionType: PromotionType.GroupBuying }
const pinInfo = { startTime: '2000-01-01 00:00:00', endTime: '2999-01-01 00:00:00', state: SpellState.Running, spellId: 8, spellPrice: 7 }
const group: Purchase = { ...plain, product, activity: { pinInfo }, spellTeamId: 4 }
const promotion = { promotionId: 8, promotionType: 102 }

const body = { isCart: false, productId: 2, number: 3, source: 1, productPrice: 9 }
const query = { orderType: 1, goodsId: 1, productId: 2, numbers: 3, ifcart: 2, isVG: 1, mType: 1, liveId: 0 }

it.each<[string, Purchase, boolean, object, object]>([
  ['ordinary goods', plain, false, {}, {}],
  ['same-city goods in a live room', { ...plain, isSameCity: true, liveId: 9 }, false, { liveId: 9, cartScene: 'o2o', storeId: 5 }, { storeId: 5, liveId: 9 }],
  ['a visit to a store', { ...plain, isSameCity: true, goods: { ...goods, isVirtualGoods: GoodsKind.Virtual, verifyInfo: { isNeedVerify: 1 } } }, false, {}, { storeId: 5, isVG: 2, mType: 2 }],
  ['group goods bought alone, from the button bar', { ...group, pinButState: 'alone' }, true, { isAloneBuy: true }, { isAloneBuy: true }],
  ['group goods bought alone, from a popup with both buttons', { ...group, pinButState: 'either' }, true, { isAloneBuy: true }, { isAloneBuy: true }],
  ['a new team, from a popup with both buttons', { ...group, pinButState: 'either' }, false, { ...promotion, productPrice: 7 }, { isAloneBuy: false }],
  ['a new team', { ...group, pinButState: 'open' }, false, { ...promotion, productPrice: 7 }, { isAloneBuy: false }],
  ['an existing team', { ...group, pinButState: 'join' }, false, { ...promotion, productPrice: 7, spellTeamId: 4 }, { isAloneBuy: false, spellTeamId: 4 }],
])('builds the order for %s', (_, purchase, isAlone, inBody, inQuery) => {
  const ordered = decided(purchase, isAlone)
  expect(buyNowBody(ordered)).toEqual({ ...body, ...inBody })
  expect(confirmQuery(ordered)).toEqual({ ...query, ...inQuery })
})
