import { expect, test, vi } from 'vitest'
import { addToCart } from '@/api/business'
import type { GoodsRow } from '@/api/goods'
import { storage, toast } from '@/shell'
import { useStore } from '@/store'
import { addCartCommon } from './addCartCommon'

vi.mock('@/api/business', () => ({
  addToCart: vi.fn(async () => ({ state: 255, msg: '库存不足' })),
  o2oCart: async () => ({ state: 200, data: {} }),
}))
vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), toast: vi.fn() }))

const goods: GoodsRow = { goodsId: '5', productId: 50, defaultProductId: 51, goodsName: '茶', productPrice: 9, goodsStock: 3, storeId: 1, shopType: 2 }

test('adds a guest\'s goods to the ordinary cart, and a second piece to the same line', async () => {
  await addCartCommon(goods)
  await addCartCommon({ ...goods, defaultProductId: '51' })
  expect(storage.get('o2o_cart_list')).toBeUndefined()
  expect(storage.get('cart_list')).toMatchObject({
    storeCartGroupList: [{ storeId: 1, promotionCartGroupList: [{ cartList: [{ goodsId: 5, productId: 51, productPrice: 9, productStock: 3, buyNum: 2 }] }] }],
  })
})

test('shows an error if the phone can\'t store a guest\'s cart', async () => {
  vi.spyOn(storage, 'save').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  await addCartCommon(goods)
  expect(toast).toHaveBeenLastCalledWith('加入购物车失败，请重试')
})

test('shows a member the server\'s message', async () => {
  useStore().saveUser({ memberId: 1 })
  await addCartCommon(goods)
  expect(addToCart).toHaveBeenCalledWith({ productId: 51, number: 1 })
  expect(vi.mocked(toast).mock.lastCall?.[0]).toBe('库存不足')
  // The cart page then opens with the same-city cart, which holds these goods.
  expect(useStore().cartScene).toBe('o2o')
})
