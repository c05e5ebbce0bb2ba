import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test, vi } from 'vitest'
// @ts-expect-error This package has no types.
import serve from 'socket.io-2'
import { refreshSession } from './session'
import { openSocket } from './socket'

vi.mock('./session', () => ({ captureSession: () => ({}), needsRefresh: () => false, refreshSession: vi.fn(async () => ({ state: 200 })) }))

const server = createServer().listen(0)
const mall = serve(server)

test('exchanges messages with a server that uses version 2 of Socket.IO', async () => {
  mall.on('connection', (guest: { on: (event: string, heard: (text: string, answer: (text: string) => void) => void) => void, emit: (event: string, message: object) => void }) => {
    guest.on('send_msg', (text, answer) => {
      answer('sent')
      guest.emit('get_send_msg', { text, msgType: '1' })
    })
  })
  const socket = await openSocket(`http://localhost:${(server.address() as AddressInfo).port}`, () => 'member', { timeout: 1000, reconnectionDelay: 10 })
  const heard: unknown[] = []
  socket.on('connect', () => socket.emit('send_msg', '在吗', (answer: string) => heard.push(answer)))
  socket.on('get_send_msg', (message) => heard.push(message))
  socket.onAny((event) => heard.push(event))
  await expect.poll(() => heard).toEqual(['sent', 'get_send_msg', { text: '在吗', msgType: 1 }])
  expect(socket.connected).toBe(true)
  // The chat compares this id to notice that the connection is a new one.
  expect(socket.id).toBeTruthy()

  const failed = new Promise((resolve) => socket.on('connect_error', resolve))
  mall.close()
  await failed
  expect(refreshSession).not.toHaveBeenCalled()
  expect(socket).toMatchObject({ connected: false, active: true })
  socket.close()
  expect(socket).toMatchObject({ connected: false, active: false })
})
