import type { Code } from './code'

/** `Recorded`: the stream has ended, but its recording isn't ready yet. */
export const LiveState = { Announced: 1, Live: 2, Recorded: 3, Replay: 4, Deleted: 5, Ended: 6 } as const
export type LiveState = Code<typeof LiveState>

/** Whether the mall allows a live stream. */
export const PlayState = { Allowed: 1, Blocked: 2 } as const
export type PlayState = Code<typeof PlayState>

/** Prize of a lucky bag, which is a prize draw in a live room. `Described`: a prize without a picture. */
export const BagPrizeType = { Goods: 1, Cash: 2, Surprise: 3, Described: 4 } as const
export type BagPrizeType = Code<typeof BagPrizeType>

/** Whether a prize has been redeemed. */
export const PrizeUse = { Unused: 0, Redeemed: 1, Expired: 2 } as const
export type PrizeUse = Code<typeof PrizeUse>
