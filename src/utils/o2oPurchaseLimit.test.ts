import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { o2oCart } from '@/api/business'
import { ShopType } from '@/api/codes/goods'
import { goodsLimits, goodsList, type GoodsRow } from '@/api/goods'
import { TransportError } from '@/shell'
import { useStore } from '@/store'
import { effectiveLimit, hydrateO2oPurchaseLimitInfo, invalidateO2oCartQuantityCache, preventO2oCartAdd, recordO2oCartAdded } from './o2oPurchaseLimit'

vi.mock('@/api/business', () => ({ o2oCart: vi.fn() }))
vi.mock('@/api/goods', () => ({ goodsLimits: vi.fn(), goodsList: vi.fn() }))

const good = <T>(data: T) => ({ state: 200, msg: '', data })
const cartOf = (...lines: { goodsId: number, productId: number, buyNum: number }[]) =>
  good({ invalidList: [], storeCartGroupList: [{ storeId: 1, promotionCartGroupList: lines.map((line) => ({ cartList: [line] })) }] })

let session = 0
beforeEach(() => {
  vi.useFakeTimers()
  useStore().loginSessionVersion = ++session
  vi.mocked(o2oCart).mockReset().mockResolvedValue(cartOf({ goodsId: 7, productId: 70, buyNum: 1 }, { goodsId: 7, productId: 71, buyNum: 1 }))
  vi.mocked(goodsLimits).mockReset().mockResolvedValue(good({ singleOrderLimitNum: 3 }))
  vi.mocked(goodsList).mockReset()
})
afterEach(() => void vi.useRealTimers())

test.each([
  [{}, Infinity],
  [{ singleOrderLimitNum: 0, memberLimitNum: 0 }, Infinity],
  [{ singleOrderLimitNum: -1, memberLimitNum: -1 }, Infinity],
  [{ singleOrderLimitNum: 3, memberLimitNum: 5 }, 3],
  [{ memberLimitNum: 5, memberLimitUsedNum: 5 }, 0],
  [{ memberLimitNum: 5, memberLimitUsedNum: 9 }, 0],
  [{ memberLimitNum: 5, memberLimitUsedNum: 4, memberLimitRemainNum: 2 }, 2],
  [{ memberLimitNum: 5, memberLimitUsedNum: 4, memberLimitRemainNum: undefined }, 1],
  [{ memberLimitNum: 5, memberLimitRemainNum: 2, singleOrderLimitNum: 1 }, 1],
])('the purchase limit with %j is %d', (goods, limit) => {
  expect(effectiveLimit(goods)).toBe(limit)
})

test('counts all specs in the cart, and requests the cart at most once a second', async () => {
  const goods = { goodsId: 7, shopType: ShopType.SameCity, singleOrderLimitNum: 3 }
  expect(await preventO2oCartAdd(goods, 2)).toBe(true)
  vi.advanceTimersByTime(300)
  expect(await preventO2oCartAdd(goods)).toBe(false)
  recordO2oCartAdded(goods)
  vi.advanceTimersByTime(999)
  expect(await preventO2oCartAdd(goods)).toBe(true)
  expect(o2oCart).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1)
  expect(await preventO2oCartAdd(goods)).toBe(false)
  invalidateO2oCartQuantityCache()
  await preventO2oCartAdd(goods)
  expect(o2oCart).toHaveBeenCalledTimes(3)
})

test('requests no purchase limit for ordinary goods, and no cart for goods without a limit', async () => {
  expect(await preventO2oCartAdd({ goodsId: 7, productId: 70, shopType: 1 }, 99)).toBe(false)
  expect(await preventO2oCartAdd({ goodsId: 7, productId: 70, shopType: 2, singleOrderLimitNum: 0 }, 99)).toBe(false)
  expect(goodsLimits).not.toHaveBeenCalled()
  expect(o2oCart).not.toHaveBeenCalled()
})

test('requests a missing limit once per member, and again after a lost response', async () => {
  const goods = { goodsId: 7, productId: 70, shopType: ShopType.SameCity }
  vi.mocked(goodsLimits).mockRejectedValueOnce(new TransportError('request:fail'))
  expect(await preventO2oCartAdd(goods, 9)).toBe(false)
  expect(await Promise.all([preventO2oCartAdd(goods, 9), preventO2oCartAdd(goods, 9)])).toEqual([true, true])
  await preventO2oCartAdd(goods)
  expect(goodsLimits).toHaveBeenCalledTimes(2)
  expect(o2oCart).toHaveBeenCalledTimes(1)

  useStore().loginSessionVersion = ++session
  await preventO2oCartAdd(goods)
  expect(goodsLimits).toHaveBeenCalledTimes(3)
  expect(o2oCart).toHaveBeenCalledTimes(2)
})

test.each([{}, { memberLimitNum: 2, memberLimitRemainNum: 0 }])('allows goods again once the order that used up their limit is cancelled (%j)', async (known) => {
  const goods = { goodsId: 8, productId: 80, shopType: ShopType.SameCity, ...known }
  vi.mocked(goodsLimits).mockResolvedValue(good({ memberLimitNum: 2, memberLimitRemainNum: 0 }))
  expect(await preventO2oCartAdd(goods)).toBe(true)
  vi.mocked(goodsLimits).mockResolvedValue(good({ memberLimitNum: 2, memberLimitRemainNum: 2 }))
  expect(await preventO2oCartAdd(goods, 3)).toBe(true)
  expect(await preventO2oCartAdd(goods)).toBe(false)
})

test('adds the purchase limits to a list with one request', async () => {
  const row = (goodsId: number | string, more = {}) => ({ goodsId, goodsName: '', shopType: 2, ...more }) as GoodsRow
  const list = [row(1), row('1'), row(2), row(3, { singleOrderLimitNum: 0 }), row(4, { shopType: 1 })]
  vi.mocked(goodsList).mockResolvedValue(good({ list: [row('1', { singleOrderLimitNum: 2, purchaseLimitLabel: '每单限购2件' })], pagination: { current: 1, pageSize: 2, total: 1 } }))
  await hydrateO2oPurchaseLimitInfo(list)
  expect(goodsList).toHaveBeenCalledExactlyOnceWith({ current: 1, pageSize: 2, goodsIds: '1,2', shopType: 2 })
  expect(list.map(({ singleOrderLimitNum }) => singleOrderLimitNum)).toEqual([2, 2, undefined, 0, undefined])

  vi.mocked(goodsList).mockRejectedValue(new TransportError('request:fail'))
  expect(await hydrateO2oPurchaseLimitInfo([row(9)])).toEqual([row(9)])
})
