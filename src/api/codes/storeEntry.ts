import type { Code } from './code'

export const ApplyStep = { InReview: 1, FeeDue: 2, Refused: 3, Open: 4 } as const
export type ApplyStep = Code<typeof ApplyStep>
