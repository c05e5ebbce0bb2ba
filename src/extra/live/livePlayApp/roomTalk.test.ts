import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest'
import { modal, storage, toast } from '@/shell'
import { useStore } from '@/store'
import { fakeRoom } from './commerce/fakeRoom'
import { readEntry } from './entry'
import { normalizeSocketPayload } from './room'
import { roomCard } from './roomCard'
import { readComment, useComments } from './useComments'
import { identityOf } from './useLiveSocket'

vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), toast: vi.fn(), modal: vi.fn(async () => true) }))

it.each<[string, unknown, unknown]>([
  ['at the top level', { msg: ' 好看 ', memberName: 'lin' }, { msg: '好看', authorName: 'lin' }],
  ['in a nested record, with the author\'s name outside', { msg: { msg: 5, clientMsgId: 'c' }, memberNickname: '林晓' }, { msg: '5', authorName: '林晓', clientMsgId: 'c' }],
  ['as JSON text', '{"msg":"hi","author_name":"a"}', { msg: 'hi', authorName: 'a' }],
  ['that is blank as none', { msg: '  ' }, undefined],
  ['with a type as none', { msg: 'x', type: 'gift' }, undefined],
  ['in invalid JSON as none', '{', undefined],
])('reads a comment %s', (_, payload, comment) => {
  if (comment) expect(readComment(normalizeSocketPayload(payload))).toMatchObject(comment)
  else expect(readComment(normalizeSocketPayload(payload))).toBeUndefined()
})

it.each([
  ['a member', { author: { authorId: '7', memberName: 'xu' } }, 3, { live_id: 1, member_id: 3, author_id: 7, author_name: 'xu', is_own: 0 }],
  ['the anchor', { authorId: 7, isSelf: 1 }, '7', { live_id: 1, member_id: 7, author_id: 7, author_name: '', is_own: 1 }],
  ['a guest', { authorId: 7 }, undefined, undefined],
  ['a member without an anchor', { author: {} }, 3, undefined],
])('builds the connection\'s identity for %s', (_, liveDetail, memberId, identity) => expect(identityOf({ live_id: 1, liveDetail }, memberId)).toEqual(identity))

test('reads the room of a shared link only once', () => {
  storage.set('liveDataBoll', true)
  storage.set('liveData', { liveId: '9', label_id: '4' })
  storage.set('storeId', '1')
  expect(readEntry({ labelId: '5', storeId: '2' })).toMatchObject({ live_id: 9, label_id: '5' })
  expect(readEntry({})).toMatchObject({ live_id: NaN })
  expect(storage.get('storeId')).toBe('1')
})

test('builds a share card that opens the room', () => {
  const room = { live_id: 3, label_id: '2', storeId: 1002, shopType: 1, liveName: '上新', liveCover: 'https://img/c.png' }
  expect(roomCard(room)).toMatchObject({ miniProgramPath: 'extra/live/livePlay?live_id=3&from_share=1&label_id=2&storeId=1002&shopType=1', title: '上新', imageUrl: 'https://img/c.png' })
  expect(roomCard({ live_id: 3, authorName: '许知夏' })).toMatchObject({ miniProgramPath: 'extra/live/livePlay?live_id=3&from_share=1', title: '我正在看许知夏的精彩内容，快来围观~', imageUrl: undefined })
})

describe('in a live', () => {
  const enter = () => {
    const open = fakeRoom({ liveState: 2 })
    const comments = open.run(() => useComments(open.room))
    const say = (text: string) => {
      const answer = { isAccepted: undefined as boolean | undefined }
      void comments.publishComment(text).then((isAccepted) => (answer.isAccepted = isAccepted))
      return answer
    }
    return { ...open, ...comments, say }
  }
  beforeEach(() => {
    vi.useFakeTimers()
    vi.clearAllMocks()
    useStore().saveUser({ memberId: 1 })
  })
  afterEach(() => void vi.useRealTimers())

  it('shortens a comment to 100 characters, sends no other one before the response, and keeps a refused one', async () => {
    const { say, sent, hear, input_val } = enter()
    const first = say(` ${'长'.repeat(120)} `)
    expect(sent).toMatchObject([['send_msg', { msg: '长'.repeat(100) }]])
    say('早了')
    say('  ')
    expect(sent).toHaveLength(1)
    hear('get_msg', sent[0]![1])
    await vi.advanceTimersByTimeAsync(0)
    expect(first.isAccepted).toBe(true)
    hear('send_msg_success')
    input_val.value = '好了'
    const second = say('好了')
    expect(input_val.value).toBe('')
    hear('send_msg_fail', {})
    await vi.advanceTimersByTimeAsync(0)
    expect([second.isAccepted, input_val.value]).toEqual([false, '好了'])
    expect(modal).toHaveBeenCalledWith(expect.objectContaining({ content: '发送内容包含敏感信息' }))
  })

  it('keeps a half-written comment when the lucky bag sends its own', () => {
    const { say, sent, input_val } = enter()
    input_val.value = '尺码偏大吗 '
    say('新品大卖')
    expect([sent[0]![1].msg, input_val.value]).toEqual(['新品大卖', '尺码偏大吗 '])
  })

  it('returns a comment to the input field after 8 seconds without a response, and sends none without a connection', async () => {
    const { say, sent, tell, hear, room, input_val } = enter()
    input_val.value = '有人吗'
    const lost = say('有人吗')
    await vi.advanceTimersByTimeAsync(7999)
    expect([input_val.value, lost.isAccepted]).toEqual(['', undefined])
    await vi.advanceTimersByTimeAsync(1)
    expect([input_val.value, lost.isAccepted]).toEqual(['有人吗', false])
    expect(toast).toHaveBeenCalledTimes(1)
    // A comment that shows in the room has been sent, even without a response.
    say('有人吗')
    hear('get_msg', sent.pop()![1])
    await vi.advanceTimersByTimeAsync(8000)
    expect([input_val.value, vi.mocked(toast).mock.calls.length]).toEqual(['', 1])
    const left = say('再见')
    tell('disconnect')
    await vi.advanceTimersByTimeAsync(0)
    expect(left.isAccepted).toBe(false)
    room.isConnected = false
    say('喂')
    expect(sent).toHaveLength(2)
    expect(toast).toHaveBeenCalledWith('网络连接异常，请稍后重试', expect.anything())
  })

  it('replaces the notice of a new viewer by the next one, but not the notice of a follower', async () => {
    const { hear, noticeList } = enter()
    const shown = () => noticeList.map(({ msg }) => msg)
    hear('get_new_user', { msg: '甲' })
    await vi.advanceTimersByTimeAsync(1000)
    hear('get_follow_msg', { msg: '乙' })
    hear('get_follow_msg', { msg: '丙' })
    hear('get_new_user', { msg: '丁' })
    await vi.advanceTimersByTimeAsync(1500)
    expect(shown()).toEqual(['丁', '乙'])
    await vi.advanceTimersByTimeAsync(500)
    expect(shown()).toEqual([])
  })
})
