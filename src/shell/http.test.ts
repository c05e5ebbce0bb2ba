import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { http, serverTime } from './http'

const noon = Date.parse('2026-03-05T12:00:00.400Z')

/** Lets the server respond after `delay` ms: half for the request, half for the response. The `Date` header has whole seconds. */
const answerAfter = (delay: number, ahead = 0) => vi.stubGlobal('fetch', async () => {
  vi.setSystemTime(Date.now() + delay / 2)
  const date = new Date(Date.now() + ahead).toUTCString()
  vi.setSystemTime(Date.now() + delay / 2)
  return new Response('{}', { headers: { date } })
})
const ask = () => http({ url: 'https://mall.example/' })

beforeEach(() => void vi.useFakeTimers({ now: noon }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it.each([0, 3_600_000, -86_400_000])('finds the server\'s time with a phone clock that is wrong by %s ms, even from slow responses', async (ahead) => {
  for (const delay of [80, 15_000, 300, 6000]) {
    answerAfter(delay, ahead)
    await ask()
    expect(Math.abs(serverTime() - Date.now() - ahead)).toBeLessThanOrEqual(1000 + 80)
  }
})
