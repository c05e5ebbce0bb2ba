import { computed, ref } from 'vue'
import { goodsDetails2, productInfo, ShopType, type GoodsDetail, type GoodsProduct, type Id, type SpecDecision } from '@/api/goods'
import { addShareRecord, spreaderGoodsDetail } from '@/api/spreader'
import { readActivity, type ActivityInfo } from '@/components/goodsPage/activity'
import { useAnswer } from '@/composables/useAnswer'
import { useSpecChoice } from '@/composables/useSpecChoice'
import { useLeave } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

/** The chosen product with the activity that decides its price. */
export interface PromotedProduct extends GoodsProduct { activity?: ActivityInfo }
interface Choice extends SpecDecision { defaultProduct?: PromotedProduct }

const withActivity = async <Goods extends Choice>(answer: Answer<Goods>, shopType?: ShopType) => {
  const product = answer.data?.defaultProduct
  if (product) product.activity = await readActivity(product, shopType === ShopType.SameCity)
  return answer
}

/** Goods with the commission that the promoter earns per piece. */
export const usePromotedGoods = (first: Id, onLoaded: (goods: GoodsDetail) => void) => {
  const store = useStore()
  const leave = useLeave()
  const productId = ref(first)
  /** The share panel uses this same object. When the promoter chooses other specs, the new product is therefore shared. */
  const goodsData = ref<GoodsDetail>()

  const { specs, defaultProduct, number, turn, start, chooseSpecVal, isComplete } = useSpecChoice(
    async (specValueIds) => {
      const { goodsId, shopType } = goodsData.value!
      return withActivity<Choice>(await productInfo(goodsId, specValueIds), shopType)
    },
    ({ defaultProduct: product, shareLink }) => {
      // Some choices of specs match no product: the previous product stays.
      if (!product) return
      productId.value = product.productId
      Object.assign(goodsData.value!, { defaultProduct: product, shareLink })
      readCommission(product.productId)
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
  const readCommission = (id: Id) => {
    earning = id
    void getCommission(id)
  }

  let asked = turn()
  const readGoods = async () => {
    asked = turn()
    const answer = await goodsDetails2({ productId: productId.value, source: '0' })
    return withActivity(answer, answer.data?.shopType)
  }
  const { hasFailed, load } = useAnswer(readGoods, {
    onData: (goods) => {
      goodsData.value = goods
      start(goods.defaultProduct, goods.specs, asked)
      readCommission(goods.defaultProduct?.productId ?? productId.value)
      onLoaded(goodsData.value)
      void addShareRecord({ spreaderMemberId: store.memberId, productId: productId.value }).catch(ifLost)
    },
    onRefused: ({ msg: text }) => {
      msg(text)
      void leave()
    },
  })
  return { productId, goodsData, specs, defaultProduct, number, commission, hasFailed, load, chooseSpecVal, isComplete }
}
