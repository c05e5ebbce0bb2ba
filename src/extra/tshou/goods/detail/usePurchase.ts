import { computed, type Ref } from 'vue'
import type { GoodsProduct, Id } from '@/api/goods'
import { useBuyNumber } from '@/composables/useBuyNumber'
import { useBuyNow } from '@/composables/useOrderCheck'
import { useStore } from '@/store'

/** The most pieces that a promoter buys at once. */
const most = 999

/** Buys the chosen product: opens its order's confirmation page. Promoters buy like everybody else. */
export const usePurchase = (goodsId: () => Id, product: Readonly<Ref<GoodsProduct | undefined>>, number: Ref<number>, popup: Parameters<typeof useBuyNow>[0]) => {
  const store = useStore()
  const isSuper = computed(() => Number(store.userCenterData.isSuper) === 1)
  const { noEdit, change } = useBuyNumber(() => ({ limit: Infinity, most: Math.min(Number(product.value?.productStock) || 1, most) }), number)
  const { found, buyNow, goNext } = useBuyNow(popup)

  const buy = () => {
    const { productId, superPrice, productPrice } = product.value!
    change('edit')
    return buyNow(
      { isCart: false, productId, number: number.value, source: 1, productPrice: isSuper.value && Number(superPrice) ? superPrice : productPrice },
      { orderType: 1, goodsId: goodsId(), productId, numbers: number.value, ifcart: 2 },
    )
  }
  return { isSuper, noEdit, change, found, buy, goNext }
}
