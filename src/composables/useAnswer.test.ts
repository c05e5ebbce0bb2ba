import { expect, test, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import { TransportError } from '@/shell'
import type { Answer } from '@/utils/request'
import { useAnswer } from './useAnswer'

const part = { report: vi.fn(), clear: vi.fn() }
vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), useMissingPart: () => part }))

const good = { state: 200, msg: '', data: 'new' }
const refused = { state: 255, msg: '系统繁忙', data: '' }
const meaning = { onRefused: () => 'none' }

interface End { data?: string, isRead: boolean, isRefused?: boolean }

test.each<[string, string, Answer<string> | undefined, object, End]>([
  ['a refusal', 'the same', refused, {}, { data: 'old', isRead: false }],
  ['a refusal', 'another', refused, {}, { isRead: false, isRefused: true }],
  ['a meaningful refusal', 'another', refused, meaning, { data: 'none', isRead: true }],
  ['a lost response', 'the same', undefined, meaning, { data: 'old', isRead: false, isRefused: false }],
  ['a lost response', 'another', undefined, meaning, { isRead: false, isRefused: false }],
  ['a successful response', 'another', good, {}, { data: 'new', isRead: true }],
])('handles %s to %s request', async (_, question, answer, options, { data, isRead, isRefused }) => {
  const ask = vi.fn<(asked: string) => Promise<Answer<string>>>().mockResolvedValueOnce({ ...good, data: 'old' })
  if (answer) ask.mockResolvedValue(answer)
  else ask.mockRejectedValue(new TransportError('request:fail'))
  const onData = vi.fn()
  const { load, ...page } = effectScope().run(() => useAnswer(ask, { ...options, onData }))!
  await load('the same')
  part.report.mockClear()

  expect(await load(question)).toBe(isRead)
  expect(page.data.value).toBe(data)
  expect(page.hasFailed.value).toBe(data === undefined)
  expect(onData).toHaveBeenCalledTimes(isRead ? 2 : 1)
  if (isRefused !== undefined) expect(part.report).toHaveBeenCalledWith(expect.any(Function), isRefused)
})

test.each(['data', 'a record'])('repeats the request if %s changed before the response arrived', async (kept) => {
  const record = shallowRef<string>()
  const answers: ((answer: Answer<string>) => void)[] = []
  const onData = vi.fn()
  const ask = () => new Promise<Answer<string>>((resolve) => answers.push(resolve))
  const { data, load } = effectScope().run(() => useAnswer(ask, { onData, ...kept === 'a record' && { record: () => record.value } }))!
  const reading = load()
  const changed = kept === 'data' ? data : record
  changed.value = 'changed'
  answers[0]!({ ...good, data: 'old' })
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  expect(changed.value).toBe('changed')
  answers[1]!(good)
  expect(await reading).toBe(true)
  expect(onData.mock.calls).toEqual([['new']])
})
