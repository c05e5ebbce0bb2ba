import { expect, test, vi } from 'vitest'
import { createEditor } from './richText'

/** Opens the editor with this text. `onInput` gets the text after each change. */
const open = (html: string, onInput = vi.fn<(html: string) => void>()) => {
  const page = document.createElement('div')
  document.body.append(page)
  const editor = createEditor(page, { placeholder: '', onInput, onStatusChange: () => {}, onImageTap: () => {} })
  editor.setContents(document.createRange().createContextualFragment(html))
  return { editor, text: page.querySelector<HTMLElement>('.ql-editor')! }
}

test.each(['<table><tbody><tr><td>甲</td></tr></tbody></table>', '<hr>'])('adds an empty line after %s', (end) => {
  expect([...open(`<p>上</p>${end}`).text.children].map(({ localName }) => localName)).toEqual(['p', expect.any(String), 'p'])
})

test('pastes text from a website as large for buyers as in the editor', () => {
  const onInput = vi.fn<(html: string) => void>()
  const { text } = open('<p><span style="font-size: 28px">原文</span></p>', onInput)
  const data = { 'text/html': '<p style="font-size: 16px; line-height: 25.5px">面料 16px<img src="https://a.example/1.png" style="width: 300px"></p>', 'text/plain': '面料 16px' }
  const clipboardData = { getData: (type: keyof typeof data) => data[type] }
  text.dispatchEvent(Object.assign(new Event('paste', { cancelable: true }), { clipboardData }))
  const html = onInput.mock.lastCall![0]
  expect(html).toContain('font-size: 12pt')
  expect(html).toContain('line-height: 19.13pt')
  expect(html).toContain('面料 16px')
  expect(html).toContain('width="300px"')
  expect(html).toContain('font-size: 28px')
})

test('continues below a new divider', () => {
  const onInput = vi.fn<(html: string) => void>()
  const { editor } = open('', onInput)
  editor.insertText('上')
  editor.insertDivider()
  editor.insertText('下')
  expect(onInput.mock.lastCall![0]).toBe('<p>上</p><hr><p>下</p>')
})
