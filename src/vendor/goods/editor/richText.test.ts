import { expect, test } from 'vitest'
import { createEditor } from './richText'

test.each(['<table><tbody><tr><td>甲</td></tr></tbody></table>', '<hr>'])('adds an empty line after %s', (end) => {
  const page = document.createElement('div')
  document.body.append(page)
  const editor = createEditor(page, { placeholder: '', onInput: () => {}, onStatusChange: () => {}, onImageTap: () => {} })
  editor.setContents(document.createRange().createContextualFragment(`<p>上</p>${end}`))
  expect([...page.querySelector('.ql-editor')!.children].map(({ localName }) => localName)).toEqual(['p', expect.any(String), 'p'])
})
