import { expect, it, vi } from 'vitest'
import { useStore } from '@/store'
import { fakeMall } from './fakeMall'
import { captureSession, expireSession, needsRefresh, refreshSession } from './session'

const now = 1_700_000_000_000
const life = 58 * 60 * 1000

it.each([
  ['just short of 58 minutes old', false, now - life + 1],
  ['58 minutes old', true, now - life],
  ['from the future', true, now + 1],
  ['of unknown age', true, undefined],
  ['of unreadable age', true, 'soon'],
  ['with the time 0', true, 0],
])('a token %s needs a refresh: %s', (_, expected, time) => {
  vi.setSystemTime(now)
  useStore().saveUser({ member_access_token: 'a', member_refresh_token: 'r', member_token_time: time as number })
  expect(needsRefresh(captureSession('member'))).toBe(expected)
  expect(needsRefresh(captureSession('vendor'))).toBe(false)
  vi.useRealTimers()
})

it('neither refreshes nor ends the login for a request of an earlier login', async () => {
  const mall = fakeMall()
  const store = useStore()
  store.login(mall.tokens('member'))
  const former = captureSession('member')
  store.logout()
  store.login(mall.tokens('member'))
  expect(await refreshSession(former)).toEqual({ state: 266, msg: '登录状态已变化，请重试' })
  expireSession(former)
  expect(mall.log).toEqual([])
  expect(store.hasLogin).toBe(true)
  vi.unstubAllGlobals()
})
