import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { memberSettings } from '@/api/member'
import { TransportError } from '@/shell'
import { useStore } from '@/store'
import { getMemberConfig } from './memberConfig'

vi.mock('@/api/member')
const answer = vi.mocked(memberSettings)
const row = (value: string, imageUrl = '') => ({ name: '', value, imageUrl })

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  answer.mockReset()
  vi.useRealTimers()
})

it('reads what several pages ask for in one call, once 300 ms have passed quietly', async () => {
  answer.mockResolvedValue({ state: 200, msg: '', data: [row('1'), row('old', 'picture'), row('3')] })
  const first = getMemberConfig(['a', 'b'])
  await vi.advanceTimersByTimeAsync(299)
  const second = getMemberConfig(['b', 'c'])
  await vi.advanceTimersByTimeAsync(299)
  expect(answer).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(answer.mock.calls).toEqual([[['a', 'b', 'c']]])
  const settings = { a: '1', b: 'picture', c: '3' }
  expect(await Promise.all([first, second])).toEqual([settings, settings])
  expect(useStore().memberConfig).toEqual(settings)
})

it('starts another call for names that come while one is read', async () => {
  answer.mockImplementation(async (names) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return { state: 200, msg: '', data: names.map((name) => row(`value of ${name}`)) }
  })
  const first = getMemberConfig(['a'])
  await vi.advanceTimersByTimeAsync(500)
  const second = getMemberConfig(['b'])
  await vi.advanceTimersByTimeAsync(2000)
  expect(await first).toEqual({ a: 'value of a' })
  expect(await second).toEqual({ b: 'value of b' })
})

it.each([
  ['is refused', async () => ({ state: 255, msg: '', data: [row('1')] }), {}],
  ['is lost', async () => { throw new TransportError('request:fail') }, {}],
  ['holds nothing', async () => ({ state: 200, msg: '', data: null as never }), {}],
  ['is too short', async () => ({ state: 200, msg: '', data: [row('1')] }), { a: '1' }],
])('gives what there is when the answer %s', async (_, reply, expected) => {
  useStore().saveMemberConfig({ b: 'known' })
  answer.mockImplementation(reply)
  const settings = getMemberConfig(['a', 'b'])
  await vi.advanceTimersByTimeAsync(300)
  expect(await settings).toEqual(expected)
  expect(useStore().memberConfig).toEqual({ ...expected, b: 'known' })
})
