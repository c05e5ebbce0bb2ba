import type { Code } from './code'

export const OrderState = {
  Cancelled: 0,
  ToPay: 10,
  /** Waits for the same-city store to accept the order. */
  ToAccept: 15,
  ToShip: 20,
  /** To be received, or ready for pickup. */
  Shipped: 30,
  PartlyShipped: 31,
  Completed: 40,
  Closed: 50,
} as const
export type OrderState = Code<typeof OrderState>

export const OrderType = { Ordinary: 1, GroupBuying: 102, Presale: 103, Seckill: 104, LadderGroup: 105 } as const
export type OrderType = Code<typeof OrderType>

/** Progress of a deposit order (presale or ladder group), which is paid in two parts. `BalanceDue`: the deposit is paid, the final payment isn't. */
export const DepositState = { DepositDue: 101, BalanceDue: 102, Paid: 103 } as const
export type DepositState = Code<typeof DepositState>

export const DeliverMethod = { Express: 1, Pickup: 2, SameCity: 3 } as const
export type DeliverMethod = Code<typeof DeliverMethod>

/** Delivery methods by which sellers filter their orders. `Service`: virtual goods that are used in a same-city store. In the order itself, their method is `Pickup`. */
export const DeliverFilter = { ...DeliverMethod, Service: 4 } as const
export type DeliverFilter = Code<typeof DeliverFilter>

/** Whether the store has prepared the goods. */
export const StockState = { Preparing: 1, Ready: 2 } as const
export type StockState = Code<typeof StockState>

export const RiderState = { None: 0, Waiting: 10, ToStore: 20, AtStore: 30, ToBuyer: 40, Delivered: 50 } as const
export type RiderState = Code<typeof RiderState>

export const EvaluateState = { Open: 1, Evaluated: 3 } as const
export type EvaluateState = Code<typeof EvaluateState>

/** Validity of virtual goods. */
export const EffectiveState = { Upcoming: 1, Valid: 2 } as const
export type EffectiveState = Code<typeof EffectiveState>

/** Steps in an order's log. Any other code: cancelled. */
export const OrderStep = { Created: 10, Paid: 20, Shipped: 30, Completed: 40, DepositPaid: 102 } as const
export type OrderStep = Code<typeof OrderStep>

/** Codes of the after-sale button beside an order line, grouped by what the button offers. A code can be in several groups. */
export const AfsButton = { Refund: 100, Requestable: [100, 200, 300], UnderWay: [301, 401, 402, 403, 404], Exchange: [403, 404] } as const
export type AfsButton = typeof AfsButton['Requestable' | 'UnderWay'][number]

/** Reason why an order can't be placed as it is. */
export const OrderProblem = {
  /** The buyer can only go back. */
  Blocked: 1,
  BlockedGoods: 3,
  /** The buyer can order without these goods. */
  InvalidGoods: 2,
  InvalidProducts: 4,
  PromotionChanged: 5,
  LimitExceeded: 6,
  PriceChanged: 7,
  NotDelivered: 15,
} as const
export type OrderProblem = Code<typeof OrderProblem>

/** Whether a cart line can be bought. */
export const ProductState = { Available: 1, ShortOfStock: 3 } as const
export type ProductState = Code<typeof ProductState>

/** How far the server is with creating an order. */
export const DealState = { InProgress: 1, Failed: 2, Done: 3 } as const
export type DealState = Code<typeof DealState>

/** Kind of price calculation. `Fresh`: the server selects coupons. `Update`: the buyer's coupons stay selected. */
export const Calculation = { Fresh: 1, Update: 2 } as const
export type Calculation = Code<typeof Calculation>

/** Result of a payment. `Failed`: the order can't be paid any more. */
export const PayState = { Paid: 1, Unpaid: 2, Failed: 3 } as const
export type PayState = Code<typeof PayState>

/** How a presale is paid. */
export const PresaleType = { Deposit: 1, FullPrice: 2 } as const
export type PresaleType = Code<typeof PresaleType>

/** Kind of a form field for buyers of virtual goods. */
export const ReserveType = { Mobile: 1, IdentityCard: 2, Number: 3, Text: 4, Email: 5 } as const
export type ReserveType = Code<typeof ReserveType>

/** Way in which a parcel is delivered. */
export const DeliverType = { Carrier: 1, NoCarrier: 2, Waybill: 3, Supplier: 4 } as const
export type DeliverType = Code<typeof DeliverType>

/** How a delivery area is defined: by polygons on the map, or as a whole district. */
export const RangeType = { Polygons: 1, District: 2 } as const
export type RangeType = Code<typeof RangeType>
