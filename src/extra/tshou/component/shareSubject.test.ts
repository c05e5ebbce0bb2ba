import { expect, test } from 'vitest'
import { ActivityState } from '@/api/promotion'
import config from '@/config'
import { posterOf, withKey } from './shareSubject'

const link = 'https://mall.example/standard/product/detail?productId=5'
test.each([
  [link, 8, `${link}&u=OA==`],
  [`${link}&u=Nw==`, 8, `${link}&u=Nw==`],
  ['https://mall.example/shop', 15, 'https://mall.example/shop?u=MTU='],
  [link, undefined, link],
  [undefined, 8, undefined],
])('the link %s shared by member %s becomes %s', (shareLink, memberId, shared) => {
  expect(withKey(shareLink, memberId)).toBe(shared)
})

test('builds a poster from a row of goods, or from the selected product', () => {
  const row = { goodsId: 2, productId: 5, goodsName: '盖碗', goodsImage: '', productImage: 'https://a.example/cup.png', productPrice: 68.5 }
  expect(posterOf(row, 8)).toMatchObject({
    price: '¥68.50', marketPrice: '', image: 'https://a.example/cup.png', url: `${config.apiUrl}standard/product/detail?productId=5&goodsId=2&u=OA==`,
  })
  const defaultProduct = { productId: 7, productPrice: 60, marketPrice: 80, goodsPics: ['https://a.example/blue.png', 'https://a.example/red.png'] }
  expect(posterOf({ ...row, defaultProduct }, 8)).toMatchObject({ price: '¥60.00', marketPrice: '¥80.00', image: 'https://a.example/blue.png', url: expect.stringContaining('productId=7&') })
})

test('names the price of a running activity on the poster', () => {
  const secKillInfo = { startTime: '', endTime: '', seckillPrice: 39 }
  const product = { productId: 7, productPrice: 60, marketPrice: 80 }
  const priceDuring = (state: ActivityState) => posterOf({ goodsId: 2, defaultProduct: { ...product, activity: { secKillInfo: { ...secKillInfo, state } } } }, 8).price
  expect(priceDuring(ActivityState.Running)).toBe('¥39.00')
  expect(priceDuring(ActivityState.Upcoming)).toBe('¥60.00')
})
