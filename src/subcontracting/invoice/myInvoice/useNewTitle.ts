import { computed, reactive, ref } from 'vue'
import { InvoiceType, TitleType } from '@/api/invoice'
import { fieldsOf, isComplete, textsOf, type TitleTexts } from '../titleForm'

/** Data of the form for a new invoice title. Only companies can choose the `invoiceType`. */
export const useNewTitle = () => {
  const titleType = ref<TitleType>(TitleType.Person)
  const invoiceType = ref<InvoiceType>(InvoiceType.Plain)
  const isDefault = ref(false)
  const forms: Record<TitleType, TitleTexts> = reactive({ [TitleType.Person]: { invoiceTitle: '个人' }, [TitleType.Company]: {} })

  const texts = computed(() => forms[titleType.value])
  const fields = computed(() => fieldsOf({ titleType: titleType.value, invoiceType: invoiceType.value }))

  const chooseTitleType = (type: TitleType) => {
    titleType.value = type
    for (const form of Object.values(forms)) form.receiverEmail = ''
  }
  /** Keeps the company's name and tax number, which both types of invoices need. */
  const chooseInvoiceType = (type: InvoiceType) => {
    invoiceType.value = type
    const { invoiceTitle, taxCode } = forms[TitleType.Company]
    forms[TitleType.Company] = { invoiceTitle, taxCode }
  }

  /** Returns the new title. If a field is missing or wrong, shows an error message and returns undefined. */
  const readTitle = () => {
    if (!isComplete(fields.value, texts.value)) return undefined
    const isPerson = titleType.value === TitleType.Person
    const filled = textsOf(fields.value, texts.value)
    return {
      ...filled,
      titleType: titleType.value,
      invoiceType: isPerson ? InvoiceType.Plain : invoiceType.value,
      invoiceTitle: isPerson ? filled.invoiceTitle.trim() || '个人' : filled.invoiceTitle,
      isDefault: isDefault.value ? 1 as const : 0 as const,
    }
  }
  return { titleType, invoiceType, isDefault, texts, fields, chooseTitleType, chooseInvoiceType, readTitle }
}

export type NewTitle = ReturnType<typeof useNewTitle>
