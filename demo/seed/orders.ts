import { DeliverMethod } from '@/api/codes/business'
import type { Order } from '../records'
import type { specialGoods } from './specialGoods'

type GoodsName = keyof typeof specialGoods
type Step = 'pay' | 'accept' | 'stockUp' | 'callRider' | 'moveRider' | 'ship' | 'shipOne' | 'bring' | 'selfDeliver' | 'complete' | 'cancel'

export interface SeededOrder {
  /** Special goods by name, ordinary ones by id, with the number of pieces: 'plain*2'. */
  goods: (GoodsName | `${GoodsName | number}*${number}` | number)[]
  /** Hours since the order was placed. */
  ago: number
  /** Later steps, such as `ship`, each with its time in hours after the order was placed. */
  then?: Partial<Record<Step, number | number[]>>
  memberId?: number
  deliverMethod?: DeliverMethod
  pointId?: number
  /** Start of the booked hour on the day after the order. */
  bookedFrom?: string
  /** Points that the buyer spends on this order. */
  integral?: number
  /** Start and end of the period for the final payment of a deposit order, in hours from now. */
  balance?: [from: number, until: number]
  /** The deposit isn't refunded if the order is cancelled. */
  keepsDeposit?: true
  set?: Partial<Order>
}

const row = (goods: SeededOrder['goods'], ago: number, then: SeededOrder['then'] = {}, more: Partial<SeededOrder> = {}): SeededOrder => ({ goods, ago, then, ...more })

const shipped = { pay: 0.1, ship: 20 }
const completed = { pay: 0.1, ship: 20, complete: 70 }
const rider = { pay: 0.05, accept: 0.1, stockUp: 0.2, callRider: 0.25 }
const delivered = { deliverMethod: 3 } as const

/** An order for each situation. `known.orders` has their `orderSn` under the same names. */
export const seededOrders = {
  // Ordinary orders.
  toPay: row(['plain*2'], 1),
  /** Responses don't contain the number of seconds until the order is cancelled. */
  toPayWithoutCountdown: row(['withoutBrand'], 2, {}, { set: { hidesTimeLeft: true } }),
  /** Goods from two stores in one checkout. */
  toPayTwoStores: row(['withVideo', 'withTwoSpecs*2'], 3),
  toPayLive: row([3009], 0.5, {}, { set: { liveId: 1 } }),
  cancelled: row(['plain'], 80, { cancel: 2 }),
  closed: row(['withSuperPrice'], 120, { pay: 0.2 }, { set: { state: 50, refuseReason: '商品缺货', refuseRemark: '已为您全额退款，给您带来不便深表歉意。' } }),
  toShip: row(['withTwoSpecs*2'], 6, { pay: 0.1 }),
  toShipLocked: row(['withVideo'], 9, { pay: 0.1 }, { set: { lockState: 1 } }),
  /** Contains a gift. */
  shipped: row([3001], 40, shipped),
  shippedLocked: row([3020], 42, shipped, { set: { lockState: 1 } }),
  shippedLockedFully: row([3021], 43, shipped, { set: { lockState: 2 } }),
  /** Delivered by the store itself. */
  shippedByStore: row([3034], 30, { pay: 0.1, bring: 24 }),
  /** Two parcels have been shipped, one order line hasn't. */
  partlyShipped: row(['plain', 'withoutBrand*2', 'withReviews'], 50, { pay: 0.1, shipOne: [10, 26] }),
  completed: row(['withReviews'], 200, completed),
  /** Three lines that can be returned together. */
  completedThreeLines: row(['plain', 'withoutBrand*3', 'withVideo'], 180, completed, { integral: 2000 }),
  evaluated: row([3014], 400, completed, { set: { isEvaluated: true } }),
  inRefund: row([3015], 190, completed),
  inExchange: row([3044], 195, completed),

  // Promotions.
  groupToPay: row(['groupRunning'], 0.1),
  groupPaid: row(['groupWithoutLeaderPrice'], 5, { pay: 0.1 }),
  /** The order must be paid within 15 minutes. */
  seckillToPay: row(['seckillRunning'], 0.05),
  presaleToPay: row(['presaleDeposit'], 1, {}),
  presaleWaiting: row(['presaleDeposit'], 30, { pay: 0.1 }, { balance: [20, 68] }),
  presaleBalance: row(['presaleDeposit'], 60, { pay: 0.1 }, { balance: [-1, 47] }),
  presalePaid: row(['presaleDeposit'], 90, { pay: [0.1, 60] }, { balance: [-40, 8] }),
  ladderToPay: row(['ladderRunning'], 1),
  /** Ladder group: the more buyers join before its end, the lower the final payment. */
  ladderWaiting: row(['ladderRunning'], 4, { pay: 0.1 }, { balance: [6, 54] }),
  ladderBalance: row(['ladderRunning*2'], 50, { pay: 0.1 }, { balance: [-2, 46], keepsDeposit: true }),
  ladderPaid: row(['ladderRunning'], 100, { pay: [0.1, 70] }, { balance: [-50, 2] }),

  // Collected by the buyer.
  pickupPreparing: row([3002], 8, { pay: 0.1 }, { deliverMethod: 2, pointId: 1 }),
  pickupReady: row([3003], 20, { pay: 0.1 }, { deliverMethod: 2, pointId: 1, set: { stockState: 2 } }),
  pickupToFetch: row([3004], 26, { pay: 0.1, stockUp: 4 }, { deliverMethod: 2, pointId: 1 }),
  /** The pickup point has no position on the map, and the pickup code is missing. */
  pickupWithoutCode: row([3006], 28, { pay: 0.1, stockUp: 4 }, { deliverMethod: 2, pointId: 2, set: { pickupCode: undefined } }),
  pickupFetched: row([3007], 100, { pay: 0.1, stockUp: 4, complete: 30 }, { deliverMethod: 2, pointId: 1 }),

  // Same-city stores.
  nearbyToPay: row(['sameCityPlain*2'], 0.2, {}, delivered),
  nearbyToAccept: row(['sameCityPlain', 'sameCityWithSpecs'], 0.1, { pay: 0.05 }, delivered),
  nearbyPreparing: row(['sameCityWithSpecs'], 0.5, { pay: 0.05, accept: 0.1 }, delivered),
  nearbyReady: row(['sameCityWithSuperPrice'], 0.6, { pay: 0.05, accept: 0.1, stockUp: 0.2 }, delivered),
  riderAwaited: row(['sameCityPlain*3'], 0.4, rider, delivered),
  riderComing: row(['sameCityPlain', 'sameCityWithSuperPrice'], 0.5, { ...rider, moveRider: 0.3 }, delivered),
  riderAtStore: row(['sameCityWithSpecs'], 0.6, { ...rider, moveRider: [0.3, 0.4] }, delivered),
  riderDelivering: row(['sameCityWithSuperPrice*2'], 0.7, { ...rider, moveRider: [0.3, 0.4, 0.65] }, delivered),
  nearbySelfDelivered: row(['sameCityWithSpecs'], 0.8, { pay: 0.05, accept: 0.1, stockUp: 0.2, selfDeliver: 0.3 }, delivered),
  /** The rider has added photos of the delivery. */
  nearbyCompleted: row(['sameCityPlain*2', 'sameCityWithSpecs'], 50, { ...rider, moveRider: [0.3, 0.4, 0.5, 0.8] }, delivered),
  nearbyBooked: row(['sameCityPlain*2'], 1, { pay: 0.05 }, { deliverMethod: 3, bookedFrom: '10:00' }),
  nearbyToFetch: row(['sameCityPlain'], 2, { pay: 0.05, accept: 0.1, stockUp: 0.3 }, { deliverMethod: 2, bookedFrom: '18:00' }),

  // Virtual goods.
  virtualInForce: row(['sameCityVirtual'], 10, { pay: 0.1 }),
  virtualNotYet: row(['sameCityLater'], 3, { pay: 0.1 }),
  virtualWithoutCode: row(['sameCityWithoutCode'], 4, { pay: 0.1 }),
  /** The buyer has entered additional data, such as an identity card number. */
  virtualWithFields: row(['virtualWithFields'], 30, { pay: 0.1 }),

  // Placed by the store, as a replacement or a gift.
  supplement: row([3012], 30, { pay: 0, ship: 5 }, { set: { supplement: { storeRemark: '补发破损的一件', supplementRemark: '运输破损补寄', showPayTime: false, showRefundButton: true } } }),
  supplementWithoutRefund: row([3013], 31, { pay: 0, ship: 5 }, { set: { supplement: { storeRemark: '赠送试用', supplementRemark: '老客回馈', showPayTime: false, showRefundButton: true, refusal: '商家协助的免费补单商品无法申请退款' } } }),

  // Completed orders, each with an invoice in another state.
  invoicePending: row([3016], 300, completed),
  invoiceRefused: row([3017], 310, completed),
  invoiceIssued: row([3018], 320, completed),
  invoiceLocked: row([3019], 330, completed),
} satisfies Record<string, SeededOrder>

export type OrderName = keyof typeof seededOrders
export const orderNames = Object.keys(seededOrders) as OrderName[]

/** Older orders, so that the list has several pages. */
export const olderOrders = Array.from({ length: 16 }, (_, index) => row([3022 + index], 500 + index * 120, completed, { set: { isEvaluated: index % 3 > 0 } }))

/** Order number of the nth order (`kind` 1), number of its parent order (2), or its pay number (9). */
export const seededSn = (kind: 1 | 2 | 9, index: number, part = 0) => `${kind}20240000${String(index * 10 + part + 1).padStart(5, '0')}`

/** Order number with which the app requests an order. For an unpaid order from two stores, this is the number of the parent order. */
export const orderSn = (name: OrderName) => seededSn(name === 'toPayTwoStores' ? 2 : 1, orderNames.indexOf(name))
