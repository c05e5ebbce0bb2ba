import { expect, test } from 'vitest'
import { summaryOf, type OperationOption } from './summary'

const hours: OperationOption = { value: '3', type: 'input_number', label: [{ val: '付款完成后' }, { key: 'hour', tip: '请输入小时数' }, { val: '小时后生效' }] }
const span: OperationOption = { value: '4', type: 'range_picker', label: [{ val: '固定有效时长' }, { key: 'from', key1: 'until', tip1: '请选择开始时间', tip2: '请选择结束时间' }] }

test.each([
  [{ value: '1', label: '长期有效' }, {}, { text: '长期有效' }],
  [hours, { hour: '5' }, { text: '付款完成后5小时后生效' }],
  [hours, { hour: '0' }, { text: '付款完成后0小时后生效' }],
  [hours, {}, { fault: '请输入小时数' }],
  [span, { until: '2025-06-01' }, { fault: '请选择开始时间' }],
  [span, { from: '2025-06-02' }, { fault: '请选择结束时间' }],
  [span, { from: '2025-06-02', until: '2025-06-01' }, { fault: '开始时间不能大于结束时间' }],
  [span, { from: '2025-06-01', until: '2025-06-01' }, { text: '2025-06-01 ~ 2025-06-01' }],
] satisfies [OperationOption, Record<string, string>, object][])('%j with %j', (option, inputs, summary) => {
  expect(summaryOf(option, inputs)).toEqual(summary)
})
