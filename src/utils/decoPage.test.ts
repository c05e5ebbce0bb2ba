import { expect, test } from 'vitest'
import { boxOf, readBlocks, readOpenScreen, rowsOf } from './decoPage'

const block = { type: 'fzx', is_show: 1 }

test.each([
  [{ data: JSON.stringify([block, null]) }, [block]],
  [{ data: '[]' }, null],
  [{ data: '' }, null],
  [{}, null],
  [undefined, null],
])('reads the blocks of %j as %j', (page, blocks) => {
  expect(readBlocks(page)).toEqual(blocks)
})

test.each(['[{"type":', '{"type":"fzx"}', '7'])('throws an error for the invalid blocks %s', (data) => {
  expect(() => readBlocks({ data })).toThrow(SyntaxError)
})

test('gives an opening screen without a height a default height', () => {
  const picture = { imgUrl: '/a.png', width: 400 }
  const { home_page_img, width, height } = readOpenScreen({ showTip: JSON.stringify([picture]) })
  expect(home_page_img).toEqual([picture])
  expect(width).toBe(400)
  expect(height).toBeGreaterThan(0)
  expect(readOpenScreen({})).toEqual({ home_page_img: [] })
})

test('uses the default margin only if none is set', () => {
  const box = (top_margin?: number | string) => boxOf({ type: 'kefu', top_margin }, 20, 0).paddingTop
  expect([box(), box(0), box('8')]).toEqual(['calc(20 * var(--rpx))', 'calc(0 * var(--rpx))', 'calc(16 * var(--rpx))'])
  expect(rowsOf({ info: [] })).toEqual([])
})
