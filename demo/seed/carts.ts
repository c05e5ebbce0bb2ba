import type { specialGoods } from './specialGoods'

export type GoodsNames = [name: keyof typeof specialGoods, pieces: number][]

/** Carts that are filled at the start, by member id. Member 1's cart is empty, because most browser tests start there. */
export const filledCarts: Record<number, GoodsNames> = {
  // Goods of both types of stores, among them goods with several promotions, low or no stock, a six-digit price, or off sale.
  3: [
    ['sameCityPlain', 2], ['sameCityOrderLimited', 2], ['freeDrink', 3], ['sameCitySoldOut', 1],
    ['offShelf', 1], ['inAudit', 1], ['chosenSoldOut', 1], ['sixDigitPrice', 1], ['withSuperPrice', 1], ['groupRunning', 1], ['withReviews', 1], ['plain', 2],
  ],
  // Only goods that can't be bought any more.
  4: [['offShelf', 1], ['inAudit', 2]],
}
