import { OrderState } from '@/api/codes/business'
import { InvoiceType, ReviewStatus, TitleType } from '@/api/codes/invoice'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Order } from '../records'
import { storeOf } from '../rules/stores'
import { seedInvoices, seedTitles, type InvoiceTitle, type OrderInvoice } from '../seed/invoices'
import { timeText } from '../time'

declare module '../mall' {
  interface Mall {
    /** Names and tax data that members have saved for their invoices. */
    invoiceTitles: InvoiceTitle[]
    /** Invoices requested after the purchase. */
    invoices: OrderInvoice[]
  }
}

export const seed = (mall: Mall) => {
  mall.invoiceTitles = seedTitles()
  mall.invoices = seedInvoices(mall)
}

const nextId = (rows: { invoiceId: number }[]) => Math.max(0, ...rows.map((row) => row.invoiceId)) + 1

/** Reads and checks an invoice title from the request. */
const titleOf = ({ data }: Context) => {
  const { invoiceTitle = '', taxCode = '', registerAddr = '', registerPhone = '', bankName = '', bankAccount = '', receiverName = '', receiverMobile = '', receiverAddress = '', receiverEmail = '' } = data
  const isCompany = Number(data.titleType) === TitleType.Company
  if (!invoiceTitle) refuse(isCompany ? '请输入公司名称' : '请输入发票抬头')
  if (isCompany && !taxCode) refuse('请输入纳税人识别号')
  return {
    titleType: isCompany ? 2 as const : 1 as const,
    invoiceType: Number(data.invoiceType) === InvoiceType.Vat ? InvoiceType.Vat : InvoiceType.Plain,
    invoiceContent: data.invoiceContent === '2' ? 2 as const : 1 as const,
    invoiceTitle, ...isCompany && { companyName: invoiceTitle },
    taxCode, registerAddr, registerPhone, bankName, bankAccount, receiverName, receiverMobile, receiverAddress, receiverEmail,
  }
}

const add = (context: Context) => {
  const { mall, member, data } = context
  const isDefault = data.isDefault === '1' ? 1 : 0
  if (isDefault) for (const row of mall.invoiceTitles) if (row.memberId === member.memberId) row.isDefault = 0
  const invoiceId = nextId(mall.invoiceTitles)
  mall.invoiceTitles.unshift({ invoiceId, memberId: member.memberId, isDefault, ...titleOf(context) })
  return told('保存成功', invoiceId)
}

const ownOrder = ({ mall, member, data }: Context): Order =>
  mall.orders.find((row) => row.memberId === member.memberId && (row.orderId === Number(data.orderId) || row.orderSn === data.orderSn)) ?? refuse('订单不存在')

const amountOf = ({ sums }: Order) => sums.total

const apply = (context: Context) => {
  const { mall, data, now } = context
  const order = ownOrder(context)
  const known = mall.invoices.find((row) => row.orderId === order.orderId)
  if (known?.lockStatus) refuse('发票已锁定，无法再次申请')
  if (order.state !== OrderState.Completed) refuse('订单完成后才能申请发票')
  const invoice: OrderInvoice = {
    invoiceId: known?.invoiceId ?? nextId(mall.invoices), orderId: order.orderId, title: titleOf(context), reviewStatus: ReviewStatus.Pending, lockStatus: 0, createdAt: now, amount: amountOf(order), image: '',
    history: [{ time: now, text: data.orderInvoiceId ? '买家申请换开发票' : '买家申请开票', remark: '' }, ...known?.history ?? []],
  }
  mall.invoices = [invoice, ...mall.invoices.filter((row) => row !== known)]
  return told('已提交，请等待审核')
}

const invoiceRow = ({ invoiceId, title, reviewStatus, lockStatus, createdAt, amount, image }: OrderInvoice, origin: string) => ({
  ...title,
  invoiceId,
  reviewStatus,
  lockStatus,
  createTime: timeText(createdAt),
  invoiceAmount: amount,
  actualPayment: amount,
  invoiceImg: image && origin + image,
  memberInvoice: title,
})

export const endpoints: Endpoints = {
  'GET v3/member/front/memberInvoice/list': ({ mall, member }) => ({ list: mall.invoiceTitles.filter((row) => row.memberId === member.memberId) }),
  'POST v3/member/front/memberInvoice/add': add,
  'POST v3/member/front/memberInvoice/delete': ({ mall, member, data }) => {
    const ids = data.invoiceIds.split(',').map(Number)
    mall.invoiceTitles = mall.invoiceTitles.filter((row) => row.memberId !== member.memberId || !ids.includes(row.invoiceId))
    return told('删除成功')
  },

  'GET v3/member/front/memberInvoice/orderInvoiceDetail': (context) => {
    const order = ownOrder(context)
    return { orderSn: order.orderSn, invoiceAmount: amountOf(order) }
  },
  'POST v3/member/front/memberInvoice/applyInvoice': apply,
  'POST v3/member/front/memberInvoice/updateOrderInvoice': apply,
  'GET v3/member/front/memberInvoice/orderInvoice': (context) => {
    const { orderId } = ownOrder(context)
    const invoice = context.mall.invoices.find((row) => row.orderId === orderId)
    return invoice ? invoiceRow(invoice, context.origin) : null
  },
  'GET v3/member/front/memberInvoice/viewInvoice': ({ mall, data, origin }) =>
    invoiceRow(mall.invoices.find((row) => row.invoiceId === Number(data.invoiceId)) ?? refuse('发票不存在'), origin),
  'GET v3/member/front/memberInvoice/invoiceHistory': (context) => {
    const { mall } = context
    const { orderId, storeId } = ownOrder(context)
    const store = storeOf(mall, storeId)
    const history = mall.invoices.find((row) => row.orderId === orderId)?.history ?? []
    return {
      // Steps taken by the buyer have no store logo.
      list: history.map(({ time, text, remark }) => ({
        storeLogo: text.startsWith('买家') ? '' : `/images/store/${store.motif}.png`, storeName: store.storeName, createTime: timeText(time), historyTypeValue: text, content: remark,
      })),
    }
  },
}

export const actions: Actions = {
  invoice: {
    label: '商家审核发票（1 通过，-1 拒绝）',
    fields: { orderSn: '', reviewStatus: '1' },
    run: (mall, { orderSn, reviewStatus }) => {
      const order = mall.orders.find((row) => row.orderSn === orderSn)
      const invoice = mall.invoices.find((row) => row.orderId === order?.orderId) ?? refuse('没有该订单的发票申请')
      const isGood = Number(reviewStatus) === ReviewStatus.Approved
      Object.assign(invoice, { reviewStatus: isGood ? 1 : -1, image: isGood ? '/images/invoice.png' : '' })
      invoice.history.unshift({ time: mall.clock.now(), text: isGood ? '商家已开票' : '商家拒绝开票', remark: isGood ? '' : '抬头有误，请核对后重新申请' })
    },
  },
}
