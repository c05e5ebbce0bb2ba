import type { LogisticsTrace } from '@/api/delivery'

export interface TraceStep { title: string, text: string }

/** Tracking steps of a parcel, the latest first. `isChosen`: the user has selected the parcel, so a step's remark takes precedence over the carrier's text. */
export const traceSteps = ({ routeList }: LogisticsTrace, isChosen: boolean): TraceStep[] =>
  (routeList ?? []).map(({ acceptTime, acceptStation = '', remark = '' }) => ({
    title: acceptTime,
    text: isChosen ? remark || acceptStation : acceptStation || remark,
  }))
