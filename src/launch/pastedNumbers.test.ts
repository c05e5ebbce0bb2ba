import { expect, it } from 'vitest'
import { cleanPastedNumbers } from './pastedNumbers'

cleanPastedNumbers()

it.each([
  ['numeric', '+86 138 0013 8000', '13800138000'],
  ['numeric', '核销码：610200300400', '610200300400'],
  ['numeric', 'Tel: +86 138 0013 8000', '13800138000'],
  ['numeric', '王芳 138-0013-8000', '13800138000'],
  ['tel', '手机2：13800138000（王芳）', '13800138000'],
  ['tel', '0571-88001234转801', '0571-88001234转801'],
  // As copied from an iPhone's contacts, with invisible marks.
  ['tel', '\u202d0571 8800 1234\u202c', '057188001234'],
  ['tel', '电话：0571－88001234', '0571-88001234'],
  ['tel', '（0571）88001234', '057188001234'],
  ['tel', '0571-88001234,801', '0571-88001234,801'],
  ['decimal', '￥1,280.50', '1280.50'],
  ['decimal', '1，280元', '1280'],
  ['text', 'XL 黑色', 'XL 黑色'],
])('a field for %s content takes "%s" as "%s"', (inputMode, data, expected) => {
  const field = document.createElement('input')
  field.inputMode = inputMode
  document.body.append(field)
  field.focus()
  const isLeftToBrowser = field.dispatchEvent(new InputEvent('beforeinput', { data, bubbles: true, cancelable: true }))
  expect(isLeftToBrowser ? data : field.value).toBe(expected)
})
