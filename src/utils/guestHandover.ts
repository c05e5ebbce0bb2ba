import { addToCart, cartList, type Cart, type CartLine } from '@/api/business/cart'
import { storage } from '@/shell'
import { guestCart, guestLines } from './base/guestCart'
import type { Answer } from './request'

/** Stored from the moment a sign-in takes the guest's cart along until its end is known. */
const doubt = 'cart_list_sent'
/** Nobody knows whether the mall has taken the guest's cart over. */
export const doubtHandover = () => storage.set(doubt, true)

interface Pieces { productId: string | number | undefined, buyNum: number, isLive?: string | number }

const guestPieces = (): Pieces[] => guestLines(guestCart('normal')).map(({ store: { isLive }, line: { productId, buyNum } }) =>
  ({ productId, buyNum, isLive: isLive || undefined }))

/** The guest's cart as a login hands it to the mall; nothing when it is empty. */
export const getUnLoginCartParam = (): string | undefined => {
  const pieces = guestPieces()
  return pieces.length ? JSON.stringify(pieces) : undefined
}

/** Signs in with the guest's cart. It goes out once: after an attempt without an answer it is settled behind the login. */
export const handOver = async <Data>(signIn: (cart: { cartInfo?: string }) => Promise<Answer<Data>>): Promise<Answer<Data>> => {
  const cartInfo = storage.get(doubt) ? undefined : getUnLoginCartParam()
  if (!cartInfo) return signIn({})
  doubtHandover()
  const answer = await signIn({ cartInfo })
  storage.remove(doubt)
  return answer
}

/** What the member's cart lacks so that it holds all that the guest had chosen. */
export const lackingPieces = (wanted: Pieces[], cart: Cart & { invalidList?: CartLine[] }): Pieces[] => {
  const lines = (cart.storeCartGroupList ?? []).flatMap(({ promotionCartGroupList = [] }) => promotionCartGroupList.flatMap(({ cartList: rows = [] }) => rows))
  const held = new Map<string, number>()
  const add = (id: unknown, count: number) => held.set(String(id), (held.get(String(id)) ?? 0) + count)
  for (const { productId, buyNum } of [...lines, ...cart.invalidList ?? []]) add(productId, Number(buyNum))
  return wanted.flatMap((pieces) => {
    const there = Math.min(pieces.buyNum, held.get(String(pieces.productId)) ?? 0)
    add(pieces.productId, -there)
    return there < pieces.buyNum ? { ...pieces, buyNum: pieces.buyNum - there } : []
  })
}

/** Whatever the call that got lost has brought is there already; what a later one can't bring stays for the next try. */
const bringRest = async () => {
  const { state, data } = await cartList({ cartScene: 'normal' })
  if (state !== 200) return
  for (const { productId, buyNum, isLive } of lackingPieces(guestPieces(), data)) {
    const answer = await addToCart({ productId, number: buyNum, liveId: isLive, isLive })
    if (answer.state === 266) return
  }
  storage.remove('cart_list')
  storage.remove(doubt)
}

let settling: Promise<void> | undefined
/** Of a member: sees to it that the guest's cart has arrived, once, and forgets it. */
export const settleHandover = (): Promise<void> | undefined => {
  if (!storage.get(doubt)) return void storage.remove('cart_list')
  return settling ??= bringRest().catch(() => {}).finally(() => void (settling = undefined))
}
