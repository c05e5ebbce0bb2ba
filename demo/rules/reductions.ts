import type { Mall } from '../mall'
import type { Goods, Reduction } from '../records'

/** The store's reductions that apply to the goods, such as 10 yuan off for 99 yuan or more. */
export const reductionsOf = (mall: Mall, { goodsId, storeId }: Goods) =>
  mall.reductions.filter((row) => row.storeId === storeId && (row.goodsIds?.includes(goodsId) ?? true))

const wording: Record<Reduction['promotionType'], (full: number, off: number) => string> = {
  201: (full, off) => `满<${full}>元减<${off}>元`,
  202: (full, off) => `每满<${full}>元减<${off}>元，上不封顶`,
  203: (full, off) => `满<${full}>元打<${off}>折`,
  204: (full, off) => `满<${full}>件打<${off}>折`,
}
/** Descriptions of a store's reduction. The app highlights the figures in angle brackets. */
export const reductionTexts = ({ promotionType, levels }: Reduction) => levels.map(({ full, off }) => wording[promotionType](full, off))
