import type { Code } from './code'

export const AfterSaleState = {
  RefundRequested: 100,
  ReturnRequested: 101,
  /** The buyer has sent the goods back. */
  GoodsSentBack: 102,
  RefusedByStore: 103,
  /** Under review by the mall. */
  InReview: 200,
  /** The buyer has to send the goods back. */
  ToSendBack: 201,
  Closed: 202,
  /** Under review by the mall, after the store has received the goods. */
  GoodsReceived: 203,
  Refunded: 300,
} as const
export type AfterSaleState = Code<typeof AfterSaleState>

export const AfsType = { Return: 1, Exchange: 2, RefundOnly: 3 } as const
export type AfsType = Code<typeof AfsType>

/** Way of returning goods. `Courier`: a courier collects them. `Buyer`: the buyer sends them. */
export const ExpressType = { Courier: 0, Buyer: 1 } as const
export type ExpressType = Code<typeof ExpressType>

/** Kind of an after-sale request, in responses that sellers get. */
export const RefundType = { RefundOnly: 1, Return: 2 } as const
export type RefundType = Code<typeof RefundType>
