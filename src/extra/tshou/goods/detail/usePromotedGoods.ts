import { ref } from 'vue'
import { goodsDetails2, productInfo, type GoodsDetail, type Id, type Money } from '@/api/goods'
import { addShareRecord, spreaderGoodsDetail } from '@/api/spreader'
import { useSpecChoice } from '@/composables/useSpecChoice'
import { useLeave } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'

/** A goods as its promoter sees it: with what each piece earns. */
export const usePromotedGoods = (first: Id, { onLoaded, onChosen }: { onLoaded: (goods: GoodsDetail) => void, onChosen: () => void }) => {
  const store = useStore()
  const leave = useLeave()
  const productId = ref(first)
  /** Shared as it is here, so that its link follows the choice of specs. */
  const goodsData = ref<GoodsDetail>()
  const commission = ref<Money>(0)
  const hasFailed = ref(false)
  let question = 0

  const { specs, defaultProduct, start, chooseSpecVal, isComplete } = useSpecChoice(
    (specValueIds) => productInfo(goodsData.value!.goodsId, specValueIds),
    ({ defaultProduct: product, shareLink }) => {
      // Some choices name no product: the one before stays.
      if (!product) return
      productId.value = product.productId
      goodsData.value!.shareLink = shareLink
      onChosen()
    },
  )

  /** Price and stock are the promoters' own, unless another product was chosen meanwhile. */
  const getCommission = async (asked: Id) => {
    const answer = await spreaderGoodsDetail(asked).catch(() => undefined)
    if (answer?.state !== 200) return msg(answer?.msg)
    const { commission: earned, stock: productStock, productPrice } = answer.data
    commission.value = earned
    const shared = goodsData.value!
    if (shared.defaultProduct?.productId === asked) Object.assign(shared.defaultProduct, { productStock, productPrice })
    if (defaultProduct.value?.productId === asked) defaultProduct.value = { ...defaultProduct.value, productStock, productPrice }
  }

  const load = async () => {
    const mine = ++question
    hasFailed.value = false
    const answer = await goodsDetails2({ productId: productId.value, source: '0' }).catch(() => undefined)
    if (mine !== question) return
    if (!answer) return void (hasFailed.value = !goodsData.value)
    if (answer.state !== 200) {
      msg(answer.msg)
      return void (hasFailed.value = !await leave() && !goodsData.value)
    }
    goodsData.value = answer.data
    start(answer.data.defaultProduct, answer.data.specs)
    void getCommission(answer.data.defaultProduct?.productId ?? productId.value)
    onLoaded(goodsData.value)
    void addShareRecord({ spreaderMemberId: store.userCenterData.memberId, productId: productId.value }).catch(() => {})
  }
  return { productId, goodsData, specs, defaultProduct, commission, hasFailed, load, chooseSpecVal, isComplete }
}
