import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'
import type { Role } from '@/store'
import { ifLost } from './ifLost'
import { isOlder, speakOlder } from './olderSocket'
import { captureSession, needsRefresh, refreshSession, type SessionSnapshot } from './session'

const options = {
  reconnection: true,
  transports: ['websocket', 'polling'],
  timeout: 5000,
  // Without it two connections to one address would share their events.
  forceNew: true,
}

/** Nobody is torn out of his work because a connection in the background finds his login dead. */
const renew = (session: SessionSnapshot) => refreshSession(session, true).catch(ifLost)

/**
 * A connection that proves whose it is: each time it connects, it hands over the access token. A guest has none.
 * The library is loaded with the first one.
 */
export const openSocket = async (url: string, role: () => Role, more?: Partial<ManagerOptions & SocketOptions>): Promise<Socket> => {
  const { io } = await import('socket.io-client')
  /** The login that was handed over last: another call may have renewed it since. */
  let session = captureSession(role())
  const auth = async (handOver: (proof: { token?: string }) => void) => {
    if (needsRefresh(captureSession(role()))) await renew(captureSession(role()))
    session = captureSession(role())
    handOver({ token: session.access_token })
  }
  const socket = io(url, { ...options, ...more, auth: (handOver) => void auth(handOver) })

  let isClosed = false
  const { disconnect } = socket
  socket.disconnect = () => {
    isClosed = true
    return disconnect.call(socket)
  }
  let isRefused = false
  socket.on('connect', () => void (isRefused = false))
  // The client gives up by itself where the mall turns a token away.
  socket.on('connect_error', async (error) => {
    if (isClosed) return
    if (isOlder(error)) return speakOlder(socket, url, { ...options, ...more })
    if (socket.active) return
    const wasRefused = isRefused
    isRefused = true
    if (!wasRefused) await renew(session)
    setTimeout(() => isClosed || socket.connect(), wasRefused ? 30_000 : 0)
  })
  return socket
}
