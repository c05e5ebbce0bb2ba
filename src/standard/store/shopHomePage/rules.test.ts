import { expect, it } from 'vitest'
import type { NewGoodsRow } from '@/api/goods'
import type { CouponType } from '@/api/promotion'
import { storage } from '@/shell'
import { byDay } from './byDay'
import { worthOf } from './couponText'
import { storeIdOf } from './storeIdOf'

it.each([
  [{ vid: '1001' }, '1001', undefined],
  [{ scene: '123' }, '123', undefined],
  [{ scene: '123,45' }, '123', '45'],
  [{ scene: '123%2C45' }, '123', '45'],
  [{ scene: 'undefined' }, '', undefined],
])('for the query %j, opens the store "%s" and saves the registration store %s', (query, vid, credited) => {
  storage.remove('storeId')
  expect(storeIdOf(query)).toBe(vid)
  expect(storage.get('storeId')).toBe(credited)
})

it('groups new goods by day, in the order of each day\'s first goods', () => {
  const rows = ['2024-05-02 10:00:00', '2024-05-01 09:00:00', '2024-05-02 08:00:00'].map((onlineTime, goodsId) => ({ goodsId, onlineTime }) as NewGoodsRow)
  expect(byDay(rows).map(({ onLineTime, goodsVOList }) => [onLineTime, ...goodsVOList.map(({ goodsId }) => goodsId)]))
    .toEqual([['2024-05-02', 0, 2], ['2024-05-01', 1]])
})

it.each<[CouponType, string, string]>([
  [1, '20.00', '20元'],
  [1, '100', '100元'],
  [2, '8.50', '8.50折'],
  [3, '1.00', '8.8元'],
  [4, '5.00', ''],
])('shows the worth of a coupon of type %i with the value %s as "%s"', (couponType, publishValue, text) => {
  const { value = '', unit = '' } = worthOf({ couponType, publishValue, randomMax: 8.8 })
  expect(value + unit).toBe(text)
})
