import type { Code } from './code'

export const DrawType = { Grid: 1, Wheel: 2, ScratchCard: 3, Shake: 4, FlipCards: 5 } as const
export type DrawType = Code<typeof DrawType>

/** Any other code: a coupon. */
export const PrizeType = { Points: 1 } as const

/** Period for which a member's number of draws is limited. Any other code: the whole activity. */
export const RuleType = { Day: 1 } as const
