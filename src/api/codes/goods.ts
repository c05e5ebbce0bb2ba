import type { Code } from './code'

export const ShopType = { Ordinary: 1, SameCity: 2 } as const
export type ShopType = Code<typeof ShopType>

/** Values of `isVirtualGoods`. */
export const GoodsKind = { Physical: 1, Virtual: 2 } as const
export type GoodsKind = Code<typeof GoodsKind>

export const GoodsState = { InReview: 2, OnSale: 3, InWarehouse: 4, TakenDown: 6 } as const
export type GoodsState = Code<typeof GoodsState>

/** Promotions of goods, and other discounts of an order. */
export const PromotionType = {
  GroupBuying: 102,
  Presale: 103,
  Seckill: 104,
  LadderGroup: 105,
  /** Money off above a minimum amount. The next three are variants. */
  FullReduction: 201,
  FullReduction2: 202,
  FullReduction3: 203,
  FullReduction4: 204,
  Points: 401,
  Coupon: 402,
  FreightCoupon: 403,
} as const
export type PromotionType = Code<typeof PromotionType>

/** Sort order of goods. `Recommended`: only goods that the store recommends. */
export const GoodsSort = { Default: 0, Sales: 1, PriceUp: 3, PriceDown: 4, Popularity: 5, Recommended: 7 } as const

/** State of a spec value, given the values chosen for other specs. */
export const CheckState = { Chosen: 1, Free: 2, Unavailable: 3 } as const
export type CheckState = Code<typeof CheckState>

/** Time when virtual goods become valid. `Later`: some hours after the payment. */
export const EffectiveType = { Payment: 1, NextDay: 2, Later: 3 } as const
export type EffectiveType = Code<typeof EffectiveType>

/** How long virtual goods are valid. */
export const EffectivePeriod = { Unlimited: 1, FirstDay: 2, Days: 3, Dates: 4 } as const
export type EffectivePeriod = Code<typeof EffectivePeriod>
