import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'

const ownEvents = ['connect', 'disconnect', 'connect_error'] as const

/** Whether the current client has failed because the server uses version 2 of the socket library. */
export const isOlder = ({ message }: Error) => message.includes('v2.x')

/**
 * Connects with the client of version 2, while callers keep using `socket` as before. No access token is sent:
 * this client could only put it into the URL, which servers write to their logs.
 */
export const speakOlder = async (socket: Socket, url: string, { auth: _, ...options }: Partial<ManagerOptions & SocketOptions>) => {
  const { default: connect } = await import('socket.io-client-2')
  // The socket may have been closed while the library was loading.
  if (!socket.active) return
  socket.disconnect()
  const older = connect(url, { ...options, autoConnect: false })

  const tell = (event: string, values: unknown[]) => socket.listeners(event).forEach((listener) => (listener as (...told: unknown[]) => void)(...values))
  for (const event of ownEvents) {
    older.on(event, (...values) => {
      Object.assign(socket, { connected: older.connected, id: older.id })
      tell(event, values)
    })
  }
  // Version 2 has no `onAny`, so all events are passed on here.
  older.onevent = ({ data: [event, ...values] }) => {
    socket.listenersAny().forEach((listener) => listener(event, ...values))
    tell(event, values)
  }
  // The older client keeps trying to connect until it is closed.
  Object.defineProperty(socket, 'active', { get: () => Boolean(older.subs) })
  Object.assign(socket, {
    connect: () => older.open() && socket,
    disconnect: () => older.close() && socket,
    emit: (event: string, ...values: unknown[]) => Boolean(older.emit(event, ...values)),
  })
  older.open()
}
