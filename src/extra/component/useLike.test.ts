import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { TransportError } from '@/shell'
import { useLike } from './useLike'

const answer = (data: number) => ({ state: 200, msg: '', data })
const lost = () => Promise.reject(new TransportError('request:fail'))

it.each([
  ['succeeds', async () => answer(6), 0, true, 6],
  ['succeeds with a lost response', lost, 1, true, 6],
  ['never arrives', lost, 0, false, 5],
  ['arrives twice and is thereby undone', async () => answer(5), 0, false, 5],
  ['arrives together with likes by others', async () => answer(8), 1, true, 6],
])('shows the server\'s state after a like that %s', async (_, send, isLike, isDone, likeNum) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const row = { isLike: 0, likeNum: 5 }
  const like = effectScope().run(useLike)!
  expect(await like(row, { send, read: async () => ({ isLike, likeNum: 5 + isLike }) })).toBe(isDone)
  expect(row).toMatchObject({ isLike: isDone || 0, likeNum })
})
