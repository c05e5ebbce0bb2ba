import type { GoodsRow } from '@/api/goods'
import { toast } from '@/shell'
import { useStore } from '@/store'
import { addLocalCart, L } from '@/utils/base'
import { putInCart } from './putInCart'
import { sceneOf } from './useCartBuyNum'

/** Puts one piece of goods into the cart, on the pages of videos, articles and authors. The cart of a guest is stored on the phone. */
export const addCartCommon = async (goods: GoodsRow) => {
  const productId = goods.defaultProductId || goods.productId
  if (useStore().hasLogin) {
    const answer = await putInCart(sceneOf(goods), { productId, number: 1 })
    if (answer) toast(answer.msg)
    return
  }
  try {
    addLocalCart({
      goodsId: Number(goods.goodsId),
      productId,
      goodsImage: goods.goodsImage,
      goodsName: goods.goodsName,
      goodsPrice: goods.goodsPrice || goods.productPrice,
      productStock: goods.goodsStock || goods.productStock,
      storeId: goods.storeId,
      storeName: goods.storeName,
    })
    toast(L('加入购物车成功！'), { duration: 700 })
  } catch {
    toast(L('加入购物车失败，请重试'))
  }
}
