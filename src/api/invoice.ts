import type { Id, Money } from '@/api/goods'
import type { Paged } from '@/api/paged'
import { act, ask } from '@/utils/request'
import type { InvoiceContent, InvoiceType, ReviewStatus, TitleType } from './codes/invoice'

export * from './codes/invoice'

/** Data of an invoice. Fields that its type doesn't need are missing. */
export interface InvoiceFields {
  titleType: TitleType
  /** Persons can only get invoices of the type `Plain`. */
  invoiceType: InvoiceType
  invoiceContent: InvoiceContent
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

/** Invoice data that the member has saved for later invoices. */
export interface InvoiceTitle extends InvoiceFields {
  invoiceId: Id
  isDefault: number
  companyName?: string
}

export const invoiceTitles = () => ask<Paged<InvoiceTitle>>({ url: 'v3/member/front/memberInvoice/list', nothing: { list: [] } })

/** Returns the id of the saved invoice data. */
export const addInvoiceTitle = (data: InvoiceFields & { isDefault: 0 | 1 }) =>
  act<Id>({ url: 'v3/member/front/memberInvoice/add', data })

export const deleteInvoiceTitle = (invoiceIds: Id) =>
  act({ url: 'v3/member/front/memberInvoice/delete', data: { invoiceIds } })

/** Amount of an order that can be invoiced. */
export const orderInvoiceAmount = (orderSn: string) =>
  ask<{ orderSn: string, invoiceAmount: Money }>({ url: 'v3/member/front/memberInvoice/orderInvoiceDetail', data: { orderSn } })

export type InvoiceRequest = InvoiceFields & { orderId?: Id }
export const applyInvoice = (data: InvoiceRequest) =>
  act({ url: 'v3/member/front/memberInvoice/applyInvoice', data })

/** Requests a new invoice with other data, which replaces the earlier invoice of the order. */
export const updateOrderInvoice = (data: InvoiceRequest & { orderInvoiceId: Id }) =>
  act({ url: 'v3/member/front/memberInvoice/updateOrderInvoice', data })

interface Application {
  reviewStatus?: ReviewStatus
  createTime?: string
  invoiceTitle?: string
  taxCode?: string
  /** URL of the invoice; empty until it is issued. */
  invoiceImg?: string
}

/** The invoice requested for an order. */
export interface OrderInvoice extends Application {
  invoiceId?: Id
  /** 1: the invoice can't be replaced by a new one. */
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
