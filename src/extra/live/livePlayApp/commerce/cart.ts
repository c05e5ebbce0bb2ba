import { DeliverMethod, type CartData, type CartLine, type OrderCheckException } from '@/api/business'
import type { Id } from '@/api/goods'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import type { StoreDetail } from '@/api/seller'
import { isTicked, storeLines } from '@/components/cart/lines'
import { missingAmount } from '@/components/cart/sameCity'
import type { LiveCartSummary } from '../cartSummary'

/** Part of the buyer's cart that a live room shows. */
export interface LiveCartPart { liveId: Id, storeId: Id, isO2o: boolean }

/** The cart's lines for a room: all lines of a same-city store, otherwise the lines added from this room, whichever store sells them. */
export const roomLines = ({ storeCartGroupList }: Partial<CartData>, { liveId, storeId, isO2o }: LiveCartPart) => {
  const isOfRoom = (line: CartLine) => String(Number(line.liveId) > 0 ? line.liveId : line.isLive) === String(liveId)
  const groups = storeCartGroupList ?? []
  if (!isO2o) return { cartItems: groups.flatMap(storeLines).filter(isOfRoom), cartGroup: undefined }
  const cartGroup = groups.find((group) => String(group.storeId) === String(storeId))
  return { cartItems: cartGroup ? storeLines(cartGroup) : [], cartGroup }
}

export const piecesOf = (lines: CartLine[]) => lines.reduce((sum, { buyNum }) => sum + buyNum, 0)

export const amountOf = (lines: CartLine[]) =>
  lines.reduce((sum, { productPrice, buyNum }) => sum + Number(productPrice) * buyNum, 0).toFixed(2)

export const asAmount = (value: unknown) => (Number(value) || 0).toFixed(2)

const raised = (counts: Record<string, number>, key: Id | undefined, number: number) =>
  key ? { ...counts, [key]: (counts[key] ?? 0) + number } : counts

export const summaryOf = (lines: CartLine[], checkoutDisabled: boolean): LiveCartSummary => ({
  totalNum: piecesOf(lines),
  selectedAmount: amountOf(lines.filter(isTicked)),
  checkoutDisabled,
  goodsBuyNumMap: lines.reduce((counts, { goodsId, gid, buyNum }) => raised(counts, goodsId || gid, buyNum), {}),
  productBuyNumMap: lines.reduce((counts, { productId, buyNum }) => raised(counts, productId, buyNum), {}),
  productCartMap: Object.fromEntries(lines.map((line) => [line.productId, line])),
})

/** Adds goods to the summary at once, before the cart is reloaded. If the cart already has a line for these goods, this line is selected for the checkout. */
export const applyLocalCartAddition = (summary: LiveCartSummary, { goodsId, gid, goodsPrice }: LiveGoods, { productId, productPrice }: LiveProduct, number: number): LiveCartSummary => {
  const line = summary.productCartMap[productId]
  const counted = line && !isTicked(line) ? line.buyNum + number : number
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

/** Amount still needed to reach the store's minimum for delivery or pickup. */
export const deliveryDiffOf = (lines: CartLine[], store: Partial<StoreDetail>, isPickup: boolean) =>
  lines.length ? missingAmount({ ...store, totalAmount: amountOf(lines) }, isPickup ? DeliverMethod.Pickup : DeliverMethod.SameCity) : 0

/** Whether the server has lowered quantities that were above a purchase limit. */
export const isAdjusted = (data?: Partial<OrderCheckException>) =>
  Boolean(data?.limitAdjusted || data?.adjustmentList?.length)

/** Whether buyers have to collect their orders: the store delivers neither by itself nor by a carrier. */
export const hasNoDelivery = ({ deliveryMethod }: Pick<StoreDetail, 'deliveryMethod'>) => !/[13]/.test(deliveryMethod ?? '')
