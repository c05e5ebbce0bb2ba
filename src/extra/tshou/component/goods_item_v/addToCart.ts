import { ShopType, type GoodsRow } from '@/api/goods'
import { useQuickAdd } from '@/composables/useQuickAdd'

/** Goods that the mall's staff have placed on the promoters' home page. */
export interface PromotedCard extends GoodsRow { goodsPic?: string }

/** Price on the card. If `goodsPrice` is missing, as can happen on the promoters' home page, the product's price applies. */
export const shownPrice = ({ goodsPrice, productPrice }: GoodsRow) => Number(goodsPrice) ? goodsPrice : productPrice

/** Puts one piece into the member's cart, or into the guest's cart on the phone. Quick taps add one piece each. */
export const addToCart = (goods: PromotedCard) => {
  const { isMember, addForMember, addForGuest } = useQuickAdd()
  const row = { ...goods, shopType: ShopType.Ordinary, mainImage: goods.goodsPic || goods.goodsImage, goodsPrice: shownPrice(goods) }
  return isMember.value ? addForMember(row) : addForGuest(row)
}
