import type { Id, Money } from '@/api/goods'
import type { Paged } from '@/api/paged'
import { act, ask } from '@/utils/request'

/** What an invoice is made out to; the texts that its kind doesn't need are missing. */
export interface InvoiceFields {
  /** 1 a person, 2 a company. */
  titleType: number
  /** 1 plain, 2 for VAT; a person's is always plain. */
  invoiceType: number
  /** 1 names the goods, 2 their category. */
  invoiceContent: number
  invoiceTitle: string
  taxCode?: string
  registerAddr?: string
  registerPhone?: string
  bankName?: string
  bankAccount?: string
  receiverName?: string
  receiverMobile?: string
  receiverAddress?: string
  receiverEmail?: string
}

/** One that the member keeps. */
export interface InvoiceTitle extends InvoiceFields {
  invoiceId: Id
  isDefault: number
  companyName?: string
}

export const invoiceTitles = () => ask<Paged<InvoiceTitle>>({ url: 'v3/member/front/memberInvoice/list', nothing: { list: [] } })

/** The answer is the new title's id. */
export const addInvoiceTitle = (data: InvoiceFields & { isDefault: 0 | 1 }) =>
  act<Id>({ url: 'v3/member/front/memberInvoice/add', data })

export const deleteInvoiceTitle = (invoiceIds: Id) =>
  act({ url: 'v3/member/front/memberInvoice/delete', data: { invoiceIds } })

/** How much of an order can be invoiced. */
export const orderInvoiceAmount = (orderSn: string) =>
  ask<{ orderSn: string, invoiceAmount: Money }>({ url: 'v3/member/front/memberInvoice/orderInvoiceDetail', data: { orderSn } })

export type InvoiceRequest = InvoiceFields & { orderId?: Id }
export const applyInvoice = (data: InvoiceRequest) =>
  act({ url: 'v3/member/front/memberInvoice/applyInvoice', data })

/** Has an order's invoice issued anew, under another title. */
export const updateOrderInvoice = (data: InvoiceRequest & { orderInvoiceId: Id }) =>
  act({ url: 'v3/member/front/memberInvoice/updateOrderInvoice', data })

interface Application {
  /** 1 approved, -1 refused, any other pending. */
  reviewStatus?: number
  createTime?: string
  invoiceTitle?: string
  taxCode?: string
  /** A web address; empty until it is issued. */
  invoiceImg?: string
}

/** What was asked for an order. */
export interface OrderInvoice extends Application {
  invoiceId?: Id
  /** 1 can't be issued anew. */
  lockStatus?: number
  receiverEmail?: string
  invoiceAmount?: Money
  memberInvoice?: Pick<InvoiceFields, 'titleType' | 'invoiceType'>
}
export const orderInvoice = (orderId: Id) =>
  ask<OrderInvoice>({ nothing: {}, url: 'v3/member/front/memberInvoice/orderInvoice', data: { orderId } })

export interface IssuedInvoice extends Application, Partial<Pick<InvoiceFields, 'titleType' | 'invoiceType' | 'invoiceContent'>> { actualPayment?: Money }
export const viewInvoice = (invoiceId: Id) =>
  ask<IssuedInvoice>({ url: 'v3/member/front/memberInvoice/viewInvoice', data: { invoiceId } })

export interface InvoiceStep { storeLogo?: string, storeName: string, createTime: string, historyTypeValue: string, content?: string }
export const invoiceHistory = (orderId: Id) =>
  ask<Paged<InvoiceStep>>({ url: 'v3/member/front/memberInvoice/invoiceHistory', data: { orderId } })
