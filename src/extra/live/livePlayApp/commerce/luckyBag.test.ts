import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { LuckyBag } from '@/api/liveRoom'
import { countdownText, hasWon, joinText, secondsLeft } from './luckyBag'

const bag = (own: Partial<LuckyBag>): LuckyBag => ({ bagId: 1, ...own })
const now = new Date(2026, 0, 1, 12, 0, 0).getTime()
beforeAll(() => void vi.useFakeTimers({ now }))
afterAll(() => void vi.useRealTimers())

test.each<[Partial<LuckyBag>, string]>([
  [{ bagEndTime: now + 75_900 }, '01:15'],
  [{ bagEndTime: String(now / 1000 + 75) }, '01:15'],
  [{ endTime: '2026-01-01 13:30:00' }, '90:00'],
  [{ bagEndTime: 'soon', remainTime: 75 }, '01:15'],
  [{ bagEndTime: now - 1000, remainingSeconds: 75 }, '00:00'],
])('the countdown of a bag with %o shows %s', (own, text) => expect(countdownText(secondsLeft(bag(own)))).toBe(text))

const idle = { isFollow: false, commentSent: false, joining: false, joined: false }
const both = { hasTask: 1, taskContent: '1,2' }
test.each([
  [{}, {}, '立即参与'],
  [{ taskContent: '1' }, {}, '立即参与'],
  [both, {}, '点击关注参与'],
  [both, { isFollow: true }, '一键发送评论并参与'],
  [{ hasTask: 1, taskContent: '2' }, {}, '一键发送评论参与'],
  [both, { isFollow: true, commentSent: true }, '立即参与'],
  [both, { joined: true }, '参与成功 等待开奖'],
  [both, { joined: true, joining: true }, '参与中...'],
])('with %o and %o the button says %s', (own, state, text) => expect(joinText(bag(own), { ...idle, ...state })).toBe(text))

test.each([
  ['12,,34', 34, true],
  [[12, '34'], '12', true],
  ['134', 34, false],
  [undefined, undefined, false],
])('the winners %o include member %o: %s', (winners, memberId, isIt) => expect(hasWon(winners, memberId)).toBe(isIt))
