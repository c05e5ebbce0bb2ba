import { GoodsKind, PromotionType, type GoodsRow } from '@/api/goods'

/** Action of a card's button: open the goods page, choose specs, or put one piece into the cart. */
export type GoodsAction = 'detail' | 'spec' | 'cart'

export const actionOf = ({ activityList, isVirtualGoods, isSpec }: Partial<GoodsRow>): GoodsAction => {
  if (activityList?.length || isVirtualGoods === GoodsKind.Virtual) return 'detail'
  return isSpec === 1 ? 'spec' : 'cart'
}

const reduction = ['#ab32cc', '#d20fa6']
const gradients: Partial<Record<PromotionType, string[]>> = {
  [PromotionType.GroupBuying]: ['#ff6000', '#ff9c00'],
  [PromotionType.Presale]: ['#a62fcd', '#ff006c'],
  [PromotionType.Seckill]: ['#fc5300', '#ff1353'],
  [PromotionType.LadderGroup]: ['#fe901e', '#fead28'],
  [PromotionType.FullReduction]: reduction,
  [PromotionType.FullReduction2]: reduction,
  [PromotionType.FullReduction3]: reduction,
  [PromotionType.FullReduction4]: reduction,
}

/** Labels of the activities that the app has colours for. */
export const labelsOf = ({ activityList }: Partial<GoodsRow>) => (activityList ?? []).flatMap(({ promotionType, promotionName = '' }) => {
  const colors = promotionType && gradients[promotionType]
  return colors ? { text: promotionName, background: `linear-gradient(90deg, ${colors})` } : []
})

/** Whether the usual price and the member price fit side by side. */
export const fitsBoth = ({ goodsPrice = '', superPrice = '' }: Partial<GoodsRow>) => `${goodsPrice}${superPrice}`.length < 14
