import { computed } from 'vue'
import { addToCart } from '@/api/business'
import type { GoodsRow } from '@/api/goods'
import { useBusy } from '@/composables/useBusy'
import { sceneOf, tellCartBuyNum } from '@/composables/useCartBuyNum'
import { useStore } from '@/store'
import { addLocalCart, getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { isSameCity, preventO2oCartAdd, recordO2oCartAdded } from '@/utils/o2oPurchaseLimit'
import { kvrStatEvent } from '@/utils/stat'

const tellStatistics = ({ goodsId, storeId }: GoodsRow) => void kvrStatEvent({ behaviorType: 'cart', goodsId, storeId: storeId ?? '' })

/** Puts pieces of a goods into the member's cart, unless a limit or the server says no. All cards' badges follow. */
export const addPieces = async (goods: GoodsRow, number = 1, productId = goods.productId || goods.defaultProductId): Promise<boolean> => {
  if (await preventO2oCartAdd(goods, number)) return false
  const { state, msg: text } = await addToCart({ productId, number, ...isSameCity(goods) && { storeId: goods.storeId } })
  msg(text, 'none', state === 200 ? undefined : 700)
  if (state !== 200) return false
  recordO2oCartAdded(goods, number)
  goods.cartBuyNum = (Number(goods.cartBuyNum) || 0) + number
  if (goods.goodsId) tellCartBuyNum({ scene: sceneOf(goods), cartBuyNumMap: { [goods.goodsId]: goods.cartBuyNum } })
  tellStatistics(goods)
  return true
}

/** Puts one piece of a goods into the cart, from any card that shows it. */
export const useQuickAdd = () => {
  const { isBusy, run } = useBusy()
  const isMember = computed(() => Boolean(useStore().userInfo.member_access_token))

  /** True when the goods can't go into a cart; the buyer has been told then. */
  const isVirtual = ({ isVirtualGoods }: GoodsRow) => {
    const isIt = Number(isVirtualGoods) === 2
    if (isIt) msg(L('虚拟商品不能加入购物车'))
    return isIt
  }

  const addForMember = (goods: GoodsRow) => run(() => addPieces(goods))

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
  return { isBusy, isMember, isVirtual, addForMember, addForGuest }
}
