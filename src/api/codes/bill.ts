import type { Code } from './code'

/** Next step of a bill: the store confirms it, then the mall reviews and settles it. */
export const BillState = { ToConfirm: 1, InReview: 2, ToSettle: 3, Settled: 4 } as const
export type BillState = Code<typeof BillState>
