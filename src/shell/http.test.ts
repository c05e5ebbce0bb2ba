import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { http, serverTime, uploadFile, type TransportError } from './http'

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

it.each([
  ['a video of 18 MB in three minutes', 1, 18e6, 175, 'stored'],
  ['nine photos of 4 MB at once in a minute', 9, 4e6, 60, 'stored'],
  ['a small picture in 25 seconds', 1, 1e5, 25, 'uploadFile:fail timeout'],
])('uploads over a slow connection: %s', async (_, count, size, seconds, outcome) => {
  vi.stubGlobal('fetch', async () => new Response(new Uint8Array(size)))
  vi.stubGlobal('XMLHttpRequest', class {
    upload = {}
    responseText = 'stored'
    onload = () => {}
    open() {}
    abort() {}
    send() { setTimeout(() => this.onload(), seconds * 1000) }
  })
  const upload = () => uploadFile({ url: 'https://mall.example/', filePath: 'blob:1', name: 'file' }).then(({ data }) => data, ({ errMsg }: TransportError) => errMsg)
  const outcomes = Promise.all(Array.from({ length: count }, upload))
  await vi.waitFor(() => expect(vi.getTimerCount()).toBe(2 * count))
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  expect(new Set(await outcomes)).toEqual(new Set([outcome]))
})
