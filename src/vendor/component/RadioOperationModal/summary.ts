import { L } from '@/utils/base'

/** A text between the fields of an option. */
interface TextPart { val: string }
/** Field for a whole number, stored in `OperationInputs` under `key`. */
interface InputPart { key: string, min?: number, max?: number, precision?: number, tip?: string, placeholder?: string, disabled?: boolean }
/** Fields for a start and an end date, stored as "2025-06-01" under `key` and `key1`. */
interface RangePart { key: string, key1: string, tip1?: string, tip2?: string, placeholder1?: string, placeholder2?: string }

/** An option: plain text, or text with input fields in between. */
export type OperationOption =
  | { value: string, type?: undefined, label: string }
  | { value: string, type: 'input_number', label: (TextPart | InputPart)[] }
  | { value: string, type: 'range_picker', label: (TextPart | RangePart)[] }

/** Values of the fields, by their keys. */
export type OperationInputs = Record<string, string>

/** Text that describes the chosen option, or an error message when an input is missing or wrong. */
export const summaryOf = (option: OperationOption, inputs: OperationInputs): { text: string } | { fault: string } => {
  if (!option.type) return { text: option.label }
  let text = ''
  for (const part of option.label) {
    if ('val' in part) {
      if (option.type === 'input_number') text += L(part.val)
    } else if ('key1' in part) {
      const [start, end] = [inputs[part.key], inputs[part.key1]]
      if (!start) return { fault: part.tip1 ?? L('请选择') }
      if (!end) return { fault: part.tip2 ?? L('请选择') }
      if (start > end) return { fault: (part.placeholder1 ?? L('开始时间')) + L('不能大于') + (part.placeholder2 ?? L('结束时间')) }
      text = `${start} ~ ${end}`
    } else {
      if (!inputs[part.key]) return { fault: part.tip ?? L('请输入') }
      text += inputs[part.key]
    }
  }
  return { text }
}
