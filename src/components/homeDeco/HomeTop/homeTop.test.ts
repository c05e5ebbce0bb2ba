import { expect, test } from 'vitest'
import type { Area } from '@/store/location'
import { formatLocationName, hasAvailableArea } from './locationName'
import { pageOfCode } from './scanned'

test.each<[area: Area, name: string, isUsable: boolean]>([
  [{ way: 'address', subAddress: '3 幢' }, '3 幢', false],
  [{ way: 'address', addressAll: '桂花街', subAddress: '3 幢' }, '桂花街', true],
  [{ way: 'locate', latitude: 30, longitude: 120, regionData: { name: '', desc: '' }, cityName: '杭州' }, '杭州', true],
  [{ way: 'locate', name: '西湖' }, '西湖', false],
  [{ way: 'poi', name: '西湖' }, '西湖', true],
  [{ latitude: 30, longitude: 120, name: '西湖' }, '', true],
  [{}, '', false],
])('shows the area %j as "%s" (complete: %s)', (area, name, isUsable) => {
  expect(formatLocationName(area)).toBe(name)
  expect(hasAvailableArea(area)).toBe(isUsable)
})

test.each([
  ['https://mall.example/standard/product/detail?productId=5&goodsId=2', '/standard/product/detail?productId=5&goodsId=2'],
  ['https://mall.example/standard/product/detail', undefined],
  ['https://mall.example/standard/point/product/detail?productId=5', '/standard/point/product/detail?productId=5'],
  ['https://mall.example/pages/public/register?u=MTU%3D', '/pages/public/register?u=MTU%3D'],
  ['https://mall.example/pages/index/topic?id=3', '/pages/index/topic?id=3'],
  ['https://mall.example/any?source=preview&id=7', '/pages/index/preview?source=preview&id=7'],
  ['https://mall.example/vendor/bill/list?id=7', undefined],
  ['6901234567892', undefined],
])('the page for the scanned code %s is %s', (text, page) => {
  expect(pageOfCode(text)).toBe(page)
})
