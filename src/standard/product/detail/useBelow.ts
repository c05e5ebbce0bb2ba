import { shallowRef } from 'vue'
import { goodsComment, goodsRankList, recommendList, type Id } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { getCartNum } from '@/utils/common'

/** Data that is loaded once the goods are on the screen. */
export const useBelow = () => {
  const { data: goodsCommentsInfo, load: readComments } = useAnswer(goodsComment)
  const { data: recommended, load: readRecommended } = useAnswer(recommendList, { isExtra: true })
  const { data: rankData, load: readRanks } = useAnswer(goodsRankList, { isExtra: true })
  /** Number of pieces in the cart; undefined until loaded. */
  const cartNum = shallowRef<number>()

  const countCart = async () => {
    cartNum.value = await getCartNum() ?? cartNum.value
  }
  const readBelow = (productId: Id, goodsId: Id) =>
    Promise.all([countCart(), readComments({ productId }), readRecommended({ queryType: 'goods', productId }), readRanks(goodsId)])

  return { goodsCommentsInfo, recommended, rankData, cartNum, countCart, readBelow }
}
