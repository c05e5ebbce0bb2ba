import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, nextTick, reactive } from 'vue'
import { addToCart } from '@/api/business'
import { tellCartBuyNum } from '@/composables/useCartBuyNum'
import { installHelpers } from '@/instance'
import { storage } from '@/shell'
import { useStore } from '@/store'
import goodsItemV from './goodsItemV.vue'

vi.mock('@/api/business', () => ({ addToCart: vi.fn(), cartList: async () => ({ state: 200, data: {} }) }))
vi.mock('@/utils/stat', () => ({ kvrStatEvent: vi.fn() }))

const apps: ReturnType<typeof createApp>[] = []
const show = (goods: object, props = {}) => {
  const app = createApp(goodsItemV, { goods_info: reactive({ goodsId: 5, productId: 50, goodsName: '茶', goodsPrice: 9, ...goods }), ...props })
  installHelpers(app)
  apps.push(app)
  const card = app.mount(document.createElement('div')).$el as HTMLElement
  const button = card.querySelector('button')!
  return { tap: () => button.click(), badge: () => button.textContent.trim() }
}

let answer: (given: { state: number, msg: string, data: undefined }) => void
beforeEach(() => void vi.mocked(addToCart).mockReset().mockImplementation(() => new Promise((resolve) => void (answer = resolve))))
afterEach(() => apps.splice(0).forEach((app) => app.unmount()))

test('adds one piece at a time to a member\'s cart, and updates all cards of the same goods', async () => {
  useStore().userInfo = { member_access_token: 'a' }
  const card = show({ cartBuyNum: 1 })
  const twin = show({ goodsId: '5', cartBuyNum: 1 })
  const other = show({ goodsId: 6 })
  card.tap()
  card.tap()
  await vi.waitFor(() => expect(addToCart).toHaveBeenCalledExactlyOnceWith({ productId: 50, number: 1 }))
  answer({ state: 200, msg: '已加入', data: undefined })
  await vi.waitFor(() => expect([card.badge(), twin.badge(), other.badge()]).toEqual(['2', '2', '']))

  card.tap()
  await vi.waitFor(() => expect(addToCart).toHaveBeenCalledTimes(2))
  answer({ state: 255, msg: '库存不足', data: undefined })
  await nextTick()
  expect(card.badge()).toBe('2')
})

test('clears the badges of goods that a complete count of their cart doesn\'t contain', async () => {
  const cards = [show({ cartBuyNum: 1 }), show({ cartBuyNum: 1, shopType: 2 })]
  tellCartBuyNum({ scene: 'normal', cartBuyNumMap: {} })
  await nextTick()
  expect(cards.map(({ badge }) => badge())).toEqual(['1', '1'])
  tellCartBuyNum({ scene: 'normal', cartBuyNumMap: {}, full: true })
  await nextTick()
  expect(cards.map(({ badge }) => badge())).toEqual(['', '1'])
})

test('stores a guest\'s goods on the phone, or asks the guest to log in', () => {
  const onNeedLogin = vi.fn()
  show({}, { need_login_cart: true, onNeedLogin }).tap()
  expect([onNeedLogin.mock.calls.length, storage.get('cart_list')]).toEqual([1, undefined])

  const onAddCart = vi.fn()
  show({}, { onAddCart }).tap()
  expect(onAddCart).toHaveBeenCalledWith(storage.get('cart_list'))

  show({ isVirtualGoods: 2 }, { onAddCart }).tap()
  expect(onAddCart).toHaveBeenCalledOnce()
})
