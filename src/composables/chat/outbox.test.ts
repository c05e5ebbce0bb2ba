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

it('calls nothing lost that was handed over, and gives up together what waits for a connection', async () => {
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

it('sends after a break what the talk lacks, once and in order', async () => {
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

it('tells after a long break what was lost, and sends nothing behind it', async () => {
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

it('takes a second tap on a card that nobody sees yet for the first', async () => {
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

it('knows what has come from what the mall refused before it', async () => {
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
