import { addToCart, cartList, type Cart, type CartLine, type CartScene } from '@/api/business/cart'
import { AnswerState } from '@/api/codes/answer'
import { storage } from '@/shell'
import { guestCart, guestLines } from './base/guestCart'
import { linesOf } from './cartLines'
import type { Answer } from './request'

/** Storage key that is set while it isn't known whether a login has brought the guest's cart to the server. */
const doubt = 'cart_list_sent'
/** Notes that the server may or may not have received the guest's cart. */
export const doubtHandover = () => storage.set(doubt, true)

interface Pieces { productId: string | number | undefined, buyNum: number, isLive?: string | number, storeId?: string | number }

const guestPieces = (scene: CartScene): Pieces[] => guestLines(guestCart(scene)).map(({ store: { isLive, storeId }, line: { productId, buyNum } }) =>
  ({ productId, buyNum, isLive: isLive || undefined, ...scene === 'o2o' && { storeId } }))

/** The guest's cart as a login sends it to the server; undefined when it is empty. */
export const getUnLoginCartParam = (): string | undefined => {
  const pieces = guestPieces('normal')
  return pieces.length ? JSON.stringify(pieces) : undefined
}

/** Logs in, and sends the guest's cart in the same request, but only once. After a lost response, `settleHandover` transfers the missing goods. */
export const handOver = async <Data>(signIn: (cart: { cartInfo?: string }) => Promise<Answer<Data>>): Promise<Answer<Data>> => {
  const cartInfo = storage.get(doubt) ? undefined : getUnLoginCartParam()
  if (!cartInfo) return signIn({})
  doubtHandover()
  const answer = await signIn({ cartInfo })
  storage.remove(doubt)
  return answer
}

/** Goods of the guest that are missing in the member's cart, with the missing quantities. */
export const lackingPieces = (wanted: Pieces[], cart: Cart & { invalidList?: CartLine[] }): Pieces[] => {
  const held = new Map<string, number>()
  const add = (id: unknown, count: number) => held.set(String(id), (held.get(String(id)) ?? 0) + count)
  for (const { productId, buyNum } of [...linesOf(cart), ...cart.invalidList ?? []]) add(productId, buyNum)
  return wanted.flatMap((pieces) => {
    const there = Math.min(pieces.buyNum, held.get(String(pieces.productId)) ?? 0)
    add(pieces.productId, -there)
    return there < pieces.buyNum ? { ...pieces, buyNum: pieces.buyNum - there } : []
  })
}

/** Adds the guest's goods that the member's cart lacks. Returns false if the connection or the login is lost: the next attempt then continues. */
const bringRest = async (scene: CartScene) => {
  const { state, data } = await cartList({ cartScene: scene, ...scene === 'o2o' && { storeId: 0 } })
  if (state !== 200) return false
  for (const { productId, buyNum, isLive, storeId } of lackingPieces(guestPieces(scene), data)) {
    const answer = await addToCart({ productId, number: buyNum, liveId: isLive, isLive, storeId })
    if (answer.state === AnswerState.LoginEnded) return false
  }
  return true
}

const bringAll = async () => {
  if (storage.get(doubt) && await bringRest('normal')) {
    storage.remove('cart_list')
    storage.remove(doubt)
  }
  // A login takes only the ordinary cart along.
  if (guestCart('o2o') && await bringRest('o2o')) storage.remove('o2o_cart_list')
}

let settling: Promise<void> | undefined
/** For a logged-in member: makes sure that the guest's cart has been transferred, then deletes it from the phone. */
export const settleHandover = (): Promise<void> | undefined => {
  if (!storage.get(doubt)) storage.remove('cart_list')
  if (!storage.get(doubt) && !guestCart('o2o')) return undefined
  return settling ??= bringAll().catch(() => {}).finally(() => void (settling = undefined))
}
