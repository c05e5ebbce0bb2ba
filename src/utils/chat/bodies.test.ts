import { expect, it } from 'vitest'
import type { MsgType } from '@/api/codes/helpdesk'
import { goodsBody, pictureBox, formatMsgContent, textHtml } from './bodies'
import { emojiDetect, emojiPath } from './emoji'

const smile = `<img src="${emojiPath}emo_13.gif" alt="img">`

it.each([
  ['你好[微笑]', `你好${smile}`],
  ['[未知]和[微笑', '[未知]和[微笑'],
  ['[[微笑]', smile],
  ['[]微笑]', smile],
  ['[微笑][微笑]', smile + smile],
  ['  ', '  '],
])('replaces emoji names in "%s" by pictures', (text, content) => {
  expect(emojiDetect(text)).toBe(content)
})

it.each([
  ['尺码S<M可以吗', '尺码S&lt;M可以吗'],
  ['1<2 和 a<b>c', '1&lt;2 和 a<b>c'],
  ['a<b 且 c>d 吗', 'a&lt;b 且 c>d 吗'],
  ['尺码<M>还是<S>，<xl>呢<BR>', '尺码&lt;M>还是&lt;S>，&lt;xl>呢<BR>'],
  ['https://a.example/?id=1&copy=2 &amp; &#39;', 'https://a.example/?id=1&amp;copy=2 &amp; &#39;'],
  [`<div>你好${smile}<br/></div>`, `<div>你好${smile}<br/></div>`],
])('keeps the text "%s" readable as HTML', (content, html) => {
  expect(textHtml(content)).toBe(html)
})

it.each<[MsgType, string, string]>([
  [1, JSON.stringify({ content: `<div>你好${smile}<br></div>` }), '你好[表情]'],
  [1, JSON.stringify({ content: '满 99&nbsp;减 10 &amp; 包邮' }), '满 99 减 10 & 包邮'],
  [2, '{}', '[图片]'],
  [4, '{}', '[订单]'],
  [5, '{}', ''],
  [1, 'no JSON', ''],
])('summarizes a message of type %s with %s as "%s"', (msgType, msgContent, line) => {
  expect(formatMsgContent({ msgType, msgContent })).toBe(line)
})

it.each([
  [{ width: 300, height: 900 }, { width: 300, height: 900 }],
  [{ width: 600, height: 400 }, { width: 300, height: 200 }],
  [{}, { width: 300, height: 300 }],
])('reserves space for a picture with %o', (picture, box) => {
  expect(pictureBox(picture)).toEqual(box)
})

it('builds the message for goods from each kind of list', () => {
  const row = { goodsId: 1, goodsName: '手机', productId: 2, defaultProductId: 3, goodsImage: 'a', productImage: 'b', mainImage: 'c', goodsPrice: 4, productPrice: 5, productShowPrice: 6 }
  const sent = { goodsId: 1, goodsName: '手机', productId: 2, goodsImage: 'a', goodsPrice: 4 }
  expect(goodsBody(row, 'card')).toEqual(sent)
  expect(goodsBody(row, 'footprint')).toEqual({ ...sent, goodsPrice: 5 })
  expect(goodsBody(row, 'orderLine')).toEqual({ ...sent, goodsImage: 'b', goodsPrice: 6 })
  expect(goodsBody(row, 'recommended')).toEqual({ ...sent, productId: 3 })
  expect(goodsBody(row, 'storeGoods')).toEqual({ ...sent, goodsImage: 'c' })
})
