import * as business from '@/api/business'
import type { CartData, CartLine, CartPart, CartScene } from '@/api/business'
import { guestCart, saveGuestCart, type GuestCart } from '@/utils/base'
import type { Answer } from '@/utils/request'
import { cartLines, changeLines, isTicked, tickLines } from './lines'

type CartAnswer = Promise<Answer<CartData>>

/** Who keeps a cart: the mall for a member, the phone for a guest. Each call answers the whole cart as it is then. */
interface CartKeeper {
  read: () => CartAnswer
  tick: (lines: CartLine[], isOn: boolean) => CartAnswer
  setNumber: (line: CartLine, buyNum: number) => CartAnswer
  remove: (lines: CartLine[]) => CartAnswer
}

export const idsOf = (lines: CartLine[]) => lines.map(({ cartId }) => cartId).join()

export const memberKeeper = (part: CartPart): CartKeeper => ({
  read: () => business.cartList(part),
  tick: (lines, isOn) => business.checkedCarts({ ...part, cartIds: idsOf(lines), checked: isOn ? 1 : 0 }),
  setNumber: ({ cartId = '' }, number) => business.changeNum({ ...part, cartId, number }),
  remove: (lines) => business.deleteCarts({ ...part, cartIds: idsOf(lines) }),
})

/** Sums what a guest has ticked; in cents, where no fraction gets lost. */
export const withSums = (cart: CartData): CartData => {
  const ticked = cartLines(cart).filter(isTicked)
  const cents = ticked.reduce((sum, { buyNum, productPrice }) => sum + Math.round(Number(productPrice) * 100) * Number(buyNum), 0)
  return { ...cart, isShowCollectBtn: false, totalAmount: (cents / 100).toFixed(2), totalCheck: ticked.length }
}

export const guestKeeper = (scene: CartScene): CartKeeper => {
  // Other pages only add lines: the ticks for stores and for all are worked out anew.
  const stored = () => changeLines({ storeCartGroupList: [], invalidList: [], ...guestCart(scene) as Partial<CartData> }, [], (line) => line)
  const answer = async (cart: CartData) => ({ state: 200, msg: '', data: withSums(cart) })
  const save = async (cart: CartData) => {
    saveGuestCart(scene, withSums(cart) as GuestCart)
    return answer(cart)
  }
  return {
    read: () => answer(stored()),
    tick: (lines, isOn) => save(tickLines(stored(), lines, isOn)),
    setNumber: (line, buyNum) => save(changeLines(stored(), [line], (old) => ({ ...old, buyNum }))),
    remove: (lines) => save(changeLines(stored(), lines, () => undefined)),
  }
}
