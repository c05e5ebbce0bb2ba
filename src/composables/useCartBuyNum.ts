import { watch } from 'vue'
import { cartList, o2oCart, type CartScene } from '@/api/business'
import type { GoodsRow } from '@/api/goods'
import { events, useEvent } from '@/shell'
import { useStore } from '@/store'
import { ifLost } from '@/utils/ifLost'
import { countPieces, isSameCity } from '@/utils/o2oPurchaseLimit'

/** Number of pieces in a cart, by the goods' id. `full`: the map describes the whole cart, so the number for all other goods is 0. */
interface CartBuyNumChange { scene: CartScene, cartBuyNumMap: Record<string, number>, full?: boolean }

declare module '@/shell/events' {
  interface AppEvents { cartBuyNumChange: CartBuyNumChange }
}

export const sceneOf = (goods: Partial<GoodsRow>): CartScene => isSameCity(goods) ? 'o2o' : 'normal'

/** Updates the number of pieces on the goods cards of all open pages. */
export const tellCartBuyNum = (change: CartBuyNumChange) => events.emit('cartBuyNumChange', change)

export const readCart = (scene: CartScene) => scene === 'o2o' ? o2oCart() : cartList({ cartScene: scene })

/** Reads the cart and updates the quantities on all goods cards. For changes that weren't made on such a card, for example an order. */
export const recountCart = async (scene: CartScene) => {
  const cart = await readCart(scene).catch(ifLost)
  if (cart?.state === 200) tellCartBuyNum({ scene, cartBuyNumMap: countPieces(cart.data), full: true })
}

/** Keeps `cartBuyNum`, the number of pieces in the cart, up to date for the shown goods. A login or logout resets it, because the cart is another one. */
export const useCartBuyNum = (shown: () => GoodsRow[]) => {
  watch(() => useStore().loginSessionVersion, () => shown().forEach((goods) => void (goods.cartBuyNum = 0)))
  useEvent('cartBuyNumChange', ({ scene, cartBuyNumMap, full }) => {
    for (const goods of shown()) {
      const key = String(goods.goodsId)
      if (sceneOf(goods) === scene && (full || key in cartBuyNumMap)) goods.cartBuyNum = Number(cartBuyNumMap[key]) || 0
    }
  })
}
