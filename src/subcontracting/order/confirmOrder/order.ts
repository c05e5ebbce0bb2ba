import { DeliverMethod, DepositState, PresaleType, type CartScene, type OrderConfirmResult, type OrderSubmitBody, type ReserveField, type StoreGroup } from '@/api/business'
import { GoodsKind, PromotionType, ShopType, type Id } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import type { StoreDetail } from '@/api/seller'
import type { SentOrder } from '@/composables/useSentOrder'
import { visitDays } from './times'

/** Parameters that the page was opened with, converted from the texts of its query. */
export interface OrderRoute {
  isCart: boolean
  cartScene: CartScene
  productId?: number
  numbers: number
  /** Id of a same-city store. */
  storeId?: number
  /** "1": delivery, any other value: pickup. */
  mType?: string
  isAloneBuy?: boolean
  spellTeamId?: number
  liveId?: number
  /** Number of the deposit order whose final payment the buyer is making. */
  orderSn?: string
  /** Door number of that order's address. */
  receiverAddress?: string
  /** Phone number of that order's recipient, or of the buyer who picks the order up. */
  receiverMobile?: string
}

/** Time for delivery or pickup. `immediateDelivery`: as soon as possible. `day` is then the day on which this option was offered. */
export interface StoreTime { year?: Id, day?: string, startTime?: string, endTime?: string, immediateDelivery?: true }

/** A store's part of the order, with the buyer's choices for it. */
export interface OrderGroup extends StoreGroup {
  storeCouponCode: string
  remark: string
}

export type SameCityMethod = Exclude<DeliverMethod, typeof DeliverMethod.Express>

export interface Order {
  route: OrderRoute
  isVG: GoodsKind
  orderAddress?: MemberAddress
  goodsData: OrderGroup[]
  /** The server's latest price calculation. */
  allData?: OrderConfirmResult
  /** 0: the order isn't from a same-city store. */
  o2o_methodType: SameCityMethod | 0
  storeInfo?: StoreDetail
  /** Time that the buyer has chosen for delivery or pickup from a same-city store. */
  storeTime?: StoreTime
  pickupMobile: string
  platformCouponCode: string
  /** Number of times that the buyer has changed the coupons. `choicesOf` needs it, as the server may replace the coupon codes. */
  couponChoices: number
  /** Goods that a same-city store adds for free. The platform coupon covers their price. */
  additionalProductId?: Id
  couponFreightCode: string
  integral: number
  invoiceId?: Id
  invoice_content?: Id
  virtualPre: ReserveField[]
  /** Id of the last successful order check, which is sent when the order is submitted. */
  checkId?: Id
  check_agreement: boolean
  /** The last submitted order, unless it has failed. */
  sent?: SentOrder<OrderSubmitBody> & { /** Result of `choicesOf` at that time. */ choices: string }
}

const positive = (text: string | undefined) => Number(text) > 0 ? Number(text) : undefined

const routeOf = (query: Record<string, string | undefined>): OrderRoute => {
  const storeId = positive(query.storeId)
  return {
    isCart: query.ifcart === '1',
    cartScene: query.cartScene === 'o2o' || query.cartScene !== 'normal' && storeId ? 'o2o' : 'normal',
    productId: positive(query.productId),
    numbers: positive(query.numbers) ?? 1,
    storeId,
    mType: query.mType,
    isAloneBuy: query.isAloneBuy ? query.isAloneBuy === 'true' : undefined,
    spellTeamId: positive(query.spellTeamId),
    liveId: positive(query.liveId) ?? positive(query.isLive),
    orderSn: query.orderSn || undefined,
    receiverAddress: query.receiverAddress,
    receiverMobile: query.receiverMobile,
  }
}

export const newOrder = (query: Record<string, string | undefined>): Order => ({
  route: routeOf(query),
  isVG: query.isVG === '2' ? GoodsKind.Virtual : GoodsKind.Physical,
  goodsData: [],
  o2o_methodType: 0,
  pickupMobile: '',
  platformCouponCode: '',
  couponChoices: 0,
  couponFreightCode: '',
  integral: 0,
  virtualPre: [],
  check_agreement: false,
})

/** Type of the deposit that is due now, if any. Coupons and points can be chosen only later, for the final payment. */
export const depositStage = (answer: OrderConfirmResult | undefined): 'presale' | 'ladder' | undefined => {
  const { promotionType, presellInfo, ladderGroupInfo } = answer ?? {}
  if (promotionType === PromotionType.LadderGroup && ladderGroupInfo?.ladderGroupState === DepositState.DepositDue) return 'ladder'
  const isPresale = promotionType === PromotionType.Presale && presellInfo?.presellState === DepositState.DepositDue && presellInfo.type !== PresaleType.FullPrice
  return isPresale ? 'presale' : undefined
}

/** How the goods of a store reach the buyer. An ordinary store sends parcels even if it presets pickup: the page has no choice of pickup points. */
export const deliverMethodOf = ({ o2o_methodType }: Order, { shopType }: Pick<OrderGroup, 'shopType'>): DeliverMethod =>
  shopType === ShopType.SameCity ? o2o_methodType || DeliverMethod.SameCity : DeliverMethod.Express

export const needsAddress = (order: Order) =>
  order.o2o_methodType ? order.o2o_methodType === DeliverMethod.SameCity : order.goodsData.some((group) => deliverMethodOf(order, group) === DeliverMethod.Express)

/**
 * Whether the order needs a time for coming to the store. A store that requires a time, but offers none, takes the order without one.
 * The order keeps the time on the page, even if it is no longer offered.
 */
export const needsPickupTime = ({ storeInfo, storeTime, allData }: Order) =>
  storeInfo?.isNeedChooseTime === 1 && (Boolean(storeTime?.startTime) || visitDays(storeInfo.selfDayList, allData?.verifyInfo).length > 0)

/** Whether the buyer still has to choose a time. Virtual goods are used in the store and never disable the submit button. */
const lacksTime = (order: Order) => {
  const { isVG, o2o_methodType, storeTime } = order
  const isNeeded = o2o_methodType === DeliverMethod.SameCity || o2o_methodType === DeliverMethod.Pickup && needsPickupTime(order)
  return isVG === GoodsKind.Physical && isNeeded && !storeTime?.startTime && !storeTime?.immediateDelivery
}

/** Amount that is missing to the store's minimum order. */
const shortfall = ({ o2o_methodType, goodsData: [group], storeInfo }: Order) => {
  const least = { 0: 0, [DeliverMethod.Pickup]: storeInfo?.selfAmountLimit, [DeliverMethod.SameCity]: storeInfo?.goodsMinDeliveryPrice }[o2o_methodType]
  return Math.max(0, Math.round(((Number(least) || 0) - Number(group?.goodsAmount ?? 0)) * 100) / 100)
}

/** Text of the submit button, and whether it is enabled: the order needs a time, and has to reach the store's minimum. A deposit or final payment alone needn't reach it. */
export const submitStateVar = (order: Order): { submitText: string[], submitState: boolean } => {
  const isPart = Boolean(order.route.orderSn || depositStage(order.allData))
  const missing = order.goodsData.length && !isPart ? shortfall(order) : 0
  if (!missing) return { submitText: ['提交订单'], submitState: !lacksTime(order) }
  const ending = order.o2o_methodType === DeliverMethod.SameCity ? ['起送'] : order.isVG === GoodsKind.Virtual ? [] : ['起提']
  return { submitText: ['差', missing.toFixed(2), ...ending], submitState: false }
}

export const totalExpressFee = ({ o2o_methodType, goodsData }: Order) =>
  o2o_methodType ? 0 : goodsData.reduce((sum, group) => sum + (Number(group.originalExpressFee) || 0), 0)
