import type { Code } from './code'

export const TitleType = { Person: 1, Company: 2 } as const
export type TitleType = Code<typeof TitleType>

export const InvoiceType = { Plain: 1, Vat: 2 } as const
export type InvoiceType = Code<typeof InvoiceType>

/** Entries of an invoice: the single goods, or only their category. */
export const InvoiceContent = { Goods: 1, Category: 2 } as const
export type InvoiceContent = Code<typeof InvoiceContent>

export const ReviewStatus = { Refused: -1, Pending: 0, Approved: 1 } as const
export type ReviewStatus = Code<typeof ReviewStatus>
