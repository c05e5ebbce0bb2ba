import type { Code } from './code'

/** Kind of address that receives a verification code. */
export const VerifyType = { Email: 1, Mobile: 2 } as const
export type VerifyType = Code<typeof VerifyType>
