import { expect, it, vi } from 'vitest'
import { feedGoods } from './feedGoods'

const block = (count: number, type = 'tuijianshangpin') => ({ type, data: { info: Array.from({ length: count }, (_, goodsId) => ({ goodsId })) } })

it('adds the goods of each block in steps of ten', () => {
  vi.useFakeTimers()
  const blocks = [block(10), block(25), block(11), block(30, 'more_tab'), { type: 'tuijianshangpin' }]
  const counts = () => blocks.slice(0, 4).map((row) => (row as ReturnType<typeof block>).data.info.length)
  const stop = feedGoods(blocks)
  const steps = [counts()]
  for (let tick = 0; tick < 4; tick++) {
    vi.advanceTimersByTime(100)
    steps.push(counts())
  }
  expect(steps).toEqual([[10, 0, 0, 30], [10, 10, 10, 30], [10, 20, 11, 30], [10, 25, 11, 30], [10, 25, 11, 30]])
  expect(vi.getTimerCount()).toBe(0)
  stop()
  vi.useRealTimers()
})
