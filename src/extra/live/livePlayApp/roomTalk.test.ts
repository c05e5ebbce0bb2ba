import { expect, it, test } from 'vitest'
import { storage } from '@/shell'
import { readEntry } from './entry'
import { roomCard } from './roomCard'
import { readComment } from './useComments'
import { identityOf } from './useLiveSocket'

it.each<[string, unknown, unknown]>([
  ['at the top', { msg: ' 好看 ', memberName: 'lin' }, { msg: '好看', authorName: 'lin' }],
  ['in a record of its own, named outside', { msg: { msg: 5, clientMsgId: 'c' }, memberNickname: '林晓' }, { msg: '5', authorName: '林晓', clientMsgId: 'c' }],
  ['as JSON text', '{"msg":"hi","author_name":"a"}', { msg: 'hi', authorName: 'a' }],
  ['of blanks', { msg: '  ' }, undefined],
  ['with a type', { msg: 'x', type: 'gift' }, undefined],
  ['in broken text', '{', undefined],
])('reads a comment %s', (_, payload, comment) => {
  if (comment) expect(readComment(payload)).toMatchObject(comment)
  else expect(readComment(payload)).toBeUndefined()
})

it.each([
  ['a member', { author: { authorId: '7', memberName: 'xu' } }, 3, { live_id: 1, member_id: 3, author_id: 7, author_name: 'xu', is_own: 0 }],
  ['the anchor', { authorId: 7, isSelf: 1 }, '7', { live_id: 1, member_id: 7, author_id: 7, author_name: '', is_own: 1 }],
  ['a guest', { authorId: 7 }, undefined, undefined],
  ['a member without an anchor', { author: {} }, 3, undefined],
])('connects %s', (_, liveDetail, memberId, identity) => expect(identityOf({ live_id: 1, liveDetail }, memberId)).toEqual(identity))

test('a shared link hands its room over once', () => {
  storage.set('liveDataBoll', true)
  storage.set('liveData', { liveId: '9', label_id: '4' })
  storage.set('storeId', '1')
  expect(readEntry({ labelId: '5', storeId: '2' })).toMatchObject({ live_id: 9, label_id: '5' })
  expect(readEntry({})).toMatchObject({ live_id: NaN })
  expect(storage.get('storeId')).toBe('1')
})

test('a room\'s card leads back to it', () => {
  const room = { live_id: 3, label_id: '2', storeId: 1002, shopType: 1, liveName: '上新', liveCover: 'https://img/c.png' }
  expect(roomCard(room)).toMatchObject({ miniProgramPath: 'extra/live/livePlay?live_id=3&from_share=1&label_id=2&storeId=1002&shopType=1', title: '上新', imageUrl: 'https://img/c.png' })
  expect(roomCard({ live_id: 3, authorName: '许知夏' })).toMatchObject({ miniProgramPath: 'extra/live/livePlay?live_id=3&from_share=1', title: '我正在看许知夏的精彩内容，快来围观~', imageUrl: undefined })
})
