import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cartList, changeNum, checkOrder, DeliverMethod, type CartData } from '@/api/business'
import { ShopType } from '@/api/goods'
import { storeDetail } from '@/api/seller'
import { sameCityChoices } from '@/components/checkout/sameCityChoices'
import { toast, TransportError } from '@/shell'
import { useStore } from '@/store'
import { fakeRoom } from './fakeRoom'
import { useLiveCart } from './useLiveCart'

vi.mock(import('@/api/business'), async (api) => ({ ...await api(), cartList: vi.fn(), changeNum: vi.fn(), checkOrder: vi.fn() }))
vi.mock(import('@/api/seller'), async (api) => ({ ...await api(), storeDetail: vi.fn() }))
const openConfirmation = vi.hoisted(() => vi.fn())
vi.mock('@/composables/useOrderCheck', () => ({ useConfirmation: () => openConfirmation }))
vi.mock(import('@/shell'), async (shell) => ({
  ...await shell(), toast: vi.fn(), useMissingPart: () => ({ report: () => {}, clear: () => {} }), useIsLeft: () => () => false,
}))

const cart = (buyNum: number) => ({
  storeCartGroupList: [{ storeId: 10, promotionCartGroupList: [{ cartList: [{ cartId: 1, goodsId: 2, productId: 3, productPrice: 10, buyNum, isChecked: 1, liveId: 1 }] }] }],
}) as CartData
const good = <T>(data: T) => ({ state: 200, msg: '', data })

let open: ReturnType<typeof fakeRoom>
const enter = async (shopType: ShopType = ShopType.Ordinary) => {
  open = fakeRoom({ shopType })
  const liveCart = open.run(useLiveCart)
  await liveCart.refreshLiveCart()
  vi.mocked(cartList).mockClear()
  return liveCart
}
beforeEach(() => {
  useStore().saveUser({ memberId: 1 })
  vi.mocked(cartList).mockResolvedValue(good(cart(2)))
  openConfirmation.mockClear()
  vi.mocked(toast).mockClear()
})
afterEach(() => open.leave())

test('merges all reads during a running request into one further request', async () => {
  const liveCart = await enter()
  const first = liveCart.refreshLiveCart()
  vi.mocked(cartList).mockResolvedValue(good(cart(5)))
  await Promise.all([first, liveCart.refreshLiveCart(), liveCart.refreshLiveCart()])
  expect(cartList).toHaveBeenCalledTimes(2)
  expect(open.room.cart).toMatchObject({ totalNum: 5, selectedAmount: '50.00', checkoutDisabled: false })
})

test('sends one change for two quick taps on "+"', async () => {
  const liveCart = await enter()
  vi.mocked(changeNum).mockResolvedValue(good(cart(3)))
  const [line] = liveCart.cartItems
  void liveCart.changeBuyNum(line!, 1)
  void liveCart.changeBuyNum(line!, 1)
  await vi.waitFor(() => expect(open.room.cart.totalNum).toBe(3))
  expect(vi.mocked(changeNum).mock.calls).toEqual([[{ cartId: 1, number: 3, cartScene: 'normal' }]])
})

test('reloads the cart after a refusal, because another phone may have emptied it', async () => {
  const liveCart = await enter()
  vi.mocked(changeNum).mockResolvedValue({ state: 255, msg: '购物车中没有该商品', data: {} as CartData })
  vi.mocked(cartList).mockResolvedValue(good({ storeCartGroupList: [] } as unknown as CartData))
  void liveCart.changeBuyNum(liveCart.cartItems[0]!, 1)
  await vi.waitFor(() => expect(open.room.cart.totalNum).toBe(0))
})

const cut = { state: 267, msg: '', data: { state: 6, stateValue: '每人限购1件', limitAdjusted: 'TRUE' } }
test.each([
  ['continues the checkout after the server has reduced quantities once', [cut, good({})], 2, undefined],
  ['shows a message if the server reduces quantities twice', [cut, cut], 3, '每人限购1件'],
])('%s', async (_, answers, reads, told) => {
  const liveCart = await enter()
  for (const answer of answers) vi.mocked(checkOrder).mockResolvedValueOnce(answer as never)
  await liveCart.refreshAndCheck()
  expect(cartList).toHaveBeenCalledTimes(reads)
  if (told) expect(toast).toHaveBeenCalledWith(told, expect.anything())
  else expect(openConfirmation).toHaveBeenCalledWith({ ifcart: 1, liveId: 1, mType: 1, cartScene: 'normal' })
  expect(openConfirmation).toHaveBeenCalledTimes(told ? 0 : 1)
})

test('shows an error for a checkout without a connection, and allows another attempt', async () => {
  const liveCart = await enter()
  vi.mocked(cartList).mockRejectedValueOnce(new TransportError('request:fail'))
  await liveCart.refreshAndCheck()
  expect(toast).toHaveBeenCalledWith('购物车结算失败，请稍后重试', expect.anything())
  expect(open.room.cart.checkoutDisabled).toBe(false)
})

test('asks for the minimum of a delivery, or of a pickup if the buyer has chosen one', async () => {
  vi.mocked(storeDetail).mockResolvedValue(good({ deliveryMethod: '2,3', goodsMinDeliveryPrice: 29, selfAmountLimit: 10 }) as never)
  const liveCart = await enter(ShopType.SameCity)
  expect(liveCart.deliveryDiff).toBe(9)
  sameCityChoices(10).keep({ method: DeliverMethod.Pickup })
  expect(liveCart.deliveryDiff).toBe(0)
})
