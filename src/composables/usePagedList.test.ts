import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { PageQuery } from '@/api/paged'
import { TransportError } from '@/shell'
import { usePagedList } from './usePagedList'

const part = { report: vi.fn(), clear: vi.fn() }
vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), useMissingPart: () => part }))

const answer = (current: number, total = 25) => ({
  state: 200, msg: '', data: { list: [`row ${current}`], pagination: { current, pageSize: 10, total } },
})
const listOf = (ask: (page: PageQuery) => Promise<ReturnType<typeof answer>>) =>
  effectScope().run(() => usePagedList(ask, { immediate: false, onRefused: () => {} }))!

test('appends pages until the last one is loaded', async () => {
  const ask = vi.fn(async ({ current }: PageQuery) => answer(current))
  const { rows, state, restart, loadMore } = listOf(ask)
  await restart()
  expect(state.value).toBe('allow_loading_more')
  await Promise.all([loadMore(), loadMore()])
  await loadMore()
  await loadMore()
  expect(rows.value).toEqual(['row 1', 'row 2', 'row 3'])
  expect(state.value).toBe('no_more_data')
  expect(ask).toHaveBeenCalledTimes(3)
})

test('requests the same page again after an error or a refusal', async () => {
  const ask = vi.fn(async ({ current }: PageQuery) => answer(current))
  const { rows, isEmpty, restart, loadMore } = listOf(ask)
  ask.mockRejectedValueOnce(new TransportError('request:fail')).mockResolvedValueOnce({ ...answer(1), state: 255 })
  await restart()
  await loadMore()
  expect(isEmpty.value).toBe(false)
  await loadMore()
  expect(rows.value).toEqual(['row 1'])
})

test('ignores a late response to an earlier request', async () => {
  const answers: ((given: ReturnType<typeof answer>) => void)[] = []
  const { rows, restart } = listOf(() => new Promise((resolve) => answers.push(resolve)))
  void restart()
  const second = restart()
  answers[1]!(answer(1, 1))
  await second
  answers[0]!({ ...answer(1), data: { ...answer(1).data, list: ['old'] } })
  await Promise.resolve()
  expect(rows.value).toEqual(['row 1'])
})

test('keeps the old rows while it reloads all pages, and also if a page fails', async () => {
  let word = 'row'
  const ask = vi.fn(async ({ current }: PageQuery) => {
    const page = answer(current)
    return { ...page, data: { ...page.data, list: [`${word} ${current}`] } }
  })
  const { rows, state, restart, loadMore, reload } = listOf(ask)
  await restart()
  await loadMore()
  word = 'new'
  const seen: string[][] = []
  const reloading = reload()
  seen.push([...rows.value])
  await reloading
  expect([...seen, rows.value]).toEqual([['row 1', 'row 2'], ['new 1', 'new 2']])
  expect(state.value).toBe('allow_loading_more')

  word = 'newer'
  ask.mockImplementationOnce(async () => answer(1)).mockRejectedValueOnce(new TransportError('request:fail'))
  await reload()
  expect(rows.value).toEqual(['new 1', 'new 2'])
  expect(part.report).toHaveBeenCalledOnce()
  await loadMore()
  expect(rows.value).toEqual(['new 1', 'new 2', 'newer 3'])
})

test('shows the previous rows until the new request has succeeded or failed', async () => {
  const ask = vi.fn(async ({ current }: PageQuery) => answer(current))
  const { rows, state, restart } = listOf(ask)
  await restart()
  ask.mockRejectedValueOnce(new TransportError('request:fail'))
  const changing = restart(true)
  expect(rows.value).toEqual(['row 1'])
  await changing
  expect([rows.value, state.value]).toEqual([[], 'failed'])
})

test('reloads only the first page if the user is at the top of the list', async () => {
  const ask = vi.fn(async ({ current }: PageQuery) => answer(current))
  const { rows, loadMore, reload, restart } = listOf(ask)
  await restart()
  await loadMore()
  await reload(1)
  expect([rows.value, ask.mock.calls.length]).toEqual([['row 1'], 3])
  await loadMore()
  expect(rows.value).toEqual(['row 1', 'row 2'])
})

test('loads the next page after a reload that interrupted it has failed', async () => {
  const ask = vi.fn(async ({ current }: PageQuery) => answer(current, 35))
  const { rows, restart, loadMore, reload } = listOf(ask)
  await restart()
  await loadMore()
  const overtaken = loadMore()
  ask.mockRejectedValueOnce(new TransportError('request:fail'))
  await Promise.all([overtaken, reload()])
  await loadMore()
  expect(rows.value).toEqual(['row 1', 'row 2', 'row 3'])
})

test('reloads the earlier pages if rows have left the list between two pages', async () => {
  let all = [...'abcdefgh']
  const ask = async ({ current, pageSize }: PageQuery) =>
    ({ state: 200, msg: '', data: { list: all.slice((current - 1) * pageSize, current * pageSize), pagination: { current, pageSize, total: all.length } } })
  const { rows, restart, loadMore } = effectScope().run(() => usePagedList(ask, { immediate: false, pageSize: 3, isExact: true }))!
  await restart()
  all = [...'bcdefgh']
  await loadMore()
  expect(rows.value.join('')).toBe('bcdefg')
  await loadMore()
  expect(rows.value.join('')).toBe('bcdefgh')
})

test('reloads several pages at the same time', async () => {
  const ask = vi.fn(async ({ current }: PageQuery) => answer(current))
  const { restart, loadMore, reload } = listOf(ask)
  await restart()
  await loadMore()
  ask.mockClear()
  void reload()
  expect(ask.mock.calls).toEqual([[{ current: 1, pageSize: 10 }], [{ current: 2, pageSize: 10 }]])
})
