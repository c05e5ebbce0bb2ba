import type { GoodsRow } from '@/api/goods'
import { useQuickAdd } from '@/composables/useQuickAdd'

/** A goods as the promoters' decoration holds it. */
export interface PromotedCard extends GoodsRow { goodsPic?: string }

/** The office may have stored a goods without a price of its own. */
export const shownPrice = ({ goodsPrice, productPrice }: GoodsRow) => Number(goodsPrice) ? goodsPrice : productPrice

/** Puts one piece into the mall's cart, or into that of a guest. Each tap counts: none waits for the one before. */
export const addToCart = (goods: PromotedCard) => {
  const { isMember, addForMember, addForGuest } = useQuickAdd()
  const row = { ...goods, shopType: 1, mainImage: goods.goodsPic || goods.goodsImage, goodsPrice: shownPrice(goods) }
  return isMember.value ? addForMember(row) : addForGuest(row)
}
