import { computed, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { InvoiceContent } from '@/api/invoice'
import { onShow, onUnload, openPage, stack, storage, useOpenPage } from '@/shell'
import { L } from '@/utils/base'

/** Invoice title chosen on the invoice page, for a person or a company. */
interface InvoiceInfo { invoice_title?: string, company_name?: string, invoice_content: Id, invoiceId: Id }

/** Fields of an order that concern its invoice. */
interface InvoicedOrder { invoiceId?: Id, invoice_content?: Id, allData?: { isVatInvoice?: boolean | number } }

export const forgetInvoice = () => (['invoice_info', 'is_need_invoice'] as const).forEach((draft) => storage.remove(draft))

/** The order's invoice. It is stored on the phone only to exchange it with the invoice page, and doesn't apply to the next order. */
export const useInvoice = ({ order }: { order: InvoicedOrder }) => {
  const chosen = shallowRef<InvoiceInfo>()
  const invoice_info = computed(() => {
    if (!chosen.value) return L('不需要发票')
    const { invoice_title, company_name, invoice_content } = chosen.value
    return `${invoice_title ?? company_name ?? ''} ${Number(invoice_content) === InvoiceContent.Goods ? L('商品明细') : L('商品类别')}`
  })

  // Whether the invoice page is open above this page. This can be true from the start, because a restarted app opens its last pages again.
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
