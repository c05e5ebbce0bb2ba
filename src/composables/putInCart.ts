import { addToCart, type CartPart, type CartScene } from '@/api/business'
import type { Id } from '@/api/goods'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { countPieces } from '@/utils/o2oPurchaseLimit'
import { readCart } from './useCartBuyNum'
import { countedDeed, useOnce } from './useOnce'

interface Pieces extends CartPart { productId: Id | undefined, number: number, liveId?: Id, isLive?: Id }

/** One for all pages: who taps again elsewhere is asked for, too. */
const { run } = useOnce(undefined, { mayLeave: true })
/** The last tap for each product. */
const turns = new Map<string, Promise<unknown>>()

/**
 * Puts pieces of a product into a member's cart, once a tap and one tap after another: after a lost answer the cart tells whether it holds more of the product.
 * Gives the mall's answer, or nothing when the buyer has been told why.
 */
export const putInCart = (scene: CartScene, pieces: Pieces, send = () => addToCart(pieces)) => {
  const row = `${useStore().loginSessionVersion} ${pieces.productId}`
  const answer = Promise.resolve(turns.get(row)).then(() => run({
    ...countedDeed({
      send,
      look: () => readCart(scene),
      count: (cart) => Object.values(countPieces(cart, ({ productId }) => String(productId) === String(pieces.productId)))[0] ?? 0,
      text: L('加入购物车成功！'),
      patience: 3000,
    }),
    row,
  }))
  turns.set(row, Promise.allSettled([answer]))
  return answer
}
