import type { Code } from './code'

export const ApplyStep = { InReview: 1, FeeDue: 2, Refused: 3, Open: 4 } as const
export type ApplyStep = Code<typeof ApplyStep>

/** Kind of applicant, as text: pages pass the code in their URLs. */
export const EnterType = { Person: '0', Company: '1' } as const
export type EnterType = Code<typeof EnterType>
