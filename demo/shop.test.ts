import { beforeEach, describe, expect, it } from 'vitest'
import { answerOf, refuse, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { createMall } from './createMall'
import { findProduct, priceOf, type Way } from './rules/prices'
import { known } from './seed/known'
import { hour } from './time'

const mall = createMall()
beforeEach(() => mall.reset())

const endpoints: Endpoints = Object.assign({}, ...areas.map((area) => area.endpoints))
const memberOf = (memberId: number) => mall.members.find((member) => member.memberId === memberId)!

type Data = Record<string, string | number>
type Row = Record<string, unknown>
interface Answer<T> { state: number, msg: string, data: T }
interface List<T = Row> { list: T[], pagination: { total: number } }

/** Calls an endpoint as a member, or by default as a guest. */
const ask = async <T = unknown>(call: string, fields: Data = {}, memberId = 0): Promise<Answer<T>> => {
  const visitor = memberOf(memberId)
  const data = Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, String(value)]))
  const context = { mall, data, now: mall.clock.now(), origin: '', visitor, get member() { return visitor ?? refuse('请先登录', 266) } } as Context
  return JSON.parse(String((await answerOf(endpoints[call], context)).body)) as Answer<T>
}

describe('choosing specs', () => {
  const { goodsId, productId } = known.goods.withTwoSpecs
  interface Choice { defaultProduct?: { specValues: string }, specs: { specValueList: { specValueId: number, specValue: string, checkState: number }[] }[] }
  const valuesOf = ({ specs }: Choice) => specs.flatMap((spec) => spec.specValueList)
  const choose = async (...words: string[]) => {
    const all = valuesOf((await ask<Choice>('GET v3/goods/front/goods/details2', { productId })).data)
    const ids = words.map((word) => all.find((value) => value.specValue === word)!.specValueId)
    const { data } = await ask<Choice>('GET v3/goods/front/goods/productInfo', { goodsId, specValueIds: ids.join() })
    return { product: data.defaultProduct?.specValues, states: valuesOf(data).map((value) => value.specValue + value.checkState).join(' ') }
  }

  it.each([
    [['黑色', 'L'], '黑色 L', '白色3 黑色1 军绿2 M2 L1 XL2'],
    // There is no white L.
    [['白色'], undefined, '白色1 黑色2 军绿2 M2 L3 XL2'],
    [['白色', 'L'], undefined, '白色1 黑色2 军绿2 M2 L1 XL2'],
    [[], undefined, '白色2 黑色2 军绿2 M2 L2 XL2'],
  ])('finds for the values %j the product %s', async (words, product, states) => {
    expect(await choose(...words)).toEqual({ product, states })
  })
})

describe('the list of goods', () => {
  interface GoodsRow { goodsId: number, goodsPrice: number, goodsName: string }
  const list = async (data: Data) => (await ask<List<GoodsRow>>('GET v3/goods/front/goods/goodsList', data)).data

  it('contains all goods exactly once across its pages', async () => {
    const { pagination: { total } } = await list({})
    const pages = await Promise.all(Array.from({ length: Math.ceil(total / 10) }, (_, index) => list({ current: index + 1, pageSize: 10 })))
    expect(new Set(pages.flatMap((page) => page.list.map((row) => row.goodsId))).size).toBe(total)
  })

  it('filters by category, price and keyword together, and sorts by price', async () => {
    const { list: rows } = await list({ categoryIds: 10000, lowPrice: 1000, highPrice: 6000, keyword: '手机', sort: 3 })
    const prices = rows.map((row) => row.goodsPrice)
    expect(prices.length).toBeGreaterThan(2)
    expect(prices).toEqual([...prices].sort((a, b) => a - b))
    expect(prices.every((price) => price >= 1000 && price <= 6000)).toBe(true)
    expect(rows[0].goodsName).toContain('<font color="red">手机</font>')
  })

  it('matches any selected value of an attribute, but every selected attribute', async () => {
    interface Screen { attributeList: { attributeValueList: { attributeValue: string, valueId: number }[] }[] }
    const { data: { attributeList } } = await ask<Screen>('GET v3/goods/front/goods/category/screenList', { categoryId: 30000 })
    const id = (text: string) => attributeList.flatMap((row) => row.attributeValueList).find((row) => row.attributeValue === text)!.valueId
    const count = async (...words: string[]) => (await list({ categoryIds: 30000, attributeInfo: words.map(id).join() })).pagination.total
    expect(await count('通勤', '简约')).toBe(await count('通勤') + await count('简约'))
    expect(await count('通勤', '夏季')).toBeLessThan(await count('通勤'))
  })

  it('shows the price of a running activity, not of an upcoming one', async () => {
    const names = ['seckillRunning', 'seckillUpcoming', 'presaleDeposit', 'groupRunning', 'ladderRunning', 'ladderWithoutLevel'] as const
    const { list: rows } = await list({ goodsIds: names.map((name) => known.goods[name].goodsId).join() })
    expect(names.map((name) => rows.find(({ goodsId }) => goodsId === known.goods[name].goodsId)!.goodsPrice)).toEqual([99, 329, 4699, 239, 367, 199])
  })

  it('ranks goods with a matching name first, and sold-out goods last', async () => {
    const names = (await list({ keyword: '手机', pageSize: 50 })).list.map(({ goodsName }) => goodsName.replace(/<.*?>/g, ''))
    expect(names.slice(0, 5).filter((name) => !name.endsWith('手机'))).toEqual([])
    expect(names.at(-1)).toBe('星曜 纪念版手机')
    expect(names).not.toContain('鲸语 Pro 主动降噪耳机')
  })

  it('contains same-city goods only where a store delivers', async () => {
    const far = { shopType: 2, latitude: 31, longitude: 121 }
    expect((await list({ shopType: 2 })).list).not.toEqual([])
    expect((await list(far)).list).toEqual([])
  })
})

describe('the price of a product', () => {
  const price = (name: keyof typeof known.goods, memberId = 1, way?: Way) =>
    priceOf(mall, findProduct(mall, known.goods[name].productId)!.product, memberOf(memberId), way)

  it('is the activity price only while the activity runs', () => {
    expect(price('seckillRunning')).toBe(99)
    expect(price('seckillUpcoming')).toBe(329)
    const announced = mall.activities.find((row) => row.goodsId === known.goods.seckillUpcoming.goodsId)!
    const { startTime, endTime } = announced
    Object.defineProperties(announced, { startTime: { value: startTime }, endTime: { value: endTime } })
    mall.clock.advance(startTime - mall.clock.now())
    expect(price('seckillUpcoming')).toBe(199)
    mall.clock.advance(endTime - startTime)
    expect(price('seckillUpcoming')).toBe(329)
  })

  it('is still the activity price on the next day if the activity continues', () => {
    mall.clock.advance(30 * hour)
    expect(price('seckillRunning')).toBe(99)
  })

  it('differs for super members, group buyers and deposits', () => {
    expect([price('withSuperPrice'), price('withSuperPrice', 3)]).toEqual([259, 219])
    expect((['alone', 'lead', 'join'] as const).map((way) => price('groupRunning', 1, way))).toEqual([299, 219, 239])
    expect([price('presaleDeposit'), price('presaleFull'), price('ladderRunning')]).toEqual([100, 358, 50])
  })
})

describe('receiving a coupon', () => {
  const receive = (couponId: number, memberId = 1) => ask('GET v3/promotion/front/coupon/receiveCoupon', { couponId }, memberId)
  const row = async (couponId: number, memberId: number) => {
    const { data } = await ask<List>('GET v3/promotion/front/coupon/storeCouponList', { storeId: known.stores.own, pageSize: 100 }, memberId)
    return data.list.find((coupon) => coupon.couponId === couponId)!
  }

  it('reduces the remaining number, and works once per member', async () => {
    const before = await row(known.coupons.store, 1)
    expect((await receive(known.coupons.store)).state).toBe(200)
    expect(await row(known.coupons.store, 1)).toMatchObject({ isReceive: 2, remainNum: Number(before.remainNum) - 1, receivedNum: 1 })
    expect(await row(known.coupons.store, 2)).toMatchObject({ isReceive: 1, remainNum: Number(before.remainNum) - 1, receivedNum: 0 })
    expect((await receive(known.coupons.store)).state).toBe(255)
    const { data } = await ask<List>('GET v3/promotion/front/coupon/list', { useState: 1 }, 1)
    expect(data.list[0].couponId).toBe(known.coupons.store)
  })

  it('is refused to guests, and when no coupons are left', async () => {
    expect((await receive(known.coupons.store, 0)).state).toBe(266)
    expect((await receive(known.coupons.storeGone)).msg).toBe('优惠券已被领完')
  })
})

describe('the address book', () => {
  const address = { memberName: '林晓', telMobile: '13800000001', addressAll: '萧山机场', detailAddress: 'T3 到达', latitude: 30.23, longitude: 120.43 }
  const add = (more: Data) => ask('POST v3/member/front/memberAddress/add', { ...address, ...more }, 1)
  const list = async () => (await ask<List>('GET v3/member/front/memberAddress/list', { storeId: known.stores.nearby }, 1)).data.list

  it('asks for confirmation before it saves an address outside the store\'s delivery range', async () => {
    const { length } = await list()
    expect((await add({ storeId: known.stores.nearby })).state).toBe(267)
    expect(await list()).toHaveLength(length)
    expect((await add({ storeId: known.stores.nearby, confirm: 'true' })).state).toBe(200)
    expect((await list())[0]).toMatchObject({ addressAll: '萧山机场', deliver: false })
  })

  it('has only one default address', async () => {
    await add({ isDefault: 1 })
    expect((await list()).filter((row) => row.isDefault)).toMatchObject([{ addressAll: '萧山机场' }])
  })
})

describe('the delivery ranges', () => {
  it.each([
    ['in the drawn range', 30.27, 120.16, true],
    ['in a whole district', 30.184, 120.264, true],
    ['outside both', 30.234, 119.725, false],
    ['in a city that is not open', 30.03, 120.58, false],
  ])('are checked for a place %s', async (_, latitude, longitude, matched) => {
    expect((await ask('GET v3/business/front/operation/capacityCity/match', { latitude, longitude })).data).toEqual({ matched })
  })
})
