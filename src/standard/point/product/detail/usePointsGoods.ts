import { ref } from 'vue'
import type { Id } from '@/api/goods'
import { pointsGoodsDetail, pointsProductInfo } from '@/api/integral'
import { useAnswer } from '@/composables/useAnswer'
import { useSpecChoice } from '@/composables/useSpecChoice'

/** Goods of the points mall, and the product chosen by its specs. */
export const usePointsGoods = (first: { productId: Id, goodsId: Id }) => {
  const productId = ref(first.productId)
  /** Set once the page has loaded a product that is sold out. */
  const goBuyDisableStatus = ref(false)

  const { specs, defaultProduct, number, turn, start, chooseSpecVal, isComplete } = useSpecChoice(
    (specValueIds) => pointsProductInfo({ integralGoodsId: goodsData.value?.integralGoodsId ?? first.goodsId, specValueIds }),
    (decision) => void (productId.value = decision.defaultProduct.integralProductId),
  )

  let asked = turn()
  const { data: goodsData, hasFailed, load: read } = useAnswer(() => pointsGoodsDetail(productId.value), {
    onData: ({ defaultProduct: product, specs: list }) => {
      goBuyDisableStatus.value ||= !product.productStock
      start(product, list, asked)
    },
  })
  const load = () => {
    asked = turn()
    return read()
  }
  return { goodsData, specs, defaultProduct, number, hasFailed, goBuyDisableStatus, load, chooseSpecVal, isComplete }
}
