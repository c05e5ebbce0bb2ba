import type { Code } from './code'

/** Opening hours of a store or pickup point. */
export const BusinessTimeType = { AllDay: 1, Daily: 2, ByWeekday: 3 } as const
export type BusinessTimeType = Code<typeof BusinessTimeType>

/** Format of bookable times. */
export const TimePeriodType = { Days: 1, Moments: 2, Ranges: 3 } as const
export type TimePeriodType = Code<typeof TimePeriodType>
