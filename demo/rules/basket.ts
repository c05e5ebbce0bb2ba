import { DepositState } from '@/api/codes/business'
import { PromotionType } from '@/api/codes/goods'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Activity, ActivityType, Goods, Member, Order, Product, Reduction, Store } from '../records'
import { cartItems, cartPart, cartPrice, reductionFor, type Scene } from './cart'
import { yuan } from './money'
import { findProduct, ladderPrice, priceOf, runningActivity, superState, type Way } from './prices'
import { storeOf } from './stores'

type Num = number | string

/** Delivery method, coupons and other choices of the buyer for one store's part of the order. */
export interface StoreChoice {
  storeId: Num
  deliverMethod?: Num
  storeCouponCode?: string
  invoiceId?: Num
  remark?: string
  pickupTime?: string
  startTime?: string
  endTime?: string
  day?: string
  pointId?: Num
}

/** Request body of the endpoints that check, calculate and submit an order. */
export interface OrderRequest {
  isCart?: boolean
  cartScene?: Scene
  storeId?: Num
  productId?: Num
  number?: Num
  productPrice?: Num
  promotionId?: Num
  promotionType?: Num
  spellTeamId?: Num
  isAloneBuy?: boolean | string
  liveId?: Num
  source?: Num
  addressId?: Num
  storeInfoList?: StoreChoice[] | null
  platformCouponCode?: string
  couponFreightCode?: string
  integral?: Num
  additionalProductId?: Num
  autoAdjustLimitQuantity?: boolean
  pickupMobile?: string
  reserveInfoList?: { reserveName: string, reserveValue: string, reserveNameId: Num }[]
  /** Id that the order check has returned. */
  checkId?: string
  /** Number of the deposit order whose final payment the buyer is making. */
  orderSn?: string
}

export interface Item {
  goods: Goods
  product: Product
  num: number
  /** Price per piece that is due now: only the deposit or the final payment, if the price is paid in two parts. */
  price: number
  isSuper: boolean
  cartId?: number
  /** Price that the buyer has seen. */
  shownPrice?: number
  reduction?: Reduction
}

export interface Basket {
  stores: { store: Store, items: Item[] }[]
  type: 0 | ActivityType
  /** Running promotion of a product that is bought without the cart. */
  activity?: Activity
  /** The part to pay now, if the price is paid in two parts. */
  stage?: Exclude<DepositState, typeof DepositState.Paid>
}

/** Whether the buyer buys alone, opens a team or joins one. Only pages of group buying goods send `isAloneBuy`. */
const wayOf = ({ isAloneBuy, spellTeamId, promotionType }: OrderRequest): Way =>
  Number(spellTeamId) ? 'join' : String(isAloneBuy) === 'false' || (Number(promotionType) === PromotionType.GroupBuying && String(isAloneBuy) !== 'true') ? 'lead' : 'alone'

const single = (mall: Mall, item: Item, basket: Omit<Basket, 'stores'>): Basket =>
  ({ ...basket, stores: [{ store: storeOf(mall, item.goods.storeId), items: [item] }] })

/** Full price per piece of an order with a deposit. In a ladder group, the price falls as more people buy. */
export const wholePrice = (mall: Mall, deposit: NonNullable<Order['deposit']>) => {
  const activity = mall.activities.find((row) => row.promotionId === deposit.promotionId)
  return activity?.promotionType === PromotionType.LadderGroup ? ladderPrice(activity, deposit.price) : deposit.price
}

/** Price per piece that is still to be paid after the deposit. */
export const balancePrice = (mall: Mall, { deposit, lines: [line] }: Order) =>
  yuan(wholePrice(mall, deposit!) - deposit!.worth / line.num)

const boughtNow = (mall: Mall, member: Member, request: OrderRequest): Basket => {
  const { goods, product } = findProduct(mall, request.productId) ?? refuse('商品不存在或已删除')
  const way = wayOf(request)
  const activity = runningActivity(mall, goods)
  const type = activity && !(activity.promotionType === PromotionType.GroupBuying && way === 'alone') ? activity.promotionType : 0
  const price = priceOf(mall, product, member, way)
  const isSuper = superState(member, mall.clock.now()) === 1 && price === product.superPrice
  const stage = activity && 'deposit' in activity && activity.deposit ? 101 : undefined
  const shownPrice = request.productPrice === undefined ? undefined : Number(request.productPrice)
  return single(mall, { goods, product, num: Number(request.number) || 1, price, isSuper, shownPrice, reduction: type ? undefined : reductionFor(mall, goods) }, { type, stage, activity: type ? activity : undefined })
}

const ofCart = (mall: Mall, member: Member, request: OrderRequest): Basket => {
  const part = cartPart({ cartScene: request.cartScene ?? 'normal', storeId: String(request.storeId ?? 0) })
  const stores = new Map<Store, Item[]>()
  // An order from the live room of an ordinary store contains only the cart lines that were added there.
  const room = part.scene === 'normal' && Number(request.liveId) || undefined
  const chosen = cartItems(mall, member, part).filter(({ line }) => line.isChecked && (!room || line.liveId === room))
  for (const { line, goods, product, store } of chosen) {
    const price = cartPrice(mall, product, member)
    const isSuper = superState(member, mall.clock.now()) === 1 && price === product.superPrice
    const item = { goods, product, num: line.buyNum, price, isSuper, cartId: line.cartId, shownPrice: line.shownPrice, reduction: reductionFor(mall, goods, line.reductionId) }
    stores.set(store, [...stores.get(store) ?? [], item])
  }
  return { type: 0, stores: [...stores].map(([store, items]) => ({ store, items })) }
}

/** The goods of an order request: the checked lines of a cart, a product bought now, or the product of a deposit order whose final payment is due. */
export const basketOf = (mall: Mall, member: Member, request: OrderRequest): Basket => {
  if (request.orderSn) {
    const order = mall.orders.find((row) => row.orderSn === request.orderSn && row.memberId === member.memberId) ?? refuse('订单不存在')
    const { goods, product } = findProduct(mall, order.lines[0].productId)!
    return single(mall, { goods, product, num: order.lines[0].num, price: balancePrice(mall, order), isSuper: false }, { type: order.type, stage: DepositState.BalanceDue })
  }
  const basket = request.isCart ? ofCart(mall, member, request) : boughtNow(mall, member, request)
  const free = request.additionalProductId && findProduct(mall, request.additionalProductId)
  if (free) basket.stores[0]?.items.push({ ...free, num: 1, price: free.product.price, isSuper: false })
  return basket
}
