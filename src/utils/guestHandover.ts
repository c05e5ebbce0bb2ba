import { addToCart, cartList, type Cart, type CartLine } from '@/api/business/cart'
import { AnswerState } from '@/api/codes/answer'
import { storage } from '@/shell'
import { guestCart, guestLines } from './base/guestCart'
import { linesOf } from './cartLines'
import type { Answer } from './request'

/** Storage key that is set while it isn't known whether a login has brought the guest's cart to the server. */
const doubt = 'cart_list_sent'
/** Notes that the server may or may not have received the guest's cart. */
export const doubtHandover = () => storage.set(doubt, true)

interface Pieces { productId: string | number | undefined, buyNum: number, isLive?: string | number }

const guestPieces = (): Pieces[] => guestLines(guestCart('normal')).map(({ store: { isLive }, line: { productId, buyNum } }) =>
  ({ productId, buyNum, isLive: isLive || undefined }))

/** The guest's cart as a login sends it to the server; undefined when it is empty. */
export const getUnLoginCartParam = (): string | undefined => {
  const pieces = guestPieces()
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

/** Adds the guest's goods that are missing after a lost login request. If the connection or the login is lost, the next attempt continues. */
const bringRest = async () => {
  const { state, data } = await cartList({ cartScene: 'normal' })
  if (state !== 200) return
  for (const { productId, buyNum, isLive } of lackingPieces(guestPieces(), data)) {
    const answer = await addToCart({ productId, number: buyNum, liveId: isLive, isLive })
    if (answer.state === AnswerState.LoginEnded) return
  }
  storage.remove('cart_list')
  storage.remove(doubt)
}

let settling: Promise<void> | undefined
/** For a logged-in member: makes sure that the guest's cart has been transferred, then deletes it from the phone. */
export const settleHandover = (): Promise<void> | undefined => {
  if (!storage.get(doubt)) return void storage.remove('cart_list')
  return settling ??= bringRest().catch(() => {}).finally(() => void (settling = undefined))
}
