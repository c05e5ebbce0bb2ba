import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, effectScope } from 'vue'
import { replaceAll, setPages, TransportError } from '@/shell'
import { messages } from '@/shell/messages'
import { topPage } from '@/shell/pages'
import type { Answer } from '@/utils/request'
import { countedDeed, useOnce } from './useOnce'

const home = '/pages/index/index'
setPages([{ path: home, load: async () => ({ default: {} }) }], [home])

const good: Answer = { state: 200, msg: '已提交', data: 7 }
const refused: Answer = { state: 255, msg: '状态已变化', data: null }
const lost = () => Promise.reject(new TransportError('request:fail'))
const found = { msg: '提交成功', data: 7 }

const send = vi.fn<() => Promise<Answer> | false>()
const find = vi.fn<(refusal?: Answer) => Promise<Partial<Answer> | false | undefined>>()
const told = () => messages.notice?.text
const begin = () => createApp({}).runWithContext(() => effectScope().run(() => useOnce()))!

beforeEach(() => {
  replaceAll(home)
  messages.notice = undefined
  send.mockReset()
  find.mockReset()
})

test.each([
  ['a success', async () => good, undefined, good, undefined],
  ['a lost response to a completed action', lost, found, { state: 200, ...found }, undefined],
  ['the refusal of a repeated request', async () => refused, found, { state: 200, ...found }, undefined],
  ['a refusal', async () => refused, false, undefined, '状态已变化'],
  ['a request that never arrived', lost, false, undefined, '网络异常，请稍后重试'],
  ['a lost response if the result can\'t be looked up', lost, undefined, undefined, '网络异常，请稍后重试'],
] as const)('reports the right result after %s', async (_, answer, state, end, text) => {
  send.mockImplementation(answer)
  find.mockResolvedValue(state)
  expect(await begin().run({ send, find })).toEqual(end)
  expect(told()).toBe(text)
})

test('sends the action again only after the server has reported the result of the last attempt', async () => {
  const { run } = begin()
  send.mockImplementationOnce(lost).mockResolvedValue(good)
  find.mockImplementation(lost)
  await run({ send, find })
  await run({ send, find })
  expect(send).toHaveBeenCalledTimes(1)
  expect(await run({ send, find, row: 'another' })).toEqual(good)

  find.mockResolvedValue(false)
  expect(await run({ send, find })).toEqual(good)
  expect(send).toHaveBeenCalledTimes(3)
})

test('sends again on the next tap after a refusal, even if the result can\'t be looked up', async () => {
  const { run } = begin()
  send.mockResolvedValueOnce(refused).mockResolvedValue(good)
  find.mockImplementation(lost)
  expect(await run({ send, find })).toBeUndefined()
  expect(told()).toBe('状态已变化')
  expect(await run({ send, find })).toEqual(good)
})

test.each([
  ['says that an earlier version was submitted if the content has changed', { price: 99 }, true],
  ['shows no question if the second attempt has the same content', { price: 9.9 }, false],
])('%s', async (_, content, isTold) => {
  const { run } = begin()
  send.mockImplementationOnce(lost)
  find.mockResolvedValueOnce(undefined).mockResolvedValue(found)
  await run({ send, find, content: { price: 9.9 } })
  const second = run({ send, find, content })
  if (isTold) await vi.waitFor(() => expect(messages.questions[0]?.options.content).toContain('之后的修改未提交'))
  messages.questions[0]?.answer(true)
  expect(await second).toEqual({ state: 200, ...found })
  expect(send).toHaveBeenCalledOnce()
})

test('does nothing if the action was cancelled', async () => {
  send.mockReturnValue(false)
  expect(await begin().run({ send, find })).toBeUndefined()
  expect(find).not.toHaveBeenCalled()
  expect(told()).toBeUndefined()
})

test('sends nothing after the user has left the page', async () => {
  const { run } = begin()
  replaceAll(home)
  expect(await run({ send, find })).toBeUndefined()
  expect(send).not.toHaveBeenCalled()
})

test('blocks the back key and further taps until the response arrives', async () => {
  const { run } = begin()
  let answer = (_: Answer) => {}
  send.mockReturnValue(new Promise((resolve) => void (answer = resolve)))
  const first = run({ send, find })
  expect(await run({ send, find })).toBeUndefined()
  const isHeld = () => [...topPage()!.hooks.back].some((hook) => hook('backbutton'))
  expect(isHeld()).toBe(true)
  answer(good)
  expect(await first).toEqual(good)
  expect(isHeld()).toBe(false)
  expect(send).toHaveBeenCalledOnce()
})

test.each([
  ['refused', async () => ({ ...refused, data: 0 })],
  ['lost', lost],
  ['late', () => new Promise<never>(() => {})],
])('sends the action even if the look-up before it is %s', async (_, look) => {
  expect(await begin().run(countedDeed({ send: async () => good, look, count: Number, text: '', patience: 10 }))).toEqual(good)
})

test.each([
  ['already done by somebody else', [1, 1], undefined, '状态已变化'],
  ['already done by the first of two equal requests', [0, 1], { state: 200, msg: '发货成功' }, undefined],
])('handles the refusal of an action that was %s', async (_, counts, end, text) => {
  const look = vi.fn<() => Promise<Answer<number>>>()
  for (const data of counts) look.mockResolvedValueOnce({ state: 200, msg: '', data })
  expect(await begin().run(countedDeed({ send: async () => refused, look, count: Number, text: '发货成功' }))).toEqual(end)
  expect(told()).toBe(text)
})
