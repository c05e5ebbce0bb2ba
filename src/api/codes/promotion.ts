import type { Code } from './code'

export const CouponType = { Amount: 1, Discount: 2, RandomAmount: 3, Freight: 4 } as const
export type CouponType = Code<typeof CouponType>

/** The only state in which members can claim a store's coupon. */
export const CouponState = { Receivable: 3 } as const

/** Whether the member can claim a coupon. */
export const ReceivedState = { Claimable: 1, Claimed: 2, NoneLeft: 3 } as const
export type ReceivedState = Code<typeof ReceivedState>

export const UseState = { Unused: 1, Used: 2, Expired: 3 } as const
export type UseState = Code<typeof UseState>

/** Goods for which a coupon is valid. */
export const UseType = { AllGoods: 1, Goods: 2, Categories: 3 } as const
export type UseType = Code<typeof UseType>

/** Where a coupon is valid. `Takeaway`: in same-city stores. Any other code: in ordinary stores. */
export const UseRange = { Takeaway: 2 } as const

/** Whether the member has checked in on a day. */
export const SignState = { Open: 1, Signed: 2 } as const
export type SignState = Code<typeof SignState>

/** State of all activities except group buying. */
export const ActivityState = { Upcoming: 1, Running: 2, Over: 3 } as const
export type ActivityState = Code<typeof ActivityState>

/** State of group buying. */
export const SpellState = { Upcoming: 0, Running: 1, Over: 2 } as const
export type SpellState = Code<typeof SpellState>
