import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { ChatMessage, MsgType } from '@/api/helpdesk'
import { outbox } from './outbox'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const start = () => {
  const line = { isConnected: true }
  const delivered: string[] = []
  const ends: string[] = []
  const box = outbox((_, body) => {
    if (line.isConnected) delivered.push((body as { content: string }).content)
    return line.isConnected
  })
  return {
    ...box, line, delivered, ends,
    send: (content: string, msgType: MsgType = 1) => void box.send(msgType, { content }).then((isSent) => ends.push(`${content} ${isSent ? 'sent' : 'lost'}`)),
    echo: (msgType = 1, isOwn = true, content = '') => box.arrived({ msgType, msgContent: JSON.stringify({ content }) } as ChatMessage, isOwn),
    broken() {
      line.isConnected = false
      box.broken()
    },
    back: () => void (line.isConnected = true),
  }
}
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

it('cancels all waiting messages together if the connection stays away, but never reports a sent one as lost', async () => {
  const { send, echo, line, ends, delivered, flush } = start()
  send('late')
  await wait(60)
  line.isConnected = false
  send('one')
  await wait(5)
  send('two')
  await wait(4)
  expect(ends).toEqual(['two lost', 'one lost'])
  line.isConnected = true
  flush()
  echo()
  await wait(0)
  expect(ends).toEqual(['two lost', 'one lost', 'late sent'])
  expect(delivered).toEqual(['late'])
})

it('sends missing messages once and in order after a reconnect', async () => {
  const { send, echo, broken, back, settle, flush, ends, delivered } = start()
  send('question', 5)
  send('one')
  send('two')
  broken()
  send('three')
  back()
  flush()
  expect(delivered).toEqual(['question', 'one', 'two'])
  echo(1, false)
  echo()
  settle()
  expect(delivered).toEqual(['question', 'one', 'two', 'two', 'three'])
  echo()
  echo()
  await wait(60)
  expect(ends).toEqual(['question sent', 'one sent', 'two sent', 'three sent'])
})

it('reports messages as lost after a long disconnect, and doesn\'t send them later', async () => {
  const { send, broken, back, settle, ends, delivered } = start()
  send('one')
  broken()
  await wait(7)
  send('two')
  await wait(2)
  expect(ends).toEqual([])
  back()
  settle()
  await wait(60)
  expect(ends).toEqual(['two lost', 'one lost'])
  expect(delivered).toEqual(['one'])
})

it('sends a card only once if the user taps again before the card appears', async () => {
  const { send, echo, delivered } = start()
  send('card', 3)
  send('card', 3)
  send('good')
  send('good')
  expect(delivered).toEqual(['card', 'good', 'good'])
  echo(3)
  send('card', 3)
  expect(delivered).toHaveLength(4)
})

it('doesn\'t repeat a refused message if a later one has arrived', async () => {
  const { send, echo, broken, back, settle, ends, delivered } = start()
  send('refused')
  send('one')
  send('two')
  echo(1, true, 'one')
  broken()
  back()
  settle()
  echo(1, true, 'two')
  await wait(60)
  expect(ends).toEqual(['refused sent', 'one sent', 'two sent'])
  expect(delivered).toEqual(['refused', 'one', 'two', 'two'])
})
