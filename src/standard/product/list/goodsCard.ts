import type { GoodsRow } from '@/api/goods'

/** Action of a card's button: open the goods page, choose specs, or put one piece into the cart. */
export type GoodsAction = 'detail' | 'spec' | 'cart'

export const actionOf = ({ activityList, isVirtualGoods, isSpec }: Partial<GoodsRow>): GoodsAction => {
  if (activityList?.length || isVirtualGoods === 2) return 'detail'
  return isSpec === 1 ? 'spec' : 'cart'
}

const reduction = ['#ab32cc', '#d20fa6']
const gradients: Record<number, string[]> = {
  102: ['#ff6000', '#ff9c00'],
  103: ['#a62fcd', '#ff006c'],
  104: ['#fc5300', '#ff1353'],
  105: ['#fe901e', '#fead28'],
  201: reduction,
  202: reduction,
  203: reduction,
  204: reduction,
}

/** Labels of the activities that the app has colours for. */
export const labelsOf = ({ activityList }: Partial<GoodsRow>) => (activityList ?? []).flatMap(({ promotionType = 0, promotionName = '' }) => {
  const colors = gradients[promotionType]
  return colors ? { text: promotionName, background: `linear-gradient(90deg, ${colors})` } : []
})

/** Whether a price fits beside the member price on a row. */
export const fitsBoth = ({ goodsPrice = '', superPrice = '' }: Partial<GoodsRow>) => `${goodsPrice}${superPrice}`.length < 14
