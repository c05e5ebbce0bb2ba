import type { Code } from './code'

/** Opening hours of a store or pickup point. */
export const BusinessTimeType = { AllDay: 1, Daily: 2, ByWeekday: 3 } as const
export type BusinessTimeType = Code<typeof BusinessTimeType>

/** Sort order of nearby stores. The last two sort by the minimum amount for an order. */
export const StoreSort = { Default: 0, Distance: 1, Sales: 2, BestRated: 3, WorstRated: 4, DeliveryMinimum: 5, PickupMinimum: 6 } as const

/** Values of `isOwnStore`: run by the mall itself, or by a merchant who joined the mall. */
export const StoreOwner = { Mall: 1, Merchant: 2 } as const
export type StoreOwner = Code<typeof StoreOwner>

/** Format of the delivery and pickup times that buyers can choose: a whole day, a point in time, or a period. */
export const TimePeriodType = { Days: 1, Moments: 2, Ranges: 3 } as const
export type TimePeriodType = Code<typeof TimePeriodType>
