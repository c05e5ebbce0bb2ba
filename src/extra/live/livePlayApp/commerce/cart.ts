import type { CartData, CartLine, OrderCheckException } from '@/api/business'
import type { Id } from '@/api/goods'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import type { StoreDetail } from '@/api/seller'
import { isTicked, storeLines } from '@/components/cart/lines'
import { missingAmount } from '@/components/cart/sameCity'
import type { LiveCartSummary } from '../cartSummary'

/** Which part of the buyer's cart a live room shows. */
export interface LiveCartPart { liveId: Id, storeId: Id, isO2o: boolean }

/** Of a same-city store all that the cart holds of it, else what was put in from this room, whichever store sells it. */
export const roomLines = ({ storeCartGroupList }: Partial<CartData>, { liveId, storeId, isO2o }: LiveCartPart) => {
  const isOfRoom = (line: CartLine) => String(Number(line.liveId) > 0 ? line.liveId : line.isLive) === String(liveId)
  const groups = storeCartGroupList ?? []
  if (!isO2o) return { cartItems: groups.flatMap(storeLines).filter(isOfRoom), cartGroup: undefined }
  const cartGroup = groups.find((group) => String(group.storeId) === String(storeId))
  return { cartItems: cartGroup ? storeLines(cartGroup) : [], cartGroup }
}

export const piecesOf = (lines: CartLine[]) => lines.reduce((sum, { buyNum }) => sum + Number(buyNum), 0)

export const amountOf = (lines: CartLine[]) =>
  lines.reduce((sum, { productPrice, buyNum }) => sum + Number(productPrice) * Number(buyNum), 0).toFixed(2)

/** Two decimals, "0.00" for what is no number. */
export const asAmount = (value: unknown) => (Number(value) || 0).toFixed(2)

const raised = (counts: Record<string, number>, key: Id | undefined, number: number) =>
  key ? { ...counts, [key]: (counts[key] ?? 0) + number } : counts

export const summaryOf = (lines: CartLine[], checkoutDisabled: boolean): LiveCartSummary => ({
  totalNum: piecesOf(lines),
  selectedAmount: amountOf(lines.filter(isTicked)),
  checkoutDisabled,
  goodsBuyNumMap: lines.reduce((counts, { goodsId, gid, buyNum }) => raised(counts, goodsId || gid, Number(buyNum)), {}),
  productBuyNumMap: lines.reduce((counts, { productId, buyNum }) => raised(counts, productId, Number(buyNum)), {}),
  productCartMap: Object.fromEntries(lines.map(({ productId, cartId = '', buyNum, isChecked, productStock }) =>
    [productId, { cartId, buyNum: Number(buyNum), isChecked: Number(isChecked), productStock: Number(productStock) }])),
})

/** The summary with an addition that the mall has taken, until the cart is read anew. A line that grows is checked with it. */
export const applyLocalCartAddition = (summary: LiveCartSummary, { goodsId, gid, goodsPrice }: LiveGoods, { productId, productPrice }: LiveProduct, number: number): LiveCartSummary => {
  const line = summary.productCartMap[productId]
  const counted = line && line.isChecked !== 1 ? line.buyNum + number : number
  const price = Number(productPrice || goodsPrice) || 0
  return {
    ...summary,
    totalNum: summary.totalNum + number,
    selectedAmount: (Number(summary.selectedAmount) + price * counted).toFixed(2),
    goodsBuyNumMap: raised(summary.goodsBuyNumMap, goodsId || gid, number),
    productBuyNumMap: raised(summary.productBuyNumMap, productId, number),
    productCartMap: line ? { ...summary.productCartMap, [productId]: { ...line, buyNum: line.buyNum + number, isChecked: 1 } } : summary.productCartMap,
  }
}

/** What is missing to the store's least amount: 1 for a delivery, 2 for a pickup. */
export const deliveryDiffOf = (lines: CartLine[], store: Partial<StoreDetail>, deliveryMethod: 1 | 2) =>
  lines.length ? missingAmount({ ...store, totalAmount: amountOf(lines) }, deliveryMethod === 2 ? 2 : 3) : 0

/** The mall has cut quantities down to their limits. */
export const isAdjusted = (data?: Partial<OrderCheckException>) =>
  Boolean(data?.limitAdjusted || data?.adjustmentList?.length)

/** A store that brings its goods, itself or by a carrier, begins with that. */
export const deliveryMethodOf = ({ deliveryMethod }: Pick<StoreDetail, 'deliveryMethod'>): 1 | 2 =>
  /[13]/.test(deliveryMethod ?? '') ? 1 : 2
