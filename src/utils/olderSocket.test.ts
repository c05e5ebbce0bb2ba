import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, expect, test, vi } from 'vitest'
// @ts-expect-error It brings no types.
import serve from 'socket.io-2'
import { openSocket } from './socket'

vi.mock('./session', () => ({ captureSession: () => ({}), needsRefresh: () => false }))

const server = createServer().listen(0)
const mall = serve(server)
afterAll(() => mall.close())

test('speaks with a mall whose sockets are of the second generation', async () => {
  mall.on('connection', (guest: { on: (event: string, heard: (text: string, answer: (text: string) => void) => void) => void, emit: (event: string, text: string) => void }) => {
    guest.on('send_msg', (text, answer) => {
      answer('sent')
      guest.emit('get_send_msg', text)
    })
  })
  const socket = await openSocket(`http://localhost:${(server.address() as AddressInfo).port}`, () => 'member')
  const heard: unknown[] = []
  socket.on('connect', () => socket.emit('send_msg', '在吗', (answer: string) => heard.push(answer)))
  socket.on('get_send_msg', (text) => heard.push(text))
  socket.onAny((event) => heard.push(event))
  await expect.poll(() => heard).toEqual(['sent', 'get_send_msg', '在吗'])
  expect(socket.connected).toBe(true)
  socket.close()
  expect(socket.connected).toBe(false)
})
