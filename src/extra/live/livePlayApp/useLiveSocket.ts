import type { Socket } from 'socket.io-client'
import { onScopeDispose, ref } from 'vue'
import config from '@/config'
import { useStore } from '@/store'
import { openSocket } from '@/utils/socket'
import { createListeners, type Moments } from './moments'
import { logError, normalizeSocketPayload, type LiveRoom } from './room'
import type { Room } from './roomState'

/** Identifies viewer, room and streamer for the socket; undefined for a guest, or without a streamer. */
export const identityOf = ({ live_id, liveDetail }: Pick<Room, 'live_id' | 'liveDetail'>, memberId: unknown) => {
  const { author = {}, authorId, isSelf } = liveDetail
  const identity = {
    live_id,
    member_id: Number(memberId) || 0,
    author_name: author.memberNickname || author.memberName || '',
    author_id: Number(author.authorId || authorId) || 0,
    is_own: isSelf ? 1 : 0,
  }
  return identity.live_id && identity.member_id && identity.author_id ? identity : undefined
}

/** Socket connection to the room on the screen. Open only while the room's live stream runs. */
export const useLiveSocket = ({ tell }: Moments) => {
  const heard = createListeners<Record<string, object>>()
  const isConnected = ref(false)
  let socket: Socket | undefined
  /** Number of disconnections so far. If the number changes while a socket is being opened, this socket isn't used. */
  let attempt = 0

  const disconnect = () => {
    attempt += 1
    if (!socket) return
    tell('disconnect')
    socket.off()
    socket.offAny()
    socket.close()
    socket = undefined
    isConnected.value = false
  }

  const connect = async (room: Room) => {
    disconnect()
    const identity = identityOf(room, useStore().userInfo.memberId)
    if (!identity) return
    const mine = attempt
    const opened = await openSocket(config.socketUrl, () => 'member', { autoConnect: false, query: identity })
      .catch((error: unknown) => logError('socket_connect', error))
    if (!opened || mine !== attempt) return
    socket = opened
    opened.on('connect', () => {
      isConnected.value = true
      opened.emit('update_user', identity)
    })
    opened.on('disconnect', (reason) => {
      isConnected.value = false
      // The socket library reconnects by itself after a network failure, but not after the server has closed the connection.
      if (reason === 'io server disconnect') setTimeout(() => mine === attempt && opened.connect(), 3000)
    })
    opened.on('connect_error', (error) => logError('socket_connect', error))
    opened.on('error', (error) => logError('socket_error', error))
    opened.onAny((event: string, payload: unknown) => heard.tell(event, normalizeSocketPayload(payload)))
    opened.connect()
  }
  onScopeDispose(disconnect)

  return {
    isConnected,
    connect,
    disconnect,
    isOpen: () => socket !== undefined,
    /** Listens to an event, also after reconnecting, until the calling component is unmounted. */
    hear: heard.on as LiveRoom['hear'],
    /** Returns false if there is no connection. Nothing is sent then. */
    send(event: string, payload: Record<string, unknown>) {
      if (!socket?.connected) return false
      socket.emit(event, payload)
      return true
    },
  }
}
export type LiveSocket = ReturnType<typeof useLiveSocket>
