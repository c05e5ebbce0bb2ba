import * as business from '@/api/business'
import type { CartData, CartLine, CartPart, CartScene } from '@/api/business'
import { guestCart, saveGuestCart, type GuestCart } from '@/utils/base'
import type { Answer } from '@/utils/request'
import { cartLines, changeLines, isTicked, tickLines } from './lines'

type CartAnswer = Promise<Answer<CartData>>

/** Storage of a cart: the server for members, the phone for guests. Each call returns the whole cart after the change. */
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

/** Calculates the totals of a guest's cart from the selected lines, in cents to avoid rounding errors. */
export const withSums = (cart: CartData): CartData => {
  const ticked = cartLines(cart).filter(isTicked)
  const cents = ticked.reduce((sum, { buyNum, productPrice }) => sum + Math.round(Number(productPrice) * 100) * buyNum, 0)
  return { ...cart, isShowCollectBtn: false, totalAmount: (cents / 100).toFixed(2), totalCheck: ticked.length }
}

export const guestKeeper = (scene: CartScene): CartKeeper => {
  // Reads the guest's cart and updates its "select all" checkboxes, because other pages add lines without updating them.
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
