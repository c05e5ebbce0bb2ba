import type { Code } from './code'

export const BalanceChange = { Income: 1, Expense: 2 } as const
export type BalanceChange = Code<typeof BalanceChange>

/** State of a withdrawal; `Refused` and `Failed` are shown alike. */
export const WithdrawState = { InProgress: 1, Paid: 2, Refused: 3, Failed: 4 } as const
export type WithdrawState = Code<typeof WithdrawState>

export const RechargePayState = { Unpaid: 1, Paid: 2 } as const
export type RechargePayState = Code<typeof RechargePayState>
