import { ShopType, type GoodsRow } from '@/api/goods'
import { useQuickAdd } from '@/composables/useQuickAdd'

/** A goods as the promoters' decoration holds it. */
export interface PromotedCard extends GoodsRow { goodsPic?: string }

/** The decoration may hold a goods without `goodsPrice`: its product's price then shows. */
export const shownPrice = ({ goodsPrice, productPrice }: GoodsRow) => Number(goodsPrice) ? goodsPrice : productPrice

/** Puts one piece into the member's cart, or into the guest's cart on the phone. Quick taps add one piece each. */
export const addToCart = (goods: PromotedCard) => {
  const { isMember, addForMember, addForGuest } = useQuickAdd()
  const row = { ...goods, shopType: ShopType.Ordinary, mainImage: goods.goodsPic || goods.goodsImage, goodsPrice: shownPrice(goods) }
  return isMember.value ? addForMember(row) : addForGuest(row)
}
