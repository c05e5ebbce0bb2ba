import type { Code } from './code'

/** `Problem`: a question from the store's list of frequent questions. */
export const MsgType = { Text: 1, Picture: 2, Goods: 3, Order: 4, Problem: 5 } as const
export type MsgType = Code<typeof MsgType>

export const UserType = { Member: 1, Store: 2 } as const
export type UserType = Code<typeof UserType>
