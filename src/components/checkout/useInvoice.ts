import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import { onShow, onUnload, openPage, storage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'

/** The title that the invoice page has left: a person's or a company's. */
interface InvoiceInfo { invoice_title?: string, company_name?: string, invoice_content: Id, invoiceId: Id }

/** What an order must hold to have an invoice. */
interface InvoicedOrder { invoiceId?: Id, invoice_content?: Id, allData?: { isVatInvoice?: boolean | number } }

/** What the invoice page has left for one order isn't for the next one. */
export const forgetInvoice = () => (['invoice_info', 'is_need_invoice'] as const).forEach(storage.remove)

/** The invoice that goes with the order. */
export const useInvoice = ({ order }: { order: InvoicedOrder }) => {
  const invoiceTitle = ref('')
  const invoice_info = computed(() => {
    if (!order.invoiceId) return L('不需要发票')
    return `${invoiceTitle.value} ${Number(order.invoice_content) === 1 ? L('商品明细') : L('商品类别')}`
  })

  const readInvoice = () => {
    const info = storage.get<InvoiceInfo | ''>('invoice_info')
    if (!info) return
    invoiceTitle.value = info.invoice_title ?? info.company_name ?? ''
    order.invoiceId = info.invoiceId
    order.invoice_content = info.invoice_content
  }
  forgetInvoice()
  onUnload(forgetInvoice)

  // Other pages forget the choice for orders of their own: only the invoice page changes this one's.
  let isChoosing = false
  onShow(() => {
    if (!isChoosing) return
    isChoosing = false
    if (!storage.get('is_need_invoice')) order.invoiceId = order.invoice_content = undefined
    readInvoice()
  })

  const toInvoice = () => {
    isChoosing = true
    openPage('/subcontracting/invoice/myInvoice', { isVatInvoice: order.allData?.isVatInvoice ? 1 : 0 })
  }
  return { invoice_info, toInvoice }
}
