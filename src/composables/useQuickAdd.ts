import { computed } from 'vue'
import { GoodsKind, type GoodsRow } from '@/api/goods'
import { useBusy } from '@/composables/useBusy'
import { sceneOf, tellCartBuyNum } from '@/composables/useCartBuyNum'
import { useStore } from '@/store'
import { addLocalCart, L } from '@/utils/base'
import { msg } from '@/utils/common'
import { isSameCity, preventO2oCartAdd, recordO2oCartAdded } from '@/utils/o2oPurchaseLimit'
import { kvrStatEvent } from '@/utils/stat'
import { putInCart } from './putInCart'

const tellStatistics = ({ goodsId, storeId }: GoodsRow) => void kvrStatEvent({ behaviorType: 'cart', goodsId, storeId: storeId ?? '' })

/** Adds pieces of a goods to the member's cart, unless a limit or the server refuses them. Then updates the quantity on all cards that show the goods. */
const addPieces = async (goods: GoodsRow, number: number, productId = goods.productId || goods.defaultProductId): Promise<boolean> => {
  if (await preventO2oCartAdd(goods, number)) return false
  const answer = await putInCart(sceneOf(goods), { productId, number, ...isSameCity(goods) && { storeId: goods.storeId } })
  if (!answer) return false
  msg(answer.msg)
  recordO2oCartAdded(goods, number)
  goods.cartBuyNum = (goods.cartBuyNum ?? 0) + number
  if (goods.goodsId) tellCartBuyNum({ scene: sceneOf(goods), cartBuyNumMap: { [goods.goodsId]: goods.cartBuyNum } })
  tellStatistics(goods)
  return true
}

/** Puts pieces of a goods into the cart, from any card that shows it. */
export const useQuickAdd = () => {
  /** Busy state for each goods: blocks a second tap on the same goods only. */
  const { run } = useBusy()
  const isMember = computed(() => useStore().isMember)

  /** Whether the goods are virtual and can't go into a cart. If so, shows a message. */
  const isVirtual = ({ isVirtualGoods }: GoodsRow) => {
    const isIt = isVirtualGoods === GoodsKind.Virtual
    if (isIt) msg(L('虚拟商品不能加入购物车'))
    return isIt
  }

  /** Resolves to true when the pieces are in the cart. */
  const addForMember = (goods: GoodsRow, number = 1, productId?: GoodsRow['productId']) =>
    run(() => addPieces(goods, number, productId), goods.goodsId)

  /** Adds a goods to the guest's cart on the phone. Returns the cart, or undefined when it couldn't be stored. */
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
