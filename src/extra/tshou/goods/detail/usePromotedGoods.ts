import { computed, ref } from 'vue'
import { goodsDetails2, productInfo, type GoodsDetail, type Id } from '@/api/goods'
import { addShareRecord, spreaderGoodsDetail } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { useSpecChoice } from '@/composables/useSpecChoice'
import { useLeave } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'

/** Goods with the commission that the promoter earns per piece. */
export const usePromotedGoods = (first: Id, onLoaded: (goods: GoodsDetail) => void) => {
  const store = useStore()
  const leave = useLeave()
  const productId = ref(first)
  /** The share panel uses this same object. When the buyer chooses other specs, the new link is therefore shared, too. */
  const goodsData = ref<GoodsDetail>()

  const { specs, defaultProduct, number, turn, start, chooseSpecVal, isComplete } = useSpecChoice(
    (specValueIds) => productInfo(goodsData.value!.goodsId, specValueIds),
    ({ defaultProduct: product, shareLink }) => {
      // Some choices of specs match no product: the previous product stays.
      if (!product) return
      productId.value = product.productId
      goodsData.value!.shareLink = shareLink
    },
  )

  /** Product whose commission was requested last. The response's price and stock replace those in the goods' detail. */
  let earning: Id | undefined
  const { data: own, load: getCommission } = useAnswer(spreaderGoodsDetail, { onData: ({ stock: productStock, productPrice }) => {
    const shared = goodsData.value!
    if (shared.defaultProduct?.productId === earning) Object.assign(shared.defaultProduct!, { productStock, productPrice })
    if (defaultProduct.value?.productId === earning) defaultProduct.value = { ...defaultProduct.value!, productStock, productPrice }
  } })
  const commission = computed(() => own.value?.commission)

  let asked = turn()
  const readGoods = () => {
    asked = turn()
    return goodsDetails2({ productId: productId.value, source: '0' })
  }
  const { hasFailed, load } = useAnswer(readGoods, {
    onData: (goods) => {
      goodsData.value = goods
      start(goods.defaultProduct, goods.specs, asked)
      earning = goods.defaultProduct?.productId ?? productId.value
      void getCommission(earning)
      onLoaded(goodsData.value)
      void addShareRecord({ spreaderMemberId: store.userCenterData.memberId, productId: productId.value }).catch(ifLost)
    },
    onRefused: ({ msg: text }) => {
      msg(text)
      void leave()
    },
  })
  return { productId, goodsData, specs, defaultProduct, number, commission, hasFailed, load, chooseSpecVal, isComplete }
}
