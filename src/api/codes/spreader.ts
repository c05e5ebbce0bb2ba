import type { Code } from './code'

/** Condition for becoming a promoter. */
export const SpreaderCondition = { Application: 1, Amount: 2, Purchases: 3, GiftPack: 4 } as const
export type SpreaderCondition = Code<typeof SpreaderCondition>

/** Sort order of the goods that promoters can share. */
export const SpreaderSort = { Default: 0, Sales: 1, PriceUp: 2, PriceDown: 3, CommissionUp: 4, CommissionDown: 5 } as const
export type SpreaderSort = Code<typeof SpreaderSort>

/** Lists of a promoter's goods: those in the promoter's shop, or a ranking by commission. */
export const ShopListType = { Shop: 1, Ranking: 2 } as const
export type ShopListType = Code<typeof ShopListType>

/** `Direct`: the promoter has invited the buyer. `Indirect`: another member, invited by the promoter, has invited the buyer. */
export const SpreaderOrderType = { Direct: 1, Indirect: 2 } as const
export type SpreaderOrderType = Code<typeof SpreaderOrderType>

/** State of an application to become a promoter. */
export const ApplicationState = { InReview: 1, Accepted: 2, Refused: 3 } as const
export type ApplicationState = Code<typeof ApplicationState>

export const CommissionState = { Frozen: 1, Invalid: 2, Settled: 3 } as const
export type CommissionState = Code<typeof CommissionState>
