import { computed } from 'vue'
import type { GoodsRow } from '@/api/goods'
import { useBusy } from '@/composables/useBusy'
import { sceneOf, tellCartBuyNum } from '@/composables/useCartBuyNum'
import { useStore } from '@/store'
import { addLocalCart, L } from '@/utils/base'
import { msg } from '@/utils/common'
import { isSameCity, preventO2oCartAdd, recordO2oCartAdded } from '@/utils/o2oPurchaseLimit'
import { kvrStatEvent } from '@/utils/stat'
import { putInCart } from './putInCart'

const tellStatistics = ({ goodsId, storeId }: GoodsRow) => void kvrStatEvent({ behaviorType: 'cart', goodsId, storeId: storeId ?? '' })

/** Puts pieces of a goods into the member's cart, unless a limit or the server says no. All cards' badges follow. */
const addPieces = async (goods: GoodsRow, number: number, productId = goods.productId || goods.defaultProductId): Promise<boolean> => {
  if (await preventO2oCartAdd(goods, number)) return false
  const answer = await putInCart(sceneOf(goods), { productId, number, ...isSameCity(goods) && { storeId: goods.storeId } })
  if (!answer) return false
  msg(answer.msg)
  recordO2oCartAdded(goods, number)
  goods.cartBuyNum = (Number(goods.cartBuyNum) || 0) + number
  if (goods.goodsId) tellCartBuyNum({ scene: sceneOf(goods), cartBuyNumMap: { [goods.goodsId]: goods.cartBuyNum } })
  tellStatistics(goods)
  return true
}

/** Puts pieces of a goods into the cart, from any card that shows it. */
export const useQuickAdd = () => {
  /** Each goods waits for its own answer alone. */
  const { run } = useBusy()
  const isMember = computed(() => useStore().isMember)

  /** True when the goods can't go into a cart; the buyer has been told then. */
  const isVirtual = ({ isVirtualGoods }: GoodsRow) => {
    const isIt = Number(isVirtualGoods) === 2
    if (isIt) msg(L('虚拟商品不能加入购物车'))
    return isIt
  }

  /** True when the cart has taken them. */
  const addForMember = (goods: GoodsRow, number = 1, productId?: GoodsRow['productId']) =>
    run(() => addPieces(goods, number, productId), goods.goodsId)

  /** Into the cart that the phone keeps; gives it, or nothing when the phone couldn't store it. */
  const addForGuest = (goods: GoodsRow) => {
    try {
      const cart = addLocalCart(goods)
      msg(L('加入购物车成功！'))
      tellStatistics(goods)
      return cart
    } catch {
      msg(L('加入购物车失败，请重试'))
      return undefined
    }
  }
  return { isMember, isVirtual, addForMember, addForGuest }
}
