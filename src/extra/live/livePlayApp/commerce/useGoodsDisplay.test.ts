import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { liveGoodsList, type LiveGoods } from '@/api/liveGoods'
import type { RoomDetail } from '@/api/liveRoom'
import { fakeRoom } from './fakeRoom'
import { useGoodsDisplay } from './useGoodsDisplay'

vi.mock('@/api/liveGoods', () => ({ liveGoodsList: vi.fn() }))

const row = (goodsId: number, linkState = 0) => ({ goodsId, goodsName: '', linkState }) as LiveGoods
const answerWith = (...list: LiveGoods[]) => void vi.mocked(liveGoodsList).mockImplementation(async () =>
  ({ state: 200, msg: '', data: { list, pagination: { current: 1, pageSize: 100, total: 130 } } }))

let open: ReturnType<typeof fakeRoom>
const enter = (detail?: Partial<RoomDetail>) => {
  open = fakeRoom(detail)
  const { activeGoodsCard, isOut } = open.run(useGoodsDisplay)
  open.tell('activate')
  return () => activeGoodsCard.value ? `${activeGoodsCard.value.goodsId}${isOut.value ? ' leaves' : ''}` : 'none'
}
const after = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  open.leave()
  vi.useRealTimers()
})

test('the slideshow shows the goods in turn, starts over, and ends when it is stopped', async () => {
  answerWith(row(1), row(2))
  const shown = enter({ goodsSlideshowStatus: 1 })
  const seen = []
  for (const ms of [0, 5000, 800, 5000, 800]) {
    await after(ms)
    seen.push(shown())
  }
  expect(seen).toEqual(['1', '1 leaves', '2', '2 leaves', '1'])
  expect(open.room.currentLive!.liveDetail.goodsNum).toBe(130)
  open.hear('stop_slide_show')
  expect(shown()).toBe('none')
  expect(vi.getTimerCount()).toBe(0)
})

test('linked goods stay visible when the slideshow stops', async () => {
  answerWith(row(1), row(2, 1))
  const shown = enter({ goodsSlideshowStatus: 1 })
  await after(60_000)
  expect(shown()).toBe('2')
  expect(open.room.currentLive!.liveDetail.goodsSlideshowStatus).toBe(0)
  open.hear('stop_slide_show')
  expect(shown()).toBe('2')
  open.hear('live_room_state', { goodsSlideshowStatus: '1', liveId: 2 })
  open.hear('goods_pop', { liveId: 2, goodsId: 1 })
  expect(shown()).toBe('2')
  open.hear('goods_pop', '{"videoGoods":{"goodsId":"1"}}')
  expect(shown()).toBe('1')
  open.hear('goods_pop', { goodsId: 1, state: 0 })
  expect(shown()).toBe('none')
})

test('loads goods that were added to the room later, unless the viewer has left', async () => {
  answerWith(row(1))
  const shown = enter()
  await after(0)
  answerWith(row(1), row(7))
  open.hear('goods_pop', { goodsId: 7 })
  await after(0)
  expect(shown()).toBe('7')

  answerWith(row(8))
  open.hear('goods_pop', { goodsId: 8 })
  open.tell('close', { hasEnded: false })
  await after(0)
  expect(shown()).toBe('none')
})

test('the slideshow ends when the goods of the room change', async () => {
  answerWith(row(1), row(2))
  const shown = enter({ goodsSlideshowStatus: 1 })
  await after(0)
  open.hear('update_live_goods', {})
  await after(60_000)
  expect(shown()).toBe('none')
})
