import { addToCart, type CartPart, type CartScene } from '@/api/business'
import type { Id } from '@/api/goods'
import { events } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { countPieces } from '@/utils/o2oPurchaseLimit'
import { readCart } from './useCartBuyNum'
import { countedDeed, useOnce } from './useOnce'

interface Pieces extends CartPart { productId: Id | undefined, number: number, liveId?: Id, isLive?: Id }

/** Shared by all pages: if a request got no response, the next tap on any page first checks whether that request has succeeded. */
const { run } = useOnce(undefined, { mayLeave: true })
/** Latest request for each product; the next one waits for it. */
const turns = new Map<string, Promise<unknown>>()

/**
 * Adds pieces of a product to a member's cart. Taps are handled one after another. After a lost response, the cart's quantity shows
 * whether the pieces were added. Resolves to the server's response, or to undefined after an error message.
 */
export const putInCart = (scene: CartScene, pieces: Pieces, send = () => addToCart(pieces)) => {
  useStore().cartScene = scene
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
  })).finally(() => events.emit('cartChanged', { scene }))
  turns.set(row, Promise.allSettled([answer]))
  return answer
}
