import type { Ref } from 'vue'
import { OrderType } from '@/api/business'
import { ShopType, type GoodsDetail } from '@/api/goods'
import { actiState } from '@/components/goodsPage/activity'
import { priceToSend } from '@/components/goodsPage/priceToSend'
import { useBuyNumber } from '@/composables/useBuyNumber'
import { useBuyNow } from '@/composables/useOrderCheck'
import { useStore } from '@/store'
import type { PromotedProduct } from './usePromotedGoods'

/** The most pieces that a promoter buys at once. */
const most = 999

/** Buys the chosen product: opens its order's confirmation page. */
export const usePurchase = (goods: () => GoodsDetail, product: Readonly<Ref<PromotedProduct | undefined>>, number: Ref<number>, popup: Parameters<typeof useBuyNow>[0]) => {
  const store = useStore()
  const { noEdit, change } = useBuyNumber(() => ({ limit: Infinity, most: Math.min(product.value?.productStock || 1, most) }), number)
  const { found, buyNow, goNext } = useBuyNow(popup)

  const buy = () => {
    const { goodsId, isVirtualGoods, shopType, storeInf } = goods()
    const { productId, activity = {} } = product.value!
    const productPrice = priceToSend({ product: product.value!, activity, pinButState: 'alone', isSuper: store.isSuper })
    // Promoters buy group-buying goods without a team, at the ordinary price.
    const alone = activity.pinInfo && actiState(activity) && { isAloneBuy: true }
    change('edit')
    return buyNow(
      { isCart: false, productId, number: number.value, source: 1, productPrice, ...alone },
      { orderType: OrderType.Ordinary, goodsId, productId, numbers: number.value, ifcart: 2, isVG: isVirtualGoods, ...alone, ...shopType === ShopType.SameCity && { storeId: storeInf?.storeId } },
    )
  }
  return { noEdit, change, found, buy, goNext }
}
