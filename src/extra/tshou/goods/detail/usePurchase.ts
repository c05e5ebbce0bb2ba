import type { Ref } from 'vue'
import { OrderType } from '@/api/business'
import type { GoodsProduct, Id } from '@/api/goods'
import { useBuyNumber } from '@/composables/useBuyNumber'
import { useBuyNow } from '@/composables/useOrderCheck'
import { useStore } from '@/store'

/** The most pieces that a promoter buys at once. */
const most = 999

/** Buys the chosen product: opens its order's confirmation page. */
export const usePurchase = (goodsId: () => Id, product: Readonly<Ref<GoodsProduct | undefined>>, number: Ref<number>, popup: Parameters<typeof useBuyNow>[0]) => {
  const store = useStore()
  const { noEdit, change } = useBuyNumber(() => ({ limit: Infinity, most: Math.min(product.value?.productStock || 1, most) }), number)
  const { found, buyNow, goNext } = useBuyNow(popup)

  const buy = () => {
    const { productId, superPrice, productPrice } = product.value!
    change('edit')
    return buyNow(
      { isCart: false, productId, number: number.value, source: 1, productPrice: store.isSuper && Number(superPrice) ? superPrice : productPrice },
      { orderType: OrderType.Ordinary, goodsId: goodsId(), productId, numbers: number.value, ifcart: 2 },
    )
  }
  return { noEdit, change, found, buy, goNext }
}
