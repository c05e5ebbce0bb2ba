import { plainMobile } from '@/utils/common'

/** Removes spaces from number fields, and the country code from a mobile number that is pasted there. The field has no room for them, and would cut the number. */
export const cleanPastedNumbers = () => document.addEventListener('beforeinput', (event) => {
  const text = event.data ?? ''
  const number = text === ' ' ? '' : plainMobile(text)
  const field = event.target as HTMLInputElement
  if (number === text || !event.cancelable || !field.matches('[inputmode=numeric], [inputmode=tel], [type=tel]')) return
  event.preventDefault()
  field.setRangeText(number, field.selectionStart!, field.selectionEnd!, 'end')
  field.dispatchEvent(new Event('input', { bubbles: true }))
})
