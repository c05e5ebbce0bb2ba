import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'

const ownEvents = ['connect', 'disconnect', 'connect_error'] as const

/** What the library's present client says of a mall whose sockets are of its second generation. */
export const isOlder = ({ message }: Error) => message.includes('v2.x')

/**
 * Lets the client of that generation speak in the place of `socket`: whoever holds it hears and sends as before. It has no place
 * for a token but the address, where servers write it down: so it hands over none.
 */
export const speakOlder = async (socket: Socket, url: string, { auth: _, ...options }: Partial<ManagerOptions & SocketOptions>) => {
  const { default: connect } = await import('socket.io-client-2')
  // Whoever held it may have gone meanwhile.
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
  // It has no word for "any event".
  older.onevent = ({ data: [event, ...values] }) => {
    socket.listenersAny().forEach((listener) => listener(event, ...values))
    tell(event, values)
  }
  Object.assign(socket, {
    connect: () => older.open() && socket,
    disconnect: () => older.close() && socket,
    emit: (event: string, ...values: unknown[]) => Boolean(older.emit(event, ...values)),
  })
  older.open()
}
