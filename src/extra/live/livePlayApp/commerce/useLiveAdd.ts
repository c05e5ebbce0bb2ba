import { addToCart, changeNum, checkedCarts, type CartPart } from '@/api/business'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import { useBusy } from '@/composables/useBusy'
import { TransportError } from '@/shell'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { useLiveRoom } from '../room'
import { applyLocalCartAddition } from './cart'
import { getProductList, hasChoice, productIdOf } from './goods'

/** Puts goods into the live cart: sales that count for the room. `openSpec` lets the buyer choose first. */
export const useLiveAdd = (refreshLiveCart: () => Promise<void>, openSpec: (goods: LiveGoods) => void) => {
  const room = useLiveRoom()
  const store = useStore()
  const { run } = useBusy()

  const isO2o = ({ shopType }: LiveGoods) => Number(shopType || room.currentShopType) === 2

  /** Whether nothing speaks against a purchase in this room; else the viewer has been told what. */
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

  /** A product of a same-city store. One that lies in the cart already grows there. */
  const addO2oCart = async (goods: LiveGoods, product: LiveProduct, quantity: number): Promise<boolean> => {
    const stock = Number(product.productStock)
    if (!isOpen()) return false
    if (stock <= 0) return refuse(L('库存不足'))
    if (!isMember()) return false
    const line = room.cart.productCartMap[product.productId]
    const number = quantity + (Number(line?.buyNum) || 0)
    if (number > stock) return refuse(L('库存不足'))

    const part: CartPart = { cartScene: 'o2o', storeId: goods.storeId || room.currentLive?.liveDetail.storeId }
    return await run(async () => {
      const answer = line
        ? await changeNum({ cartId: line.cartId, number, ...part })
        : await addToCart({ productId: product.productId, number: quantity, ...sale(), ...part })
      if (answer.state !== 200) return refuse(answer.msg)
      if (line && Number(line.isChecked) !== 1) await checkedCarts({ cartIds: String(line.cartId), checked: 1, ...part })
      room.cart = applyLocalCartAddition(room.cart, goods, product, quantity)
      msg(L('加入购物车成功'))
      void refreshLiveCart()
      return true
    }) ?? false
  }

  /** A piece of an ordinary goods; the mall says whether it can be. */
  const addCart = async (goods: LiveGoods) => {
    if (!isOpen() || !isMember()) return
    try {
      const { state, msg: text } = await addToCart({ productId: productIdOf(goods), number: 1, ...sale(), cartScene: 'normal' })
      msg(text)
      if (state === 200) void refreshLiveCart()
    } catch (error) {
      if (!(error instanceof TransportError)) throw error
      msg(L('网络异常，请稍后重试'))
    }
  }

  const handleO2oCart = (goods: LiveGoods) => {
    const [product] = getProductList(goods)
    if (!product) msg(L('暂无可用规格'))
    else if (hasChoice(goods)) openSpec(goods)
    else void addO2oCart(goods, product, 1)
  }
  const addToLiveCart = (goods: LiveGoods) => isO2o(goods) ? handleO2oCart(goods) : void addCart(goods)
  return { isO2o, addO2oCart, addToLiveCart }
}
