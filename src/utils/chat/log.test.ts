import { expect, it } from 'vitest'
import { readMessage, withEarlier, withLatest } from './log'

const messages = (...ids: number[]) => ids.map((msgId) => readMessage({ msgId, msgType: 1, msgContent: '', userType: 1, msgState: 2, addTime: '2024-05-01 10:20:30' }))
const idsOf = (list: { msgId: number }[]) => list.map(({ msgId }) => msgId)

const said = new Date('2024-05-01T02:20:30Z')
it.each(['2024-05-01 10:20:30', said.getTime(), String(said.getTime()), said.toISOString(), said.toISOString().replace('Z', '+00:00')])('reads the time %s', (addTime) => {
  expect(readMessage({ msgId: 1, msgType: 1, msgContent: '', userType: 1, msgState: 2, addTime: addTime as string }).addTime).toBe('2024-05-01 10:20:30')
})

it('adds earlier messages without duplicates', () => {
  expect(idsOf(withEarlier(messages(5, 4), messages(4, 3, 2)))).toEqual([5, 4, 3, 2])
  expect(idsOf(withEarlier(messages(4), messages(5, 4, 3)))).toEqual([5, 4, 3])
})

it.each([
  ['new messages', [5, 4, 3], [7, 6, 5], [7, 6, 5, 4, 3]],
  ['no new messages', [5, 4, 3], [5, 4], [5, 4, 3]],
  ['more than one page of new messages', [5, 4, 3], [9, 8], [9, 8]],
  ['a message that arrived during the request', [8, 5, 4], [7, 6, 5], [8, 7, 6, 5, 4]],
  ['more than one page, and a message that arrived during the request', [10, 5, 4], [9, 8], [10, 9, 8]],
  ['an empty log', [], [2, 1], [2, 1]],
])('adds the latest messages after a reconnect: %s', (_, before, page, after) => {
  expect(idsOf(withLatest(messages(...before), messages(...page)))).toEqual(after)
})
