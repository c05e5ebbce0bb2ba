import type { Code } from './code'

/** Lists of reasons that a buyer can choose from. */
export const ReasonType = { CancelOrder: 104, RefundNotReceived: 105, RefundReceived: 106, Return: 107 } as const
export type ReasonType = Code<typeof ReasonType>
