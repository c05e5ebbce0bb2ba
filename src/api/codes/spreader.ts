import type { Code } from './code'

/** Condition for becoming a promoter. */
export const SpreaderCondition = { Application: 1, Amount: 2, Purchases: 3, GiftPack: 4 } as const
export type SpreaderCondition = Code<typeof SpreaderCondition>

/** State of an application to become a promoter. */
export const ApplicationState = { InReview: 1, Accepted: 2, Refused: 3 } as const
export type ApplicationState = Code<typeof ApplicationState>

export const CommissionState = { Frozen: 1, Invalid: 2, Settled: 3 } as const
export type CommissionState = Code<typeof CommissionState>
