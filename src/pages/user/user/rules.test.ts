import { expect, it } from 'vitest'
import { RoleType } from '@/api/works'
import type { SuperState } from '@/store'
import { servicesOf } from './services'
import { superStrip } from './superStrip'
import { isDueAgain } from './useSignReminder'

const on = { video_switch: '1', live_switch: '1' }
const liveAuthor = { liveState: 1, roleType: RoleType.Store }

it.each([
  ['a guest', { isMember: false, setting: on, author: liveAuthor }, []],
  ['a member', { setting: on }, ['我的作品']],
  ['a store\'s author', { setting: on, author: liveAuthor }, ['我的作品', '我的直播']],
  ['an author who may not go live', { setting: on, author: { ...liveAuthor, liveState: 0 } }, ['我的作品']],
  ['an author while lives are off', { setting: { video_switch: '0', live_switch: '0' }, author: liveAuthor }, []],
  ['a member while the daily sign-in is open', { isSignOpen: true }, ['签到中心']],
])('offers %s the right services', (_, known, more) => {
  const rows = servicesOf({ isMember: true, figures: {}, setting: { video_switch: '', live_switch: '' }, isSignOpen: false, ...known })
  expect(rows.map(({ name }) => name)).toEqual(['我的积分', '我的兑奖中心', '我的优惠券', '我的钱包', '积分订单', ...more, '我的地址'])
})

it('shows the number of waiting items beside a service, unless it is 0', () => {
  const notes = servicesOf({ isMember: true, figures: { memberIntegral: 0, toRedeemCount: 3, couponNum: 12 }, setting: on, isSignOpen: false })
  expect(notes.slice(0, 3).map(({ note }) => note || '')).toEqual(['', '待兑奖(3)', 12])
})

it.each<[SuperState | undefined, string, string]>([
  [undefined, '开通超级会员', '立即开通'],
  [1, '超级会员', '查看权益'],
  [2, '超级会员已到期', '立即续费'],
])('shows a member with the state %s the title "%s"', (isSuper, title, button) => {
  expect(superStrip(isSuper, '超级会员', '2027-03-05 10:00:00')).toMatchObject({ title, button })
})

it('shows the day on which a membership ends', () => {
  expect(superStrip(1, '', '2027-03-05 10:00:00').line).toBe('2027年03月05日到期')
  expect(superStrip(1, '', '').line).toBe('到期')
})

it.each([
  [undefined, true],
  [new Date(2025, 5, 1, 23, 59), true],
  [new Date(2025, 5, 2, 0, 0), false],
])('reminds once per calendar day; due again after %s: %s', (last, isDue) => {
  expect(isDueAgain(last?.getTime(), new Date(2025, 5, 2, 8))).toBe(isDue)
})
