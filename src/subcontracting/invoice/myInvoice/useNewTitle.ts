import { computed, reactive, ref } from 'vue'
import { fieldsOf, isComplete, textsOf, type TitleTexts } from '../titleForm'

/** Form for a new invoice title. `titleType`: 1 a person's, 2 a company's. `invoiceType`, for companies: 1 plain, 2 VAT. */
export const useNewTitle = () => {
  const titleType = ref(1)
  const invoiceType = ref(1)
  const isDefault = ref(false)
  const forms: Record<number, TitleTexts> = reactive({ 1: { invoiceTitle: '个人' }, 2: {} })

  const texts = computed(() => forms[titleType.value]!)
  const fields = computed(() => fieldsOf({ titleType: titleType.value, invoiceType: invoiceType.value }))

  const chooseTitleType = (type: number) => {
    titleType.value = type
    for (const form of Object.values(forms)) form.receiverEmail = ''
  }
  /** Keeps the company's name and tax number, which both types of invoices need. */
  const chooseInvoiceType = (type: number) => {
    invoiceType.value = type
    const { invoiceTitle, taxCode } = forms[2]!
    forms[2] = { invoiceTitle, taxCode }
  }

  /** Returns the completed title, or undefined after an error message for a missing or wrong field. */
  const readTitle = () => {
    if (!isComplete(fields.value, texts.value)) return undefined
    const isPerson = titleType.value === 1
    const filled = textsOf(fields.value, texts.value)
    return {
      ...filled,
      titleType: titleType.value,
      invoiceType: isPerson ? 1 : invoiceType.value,
      invoiceTitle: isPerson ? filled.invoiceTitle.trim() || '个人' : filled.invoiceTitle,
      isDefault: isDefault.value ? 1 as const : 0 as const,
    }
  }
  return { titleType, invoiceType, isDefault, texts, fields, chooseTitleType, chooseInvoiceType, readTitle }
}

export type NewTitle = ReturnType<typeof useNewTitle>
