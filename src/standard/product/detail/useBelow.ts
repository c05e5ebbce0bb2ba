import { shallowRef } from 'vue'
import { goodsComment, goodsRankList, recommendList, type GoodsCommentData, type GoodsRankEntry, type GoodsRow, type Id } from '@/api/goods'
import { dataOf, getCartNum } from '@/utils/common'

/** What is read once the goods itself can be seen. */
export const useBelow = () => {
  const goodsCommentsInfo = shallowRef<GoodsCommentData>()
  const recommendedList = shallowRef<GoodsRow[]>([])
  const rankData = shallowRef<GoodsRankEntry[]>([])
  /** Unset until it has been counted. */
  const cartNum = shallowRef<number>()

  const countCart = async () => {
    cartNum.value = await getCartNum() ?? cartNum.value
  }

  const readBelow = async (productId: Id, goodsId: Id) => {
    void countCart()
    void dataOf(goodsComment({ productId })).then((data) => void (goodsCommentsInfo.value = data ?? goodsCommentsInfo.value))
    void dataOf(recommendList({ queryType: 'goods', productId })).then((data) => void (recommendedList.value = data?.list ?? recommendedList.value))
    const ranks = await goodsRankList(goodsId).catch(() => undefined)
    if (ranks?.state === 200) rankData.value = ranks.data
  }
  return { goodsCommentsInfo, recommendedList, rankData, cartNum, countCart, readBelow }
}
