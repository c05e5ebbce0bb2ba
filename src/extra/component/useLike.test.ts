import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { TransportError } from '@/shell'
import { useLike } from './useLike'

const answer = (data: number) => ({ state: 200, msg: '', data })
const lost = () => Promise.reject(new TransportError('request:fail'))

it.each([
  ['is liked', async () => answer(6), 0, true, 6],
  ['is liked, and the answer lost', lost, 1, true, 6],
  ['never arrived', lost, 0, false, 5],
  ['arrived twice, which takes it back', async () => answer(5), 0, false, 5],
  ['is liked by others meanwhile', async () => answer(8), 1, true, 6],
])('shows a like as the mall has it when it %s', async (_, send, isLike, isDone, likeNum) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const row = { isLike: 0, likeNum: 5 }
  const like = effectScope().run(useLike)!
  expect(await like(row, { send, read: async () => ({ isLike, likeNum: 5 + isLike }) })).toBe(isDone)
  expect(row).toMatchObject({ isLike: isDone || 0, likeNum })
})
