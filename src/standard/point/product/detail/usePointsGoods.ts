import { ref, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { pointsGoodsDetail, pointsProductInfo, type PointsGoodsDetail } from '@/api/integral'
import { isChosen, useSpecChoice } from '@/composables/useSpecChoice'
import { msg } from '@/utils/common'

/** A goods of the points mall, and the product of it that is chosen. */
export const usePointsGoods = (first: { productId: Id, goodsId: Id }, onChosen: () => void) => {
  const productId = ref(first.productId)
  const goodsData = shallowRef<PointsGoodsDetail>()
  const hasFailed = ref(false)
  /** The goods opened with a product that is sold out. */
  const goBuyDisableStatus = ref(false)

  const { specs, defaultProduct, start, selectSpecVal, isComplete } = useSpecChoice(
    (specValueIds) => pointsProductInfo({ integralGoodsId: goodsData.value?.integralGoodsId ?? first.goodsId, specValueIds }),
    (decision) => {
      productId.value = decision.defaultProduct.integralProductId
      onChosen()
    },
  )

  /** Of each spec one value stays chosen. */
  const choose = (specId: Id, specValueId: Id) => {
    const value = specs.value.find((spec) => spec.specId === specId)?.specValueList.find((row) => row.specValueId === specValueId)
    if (value && !isChosen(value)) void selectSpecVal(specId, specValueId)
  }

  let question = 0
  const load = async () => {
    const mine = ++question
    hasFailed.value = false
    const answer = await pointsGoodsDetail(productId.value).catch(() => undefined)
    if (mine !== question) return
    if (answer?.state !== 200) {
      hasFailed.value = !goodsData.value
      return msg(answer?.msg)
    }
    goodsData.value = answer.data
    productId.value = answer.data.defaultProduct.integralProductId
    goBuyDisableStatus.value ||= !Number(answer.data.defaultProduct.productStock)
    start(answer.data.defaultProduct, answer.data.specs)
  }
  return { goodsData, specs, defaultProduct, hasFailed, goBuyDisableStatus, load, choose, isComplete }
}
