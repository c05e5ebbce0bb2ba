import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { endBag } from '@/api/liveGoods'
import type { LuckyBag } from '@/api/liveRoom'
import { toast } from '@/shell'
import { useStore } from '@/store'
import { fakeRoom } from './fakeRoom'
import { useLuckyBag } from './useLuckyBag'

vi.mock('@/api/liveGoods', () => ({ endBag: vi.fn(async () => ({})) }))
vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), toast: vi.fn() }))

let open: ReturnType<typeof fakeRoom>
const enter = (bag: Partial<LuckyBag> = {}) => {
  open = fakeRoom()
  const luckyBag = open.run(useLuckyBag)
  open.hear('bag_msg', { bagId: 5, remainingSeconds: 60, ...bag })
  return luckyBag
}
const after = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const sent = () => open.sent.map(([event]) => event)
const told = () => vi.mocked(toast).mock.calls.map(([text]) => text)

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(toast).mockClear()
  vi.mocked(endBag).mockClear()
  useStore().saveUser({ memberId: 12 })
})
afterEach(() => {
  open.leave()
  vi.useRealTimers()
})

test('one tap comments and joins as soon as the viewer follows the author', async () => {
  const luckyBag = enter({ hasTask: 1, taskContent: '12', taskContentStr: ' 加油 ' })
  const comment = vi.spyOn(open.room, 'comment')
  luckyBag.openBag()
  await after(0)
  open.hear('cy_msg', [3, 4])
  expect([luckyBag.dialogVisible, luckyBag.joined]).toEqual([true, false])

  void luckyBag.handleJoinClick()
  await after(3000)
  open.room.currentAuthorFollow = true
  await after(0)
  expect(sent()).toEqual(['is_cy'])

  open.room.currentAuthorFollow = false
  await after(0)
  void luckyBag.handleJoinClick()
  open.room.currentAuthorFollow = true
  await after(0)
  expect(comment).toHaveBeenCalledWith('加油')
  expect(sent()).toEqual(['is_cy', 'hit_bag'])
  open.hear('hit_bag_result', { bag_id: 5, joined: 0 })
  await after(500)
  open.hear('cy_msg', '["12"]')
  expect([luckyBag.joined, luckyBag.dialogVisible, told()]).toEqual([true, false, ['参与成功']])
})

test('without a response, requests the state twice after opening and three times after joining', async () => {
  const luckyBag = enter()
  luckyBag.openBag()
  await after(4000)
  expect([sent(), told()]).toEqual([['is_cy', 'is_cy'], ['参与状态查询失败，请稍后重试']])
  void luckyBag.handleJoinClick()
  await after(7000)
  expect(sent().slice(2)).toEqual(['hit_bag', 'is_cy', 'is_cy', 'is_cy'])
  expect([told()[1], luckyBag.joining]).toEqual(['参与状态确认失败，请稍后重试', false])
})

test('a new bag can be joined while the comment for the previous bag is being sent', async () => {
  const luckyBag = enter({ hasTask: 1, taskContent: '2', taskContentStr: '加油' })
  vi.spyOn(open.room, 'comment').mockReturnValue(new Promise(() => {}))
  void luckyBag.handleJoinClick()
  open.hear('bag_msg', { bagId: 6, remainingSeconds: 60 })
  void luckyBag.handleJoinClick()
  expect(open.sent).toMatchObject([['hit_bag', { bag_id: 6 }]])
})

test('reports the end of a bag once, and shows the draw only to participants', async () => {
  const luckyBag = enter({ joined: true, remainingSeconds: 10 })
  await after(8500)
  open.hear('bag_msg', { bagId: 5, remainingSeconds: 2 })
  await after(2500)
  expect(sent()).toEqual(['end_bag'])
  expect(endBag).toHaveBeenCalledExactlyOnceWith(5, 1)
  expect(luckyBag.bagVisible).toBe(false)
  open.hear('lottery_msg', { member_id: '3,12' })
  expect([luckyBag.dialogVisible, luckyBag.dialogMode]).toEqual([true, 'win'])

  open.hear('bag_msg', { bagId: 6, remainingSeconds: 60 })
  expect(luckyBag.drawnBag).toMatchObject({ bagId: 5 })
  luckyBag.closeDialog()
  open.hear('lottery_msg', { member_id: '12' })
  expect(luckyBag.dialogVisible).toBe(false)
})

test('reports that the viewer has left, and restores the bag from the live\'s details', async () => {
  const luckyBag = enter()
  open.tell('disconnect')
  open.tell('hide')
  expect(open.sent).toEqual([['out_live', { live_id: 1, bag_id: 5, member_id: 12 }]])
  expect(luckyBag.bagVisible).toBe(false)
  Object.assign(open.room.currentLive!.liveDetail, { currentBagInfo: { bagId: 5, remainTime: 30 }, currentBagJoined: true })
  open.tell('detail')
  expect([luckyBag.bagVisible, luckyBag.joined, luckyBag.countdownText]).toEqual([true, true, '00:30'])
})
