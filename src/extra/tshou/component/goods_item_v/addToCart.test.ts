import { beforeEach, expect, test, vi } from 'vitest'
import { ShopType } from '@/api/goods'
import { storage } from '@/shell'
import { useStore } from '@/store'
import type { GuestCart } from '@/utils/base'
import { addToCart } from './addToCart'

vi.mock('@/utils/stat', () => ({ kvrStatEvent: vi.fn() }))
beforeEach(() => {
  useStore().userInfo = {}
  storage.remove('cart_list')
})

test('adds same-city goods to a guest\'s ordinary cart, grouped by store', () => {
  const cup = { goodsId: 2, defaultProductId: 5, goodsName: '盖碗', goodsImage: 'cup.png', goodsPic: 'small.png', goodsPrice: 0, productPrice: 68, storeId: 1, shopType: ShopType.SameCity }
  addToCart(cup)
  addToCart(cup)
  addToCart({ ...cup, storeId: 2 })
  const { storeCartGroupList } = storage.get<GuestCart>('cart_list')!
  const lines = storeCartGroupList.map(({ storeId, promotionCartGroupList: [group] }) => ({ storeId, lines: group!.cartList }))
  expect(lines).toMatchObject([
    { storeId: 1, lines: [{ productId: 5, buyNum: 2, productImage: 'small.png', productPrice: 68 }] },
    { storeId: 2, lines: [{ buyNum: 1 }] },
  ])
})
