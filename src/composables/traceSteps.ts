import type { LogisticsTrace } from '@/api/delivery'

export interface TraceStep { title: string, text: string }

/** The stops of a parcel, the latest first. At first each tells what the carrier says, of a parcel chosen by hand rather its remark. */
export const traceSteps = ({ routeList }: LogisticsTrace, isChosen: boolean): TraceStep[] =>
  (routeList ?? []).map(({ acceptTime, acceptStation = '', remark = '' }) => ({
    title: acceptTime,
    text: isChosen ? remark || acceptStation : acceptStation || remark,
  }))
