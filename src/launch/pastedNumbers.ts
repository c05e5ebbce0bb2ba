import { plainMobile } from '@/utils/common'

/**
 * Removes the currency and the thousands separators of an amount: "1,280" would become 1. In a phone number, a comma stands before the extension.
 * Removes the words beside other numbers, as in "核销码：610200300400" or "王芳 13800138000". A word before an extension stays.
 */
const cleaned = (text: string, isAmount: boolean) => {
  // iPhones add invisible marks to phone numbers that are copied from the contacts. Documents write landline numbers with brackets and wide dashes.
  const bare = text.replace(/[\s()（）\u202a-\u202e]/g, '').replace(/[－—–]/g, '-')
  return isAmount ? bare.replace(/^[￥¥]|元$|[,，](?=\d{3})/g, '') : plainMobile(bare.replace(/^(?:.*[:：]|[^\d+]*)(\+?\d[\d-]*)\D*$/, '$1'))
}

/**
 * Removes spaces from number fields, and the country code from a mobile number that is pasted there. The field has no room for them, and would cut the number.
 * A pasted number that fills the field replaces the number that is there.
 */
export const cleanPastedNumbers = () => document.addEventListener('beforeinput', (event) => {
  const text = event.data ?? ''
  const field = event.target as HTMLInputElement
  const number = cleaned(text, field.inputMode === 'decimal')
  const isWhole = number.length === field.maxLength
  if (number === text && !isWhole || !event.cancelable || !field.matches('[inputmode=numeric], [inputmode=tel], [inputmode=decimal]:not([type=number])')) return
  event.preventDefault()
  if (isWhole) field.select()
  field.setRangeText(number, field.selectionStart!, field.selectionEnd!, 'end')
  field.dispatchEvent(new Event('input', { bubbles: true }))
})
