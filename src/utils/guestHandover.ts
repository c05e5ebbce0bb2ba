import { addToCart, cartList, checkedCarts, o2oCart, type Cart, type CartLine, type CartPart } from '@/api/business/cart'
import { AnswerState } from '@/api/codes/answer'
import { storage } from '@/shell'
import { guestCart, guestLines, saveGuestCart, type GuestCart } from './base/guestCart'
import { linesOf } from './cartLines'
import type { Answer } from './request'

/** Storage key that is set while it isn't known whether a login has brought the guest's cart to the server. */
const doubt = 'cart_list_sent'
/** Notes that the server may or may not have received the guest's cart. */
export const doubtHandover = () => storage.set(doubt, true)

interface Pieces { productId: string | number | undefined, buyNum: number, isLive?: string | number, storeId?: string | number }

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

type MemberCart = Cart & { invalidList?: CartLine[] }

/** Number of pieces of each product, by its id. */
const countProducts = (cart: MemberCart) => {
  const counts = new Map<string, number>()
  for (const { productId, buyNum } of [...linesOf(cart), ...cart.invalidList ?? []]) counts.set(String(productId), (counts.get(String(productId)) ?? 0) + buyNum)
  return counts
}

/** The wanted goods that are missing in the member's cart, with the missing quantities. */
export const lackingPieces = (wanted: Pieces[], cart: MemberCart): Pieces[] => {
  const held = countProducts(cart)
  return wanted.flatMap((pieces) => {
    const id = String(pieces.productId)
    const count = held.get(id) ?? 0
    const there = Math.min(pieces.buyNum, count)
    held.set(id, count - there)
    return there < pieces.buyNum ? { ...pieces, buyNum: pieces.buyNum - there } : []
  })
}

/** Adds the goods that the member's cart lacks. Returns false if the login has ended: the next attempt then continues. */
const bringRest = async (wanted: Pieces[], cart: MemberCart) => {
  for (const { productId, buyNum, isLive, storeId } of lackingPieces(wanted, cart)) {
    const answer = await addToCart({ productId, number: buyNum, liveId: isLive, isLive, storeId })
    if (answer.state === AnswerState.LoginEnded) return false
  }
  return true
}

/** Deselects the goods that the guest has deselected: the server selects all goods that it adds to a cart. */
const keepDeselected = async (part: CartPart, cart: Partial<GuestCart> | undefined) => {
  const ids = guestLines(cart).flatMap(({ line }) => line.isChecked === 0 ? String(line.productId) : [])
  if (!ids.length) return
  const { data } = await cartList(part)
  const lines = linesOf<CartLine>(data).filter(({ productId, isChecked }) => isChecked === 1 && ids.includes(String(productId)))
  if (lines.length) await checkedCarts({ ...part, cartIds: lines.map(({ cartId }) => cartId).join(), checked: 0 })
}

/** Adds the guest's ordinary goods that are missing after a lost login request. */
const bringOrdinary = async () => {
  const { state, data } = await cartList({ cartScene: 'normal' })
  if (state !== 200 || !await bringRest(guestPieces(), data)) return
  storage.remove('cart_list')
  storage.remove(doubt)
}

/** Adds the guest's same-city goods: a login takes only the ordinary cart along. */
const bringSameCity = async (cart: GuestCart) => {
  const { state, data } = await o2oCart()
  if (state !== 200) return
  const held = countProducts(data)
  const lines = guestLines(cart)
  // Stores the sums first, so that an attempt after an interruption adds nothing twice.
  for (const { line } of lines) line.total ??= line.buyNum + (held.get(String(line.productId)) ?? 0)
  saveGuestCart('o2o', cart)
  const wanted = lines.map(({ store: { isLive, storeId }, line: { productId, total } }) => ({ productId, buyNum: total!, isLive: isLive || undefined, storeId }))
  if (!await bringRest(wanted, data)) return
  storage.remove('o2o_cart_list')
  await keepDeselected({ cartScene: 'o2o', storeId: 0 }, cart)
}

const bringAll = async (ordinary: Partial<GuestCart> | undefined) => {
  if (storage.get(doubt)) await bringOrdinary()
  if (!storage.get(doubt)) await keepDeselected({ cartScene: 'normal' }, ordinary)
  const sameCity = guestCart('o2o')
  if (sameCity) await bringSameCity(sameCity as GuestCart)
}

let settling: Promise<void> | undefined
/** For a logged-in member: makes sure that the guest's cart has been transferred, then deletes it from the phone. */
export const settleHandover = (): Promise<void> | undefined => {
  const ordinary = guestCart('normal')
  if (!storage.get(doubt)) storage.remove('cart_list')
  if (!ordinary && !storage.get(doubt) && !guestCart('o2o')) return settling
  return settling ??= bringAll(ordinary).catch(() => {}).finally(() => void (settling = undefined))
}
