import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'
import type { Role } from '@/store'
import { freshSession } from './request'
import { captureSession, refreshSession } from './session'

const options = {
  reconnection: true,
  transports: ['websocket', 'polling'],
  timeout: 5000,
  // Without it two connections to one address would share their events.
  forceNew: true,
}

/** Of a login that still counts; nothing for a guest. Without an answer it is asked for again, as a connection is. */
const accessToken = async (role: Role): Promise<string | undefined> => {
  try {
    const session = await freshSession(role)
    return 'state' in session ? undefined : session.access_token
  } catch {
    await new Promise((resolve) => setTimeout(resolve, 2000))
    return accessToken(role)
  }
}

/**
 * A connection that proves whose it is: each time it connects, it hands over an access token. The library is loaded with the first one.
 */
export const openSocket = async (url: string, role: () => Role, more?: Partial<ManagerOptions & SocketOptions>): Promise<Socket> => {
  const { io } = await import('socket.io-client')
  let attempt = 0
  const auth = async (handOver: (proof: { token?: string }) => void) => {
    const mine = ++attempt
    const token = await accessToken(role())
    if (mine === attempt && socket.active) handOver({ token })
  }
  const socket = io(url, { ...options, ...more, auth: (handOver) => void auth(handOver) })

  let isRenewed = false
  socket.on('connect', () => void (isRenewed = false))
  socket.on('connect_error', async () => {
    // While it is active it tries again by itself; else the mall has turned the token away.
    if (socket.active || isRenewed) return
    isRenewed = true
    const answer = await refreshSession(captureSession(role())).catch(() => undefined)
    if (answer?.state === 200) socket.connect()
  })
  return socket
}
