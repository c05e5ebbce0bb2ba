import { InvoiceContent, InvoiceType, ReviewStatus, TitleType } from '@/api/codes/invoice'
import type { Mall } from '../mall'
import { hour } from '../time'
import { orderSn, type OrderName } from './orders'

export interface InvoiceFields {
  titleType: TitleType
  invoiceType: InvoiceType
  invoiceContent: InvoiceContent
  invoiceTitle: string
  /** Companies only. */
  companyName?: string
  taxCode: string
  registerAddr: string
  registerPhone: string
  bankName: string
  bankAccount: string
  receiverName: string
  receiverMobile: string
  receiverAddress: string
  receiverEmail: string
}
export interface InvoiceTitle extends InvoiceFields { invoiceId: number, memberId: number, isDefault: 0 | 1 }

export interface OrderInvoice {
  invoiceId: number
  orderId: number
  title: InvoiceFields
  reviewStatus: ReviewStatus
  lockStatus: 0 | 1
  createdAt: number
  amount: number
  image: string
  /** The latest first. */
  history: { time: number, text: string, remark: string }[]
}

const empty = { taxCode: '', registerAddr: '', registerPhone: '', bankName: '', bankAccount: '', receiverName: '', receiverMobile: '', receiverAddress: '', receiverEmail: 'linxiao@lumenda.example' }
const personal: InvoiceFields = { ...empty, titleType: 1, invoiceType: 1, invoiceContent: 1, invoiceTitle: '个人' }
const company: InvoiceFields = { ...empty, titleType: 2, invoiceType: 1, invoiceContent: 1, invoiceTitle: '杭州晓风文化有限公司', companyName: '杭州晓风文化有限公司', taxCode: '91330100MA2AXXXX0K' }
const special: InvoiceFields = {
  ...company, invoiceType: 2, registerAddr: '杭州市西湖区文三路 398 号', registerPhone: '0571-88001234', bankName: '杭州银行文三支行', bankAccount: '3301040160001234567',
  receiverName: '林晓', receiverMobile: '13800000001', receiverAddress: '杭州市西湖区黄龙时代广场 B 座 12 楼', receiverEmail: '',
}

/** Member 1 has one invoice title of each kind, other members have none. */
export const seedTitles = (): InvoiceTitle[] =>
  [personal, company, special].map((title, index) => ({ invoiceId: index + 1, memberId: 1, isDefault: index ? 0 : 1, ...title }))

const rows: Partial<Record<OrderName, Partial<OrderInvoice>>> = {
  invoicePending: {},
  invoiceRefused: { reviewStatus: -1, title: company },
  invoiceIssued: { reviewStatus: 1, title: company },
  invoiceLocked: { reviewStatus: 1, lockStatus: 1 },
}
const outcome = { 0: [], 1: [{ text: '商家已开票', remark: '电子发票已发送至您的邮箱' }], [-1]: [{ text: '商家拒绝开票', remark: '税号与公司名称不符，请核对后重新申请' }] }

export const seedInvoices = (mall: Mall): OrderInvoice[] => Object.entries(rows).map(([name, row], index) => {
  const { orderId, sums, doneAt } = mall.orders.find((order) => order.orderSn === orderSn(name as OrderName))!
  const createdAt = doneAt! + 5 * hour
  const invoice = { invoiceId: 101 + index, orderId, title: personal, reviewStatus: 0 as const, lockStatus: 0 as const, createdAt, amount: sums.total, ...row }
  return {
    ...invoice,
    image: invoice.reviewStatus === 1 ? '/images/invoice.png' : '',
    history: [...outcome[invoice.reviewStatus].map((step) => ({ ...step, time: createdAt + 20 * hour })), { time: createdAt, text: '买家申请开票', remark: '' }],
  }
})
