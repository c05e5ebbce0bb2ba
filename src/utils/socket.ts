import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'
import type { Role } from '@/store'
import { ifLost } from './ifLost'
import { isOlder, speakOlder } from './olderSocket'
import { captureSession, needsRefresh, refreshSession, type SessionSnapshot } from './session'
import { tidy } from './tidy'

const options = {
  reconnection: true,
  transports: ['websocket', 'polling'],
  timeout: 5000,
  // Otherwise two connections to the same URL would share their events.
  forceNew: true,
}

/** Renews the tokens quietly: if the login has expired, this background connection doesn't open the login page. */
const renew = (session: SessionSnapshot) => refreshSession(session, true).catch(ifLost)

/**
 * Opens a socket that sends the user's access token at each connect. For guests, it sends no token.
 * The socket library is loaded with the first socket.
 */
export const openSocket = async (url: string, role: () => Role, more?: Partial<ManagerOptions & SocketOptions>): Promise<Socket> => {
  const { io } = await import('socket.io-client')
  /** The login whose token was sent last. Another request may have renewed the tokens since. */
  let session = captureSession(role())
  const auth = async (handOver: (proof: { token?: string }) => void) => {
    if (needsRefresh(captureSession(role()))) await renew(captureSession(role()))
    session = captureSession(role())
    handOver({ token: session.access_token })
  }
  const socket = io(url, { ...options, ...more, auth: (handOver) => void auth(handOver) })
  // Converts each event's data before the event's own listeners get it.
  socket.onAny((_event, ...data: unknown[]) => data.forEach((record) => tidy(record)))

  let isClosed = false
  const { disconnect } = socket
  socket.disconnect = () => {
    isClosed = true
    return disconnect.call(socket)
  }
  let isRefused = false
  socket.on('connect', () => void (isRefused = false))
  // The client doesn't reconnect by itself after the server has refused the token.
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
