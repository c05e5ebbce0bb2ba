import { expect, test } from 'vitest'
import { pointsBlocks, shownSubLabels } from './pointsBlocks'

test('keeps only the blocks that the points mall supports, and fills them with its own goods', () => {
  const tab = { title: '热门', data_type: 'live', info: [{ goodsName: '盖碗' }] }
  expect(pointsBlocks([
    { type: 'gonggao', show_style: 'three' } as never,
    { type: 'live' },
    { type: 'more_tab', data: [tab] },
    { type: 'tuijianshangpin' },
    { type: 'fzx' },
  ])).toEqual([{ type: 'more_tab', data: [{ ...tab, data_type: 'points' }] }, { type: 'points_goods' }, { type: 'fzx' }])
  expect(pointsBlocks(null)).toBeNull()
})

test.each([[4, 4, false], [5, 4, true], [9, 4, true], [10, 9, true]])('with %i sub-labels, shows %i (more available: %s)', (length, shown, hasMore) => {
  const labels = Array.from({ length }, (_, id) => id)
  expect(shownSubLabels(labels)).toEqual({ shown: labels.slice(0, shown), hasMore })
})
