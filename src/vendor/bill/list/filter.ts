import type { BillFilter } from '@/api/bill'

/** Choices in the filter drawer. A preset period (`payTime`) and a custom creation date exclude each other. */
export interface BillChoices {
  payTime?: number
  created: { startTime?: string, endTime?: string }
  settled: { startTime?: string, endTime?: string }
}
export const noChoices = (): BillChoices => ({ created: {}, settled: {} })

const from = (day?: string) => day ? `${day} 00:00:00` : undefined
const until = (day?: string) => day ? `${day} 23:59:59` : undefined

/** Request parameters of the filter, without empty ones. */
export const billFilter = ({ payTime, created, settled }: BillChoices): BillFilter => {
  const all = {
    payTime, createTimeStart: from(created.startTime), createTimeEnd: until(created.endTime), startTime: from(settled.startTime), endTime: until(settled.endTime),
  }
  return Object.fromEntries(Object.entries(all).filter(([, value]) => value !== undefined))
}
