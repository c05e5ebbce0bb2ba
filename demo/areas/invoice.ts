import type { Endpoints } from '../answer'
import type { Mall } from '../mall'

export interface InvoiceTitle { invoiceId: number, memberId: number, invoiceTitle: string }

declare module '../mall' {
  interface Mall { invoiceTitles: InvoiceTitle[] }
}

export const seed = (mall: Mall) => void (mall.invoiceTitles = [])

export const endpoints: Endpoints = {
  'GET v3/member/front/memberInvoice/list': ({ mall, member }) => ({ list: mall.invoiceTitles.filter((row) => row.memberId === member.memberId) }),
}
