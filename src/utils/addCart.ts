import { addToCart } from '@/api/business'
import type { GoodsRow } from '@/api/goods'
import { toast } from '@/shell'
import { useStore } from '@/store'
import { addLocalCart, getCurLanguage as L } from '@/utils/base'

export { checkPaginationHasMore as checkPageHasMore } from '@/utils/common'

/** Puts one piece of a goods under a video into the cart, a guest's included. */
export const addCartCommon = async (goods: GoodsRow) => {
  const productId = goods.defaultProductId || goods.productId
  if (useStore().hasLogin) {
    const answer = await addToCart({ productId, number: 1 }).catch(() => undefined)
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

/** 12345 becomes "1.23w"; up to 9999 a value stays as it is. */
export const initNum = (value: number | string) =>
  Number(value) > 9999 ? `${Math.round(Number(value) / 100) / 100}w` : value

/** The names of those who write in a live room. */
export const colorArray = ['#fb8615', '#f2f520', '#3eea02', '#41c3fd', '#0439eb', '#6d02de', '#e207a9', '#eb003b']
