import { computed, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { onShow, onUnload, openPage, stack, storage, useOpenPage } from '@/shell'
import { L } from '@/utils/base'

/** The title that the invoice page has left: a person's or a company's. */
interface InvoiceInfo { invoice_title?: string, company_name?: string, invoice_content: Id, invoiceId: Id }

/** What an order must hold to have an invoice. */
interface InvoicedOrder { invoiceId?: Id, invoice_content?: Id, allData?: { isVatInvoice?: boolean | number } }

export const forgetInvoice = () => (['invoice_info', 'is_need_invoice'] as const).forEach((draft) => storage.remove(draft))

/** The invoice that goes with the order. The phone keeps it only for the invoice page: it isn't for the next order. */
export const useInvoice = ({ order }: { order: InvoicedOrder }) => {
  const chosen = shallowRef<InvoiceInfo>()
  const invoice_info = computed(() => {
    if (!chosen.value) return L('不需要发票')
    const { invoice_title, company_name, invoice_content } = chosen.value
    return `${invoice_title ?? company_name ?? ''} ${Number(invoice_content) === 1 ? L('商品明细') : L('商品类别')}`
  })

  // Built anew below the invoice page, after the phone had ended the app, it still waits for the choice.
  let isChoosing = stack.at(-1) !== useOpenPage()
  const toInvoice = () => {
    isChoosing = true
    storage.set('is_need_invoice', Boolean(chosen.value))
    storage.set('invoice_info', chosen.value ?? '')
    openPage('/subcontracting/invoice/myInvoice', { isVatInvoice: order.allData?.isVatInvoice ? 1 : 0 })
  }
  onShow(() => {
    if (!isChoosing) return
    isChoosing = false
    const isNeeded = storage.get<boolean>('is_need_invoice')
    chosen.value = isNeeded ? storage.get<InvoiceInfo | ''>('invoice_info') || undefined : undefined
    order.invoiceId = chosen.value?.invoiceId
    order.invoice_content = chosen.value?.invoice_content
  })
  onUnload(forgetInvoice)

  return { invoice_info, toInvoice }
}
