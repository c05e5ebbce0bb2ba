import { ref } from 'vue'
import type { Id } from '@/api/goods'
import { pointsGoodsDetail, pointsProductInfo } from '@/api/integral'
import { useAnswer } from '@/composables/useAnswer'
import { useSpecChoice } from '@/composables/useSpecChoice'

/** Loads goods of the points mall. `defaultProduct` is the variant that the buyer has chosen, such as size and colour. */
export const usePointsGoods = (first: { productId: Id, goodsId: Id }) => {
  const productId = ref(first.productId)
  /** Whether a sold-out product has been loaded with the goods since the page was opened. From then on, the greyed-out button no longer opens the spec popup. */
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
  return { productId, goodsData, specs, defaultProduct, number, hasFailed, goBuyDisableStatus, load, chooseSpecVal, isComplete }
}
