import { changeNum, checkedCarts, type CartPart } from '@/api/business'
import { ShopType } from '@/api/goods'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import { isTicked } from '@/components/cart/lines'
import { putInCart } from '@/composables/putInCart'
import { useFirstPieces } from '@/composables/useFirstPieces'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { useLiveRoom } from '../room'
import { applyLocalCartAddition } from './cart'
import { getProductList, hasChoice, productIdOf } from './goods'

/** Adds goods to the live cart. Their purchase is recorded as a sale of the live room. `openSpec` lets the buyer choose the specs first. */
export const useLiveAdd = (refreshLiveCart: () => unknown, openSpec: (goods: LiveGoods) => void) => {
  const room = useLiveRoom()
  const store = useStore()

  const isO2o = ({ shopType }: LiveGoods) => (shopType || room.currentShopType) === ShopType.SameCity

  /** Whether the room allows purchases. In a banned room, a message shows the reason. */
  const isOpen = () => {
    if (room.currentLive?.roomStatus !== 'banned') return true
    msg(room.currentLive.statusTitle)
    return false
  }
  const isMember = () => {
    if (!store.hasLogin) room.goLogin()
    return store.hasLogin
  }
  const refuse = (text: string) => {
    msg(text)
    return false
  }

  const sale = () => ({ liveId: room.currentLive?.live_id, isLive: room.currentLive?.live_id })

  /** Adds a product of a same-city store. If the cart holds the product already, its quantity grows. */
  const addO2oCart = async (goods: LiveGoods, product: LiveProduct, quantity: number): Promise<boolean> => {
    const stock = product.productStock
    if (!isOpen()) return false
    if (stock <= 0) return refuse(L('库存不足'))
    if (!isMember()) return false
    const line = room.cart.productCartMap[product.productId]
    const total = () => quantity + (room.cart.productCartMap[product.productId]?.buyNum ?? 0)
    if (total() > stock) return refuse(L('库存不足'))

    const part: CartPart = { cartScene: 'o2o', storeId: goods.storeId || room.currentLive?.liveDetail.storeId }
    const pieces = { productId: product.productId, number: quantity, ...sale(), ...part }
    const done = await putInCart('o2o', pieces, line && (() => changeNum({ cartId: line.cartId!, number: total(), ...part })))
    if (done && line && !isTicked(line)) await checkedCarts({ cartIds: String(line.cartId), checked: 1, ...part }).catch(ifLost)
    if (done) {
      room.cart = applyLocalCartAddition(room.cart, goods, product, quantity)
      msg(L('加入购物车成功'))
    }
    void refreshLiveCart()
    return Boolean(done)
  }

  /** Adds goods of an ordinary store. The server decides whether they are available. */
  const { addOne } = useFirstPieces(async (goods: LiveGoods, number) => {
    const done = await putInCart('normal', { productId: productIdOf(goods), number, ...sale(), cartScene: 'normal' })
    msg(done?.msg)
    void refreshLiveCart()
    return Boolean(done)
  })
  const addCart = (goods: LiveGoods) => {
    if (isOpen() && isMember()) addOne(goods)
  }

  const handleO2oCart = (goods: LiveGoods) => {
    const [product] = getProductList(goods)
    if (!product) msg(L('暂无可用规格'))
    else if (hasChoice(goods)) openSpec(goods)
    else void addO2oCart(goods, product, 1)
  }
  const addToLiveCart = (goods: LiveGoods) => isO2o(goods) ? handleO2oCart(goods) : addCart(goods)
  return { isO2o, addO2oCart, addToLiveCart }
}
