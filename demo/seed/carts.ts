import type { specialGoods } from './specialGoods'

export type GoodsNames = [name: keyof typeof specialGoods, pieces: number][]

/** Carts that are filled from the start, by member. The first member's is empty: journeys begin there. */
export const filledCarts: Record<number, GoodsNames> = {
  // Several stores of both kinds; promotions to switch, goods that are short, sold out or gone, a price of six digits.
  3: [
    ['sameCityPlain', 2], ['sameCityOrderLimited', 2], ['freeDrink', 3], ['sameCitySoldOut', 1],
    ['offShelf', 1], ['inAudit', 1], ['chosenSoldOut', 1], ['sixDigitPrice', 1], ['withSuperPrice', 1], ['groupRunning', 1], ['withReviews', 1], ['plain', 2],
  ],
  // Nothing that can still be bought.
  4: [['offShelf', 1], ['inAudit', 2]],
}
