import type { Socket } from 'socket.io-client'
import { unReadMsgNum } from '@/api/helpdesk'
import config from '@/config'
import { playSound } from '@/shell'
import { useStore, type Role } from '@/store'
import { deBounce } from '@/utils/common'
import { asset } from './imageUrl'
import { openSocket } from './socket'

type Identity = 'member' | 'store'

const introduce = (identity: Identity) => {
  const { userInfo, memberId } = useStore()
  const { storeId, vendorId } = userInfo
  return identity === 'store'
    ? { storeId, userId: vendorId, vendorId, role: 2 }
    : { storeId: '', userId: memberId, role: 1 }
}

/** Manages the logged-in user's app-wide chat connection, which reports unread messages. */
export const GlobalSocketInstance = () => {
  let identity: Identity = 'member'
  let connection: Promise<Socket | null> | undefined
  let contactTimer: ReturnType<typeof setTimeout> | undefined
  let question = 0
  let answered = 0

  const getMsgNum = async () => {
    const store = useStore()
    const { hasLogin, loginSessionVersion } = store
    const mine = ++question
    if (!hasLogin) return store.setMsgNum(0)
    const answer = await unReadMsgNum(identity).catch(() => undefined)
    const isNews = mine > answered && store.loginSessionVersion === loginSessionVersion
    if (!isNews || answer?.state !== 200) return
    answered = mine
    if (answer.data !== store.msgNumState) store.setMsgNum(answer.data)
  }

  /** Reacts only once to several changes in quick succession. */
  const contactChange = () => {
    clearTimeout(contactTimer)
    contactTimer = setTimeout(() => {
      if (identity === 'store' && useStore().shopSetting.voiceSwitch) playSound(asset('voice/msg.mp3'))
      void getMsgNum()
    }, 300)
  }

  const open = async () => {
    const socket = await openSocket(config.chatUrl, () => identity === 'store' ? 'vendor' : 'member')
    socket.on('connect', () => socket.emit('connect_success', introduce(identity)))
    socket.on('contact_change', contactChange)
    socket.on('unread_num_change', deBounce(getMsgNum, 300))
    return socket
  }

  const initSocket = () => void (connection ??= open().catch(() => null))

  return {
    /** Connects the logged-in user, as a store or as a member. */
    initialModule() {
      const { hasLogin, isSeller } = useStore()
      if (!hasLogin) return
      identity = isSeller ? 'store' : 'member'
      initSocket()
    },
    socketGetIdentity: () => identity,
    /** Sets the identity for the next connection. */
    socketIdentityChange: (next: Identity) => void (identity = next),
    getMsgNum,
    initSocket,
    closeSocket() {
      void connection?.then((socket) => socket?.close())
      connection = undefined
    },
    /** Null without a connection. */
    getSocket: async (): Promise<Socket | null> => await connection ?? null,
  }
}

export const globalSocketIO = GlobalSocketInstance()

/** Opens a separate connection for a conversation, whose page closes it. */
export const InnerSocketInstance = (role: Role) => ({ getSocket: () => openSocket(config.chatUrl, () => role) })
