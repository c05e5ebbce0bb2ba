import { expect, it } from 'vitest'
import type { PickupOrderDetail } from '@/api/pickup'
import { firstNumbers, orderFacts } from './facts'

const labels = (order: Partial<PickupOrderDetail>) => orderFacts({ orderSn: '1', orderProductList: [], orderState: 20, ...order }).map(([label]) => label)

it.each<[Partial<PickupOrderDetail>, boolean, boolean]>([
  [{ orderState: 20 }, false, false],
  [{ orderState: 30 }, true, false],
  [{ orderState: 40 }, true, true],
  [{ orderState: 40, isVirtualGoods: 2 }, false, true],
])('%o shows the time of preparation: %s, and of pickup: %s', (order, isReady, isFetched) => {
  expect(labels(order).includes('备货时间')).toBe(isReady)
  expect(labels(order).includes('核销时间')).toBe(isFetched)
})

it('has other labels for visits to a store', () => {
  expect(labels({ shopType: 2 }).slice(0, 4)).toEqual(['店铺名称', '使用人姓名', '手机号', '预约时间'])
  expect(labels({}).slice(0, 4)).toEqual(['自提点', '提货人', '提货手机号', '提货时间'])
})

it('suggests no quantity for goods that are used up or refunded', () => {
  const row = { productImage: '', goodsName: '', productNum: 3 }
  expect(firstNumbers([{ ...row, remainNum: 2 }, { ...row, remainNum: 0 }, { ...row, remainNum: 2, afsStateValue: '退款成功' }])).toEqual([1, 0, 0])
})
