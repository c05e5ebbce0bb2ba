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

it('requests the settings of several pages together, 300 ms after the last page asked for some', async () => {
  answer.mockResolvedValue({ state: 200, msg: '', data: [row('1'), row('old', 'picture'), row('3')] })
  const first = getMemberConfig(['a', 'b'])
  await vi.advanceTimersByTimeAsync(299)
  const second = getMemberConfig(['b', 'c'])
  await vi.advanceTimersByTimeAsync(299)
  expect(answer).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(answer.mock.calls).toEqual([[['a', 'b', 'c']]])
  const settings = { a: '1', b: 'picture', c: '3' }
  expect(await Promise.all([first, second])).toMatchObject([{ data: settings }, { data: settings }])
  expect(useStore().memberConfig).toEqual(settings)
})

it('sends another request for settings that are needed during the first one', async () => {
  answer.mockImplementation(async (names) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    return { state: 200, msg: '', data: names.map((name) => row(`value of ${name}`)) }
  })
  const first = getMemberConfig(['a'])
  await vi.advanceTimersByTimeAsync(500)
  const second = getMemberConfig(['b'])
  await vi.advanceTimersByTimeAsync(2000)
  expect(await first).toMatchObject({ data: { a: 'value of a' } })
  expect(await second).toMatchObject({ data: { b: 'value of b' } })
})

it('keeps known settings after a refused, incomplete or lost response, and passes the result to all callers', async () => {
  useStore().saveMemberConfig({ b: 'known' })
  const ask = async () => {
    const settings = Promise.allSettled([getMemberConfig(['a', 'b']), getMemberConfig(['a'])])
    await vi.advanceTimersByTimeAsync(300)
    return settings
  }
  answer.mockResolvedValueOnce({ state: 255, msg: '', data: [row('1')] })
  expect(await ask()).toMatchObject([{ value: { state: 255 } }, { value: { state: 255 } }])
  answer.mockRejectedValueOnce(new TransportError('request:fail'))
  expect(await ask()).toMatchObject([{ status: 'rejected' }, { status: 'rejected' }])
  expect(useStore().memberConfig).toEqual({ b: 'known' })
  answer.mockResolvedValueOnce({ state: 200, msg: '', data: [row('1')] })
  expect(await ask()).toMatchObject([{ value: { data: { a: '1' } } }, {}])
  expect(useStore().memberConfig).toEqual({ a: '1', b: 'known' })
})
