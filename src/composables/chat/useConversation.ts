import type { Socket } from 'socket.io-client'
import { onScopeDispose, reactive, ref, toRef } from 'vue'
import type { Id } from '@/api/goods'
import type { ChatMessage, LogQuery, MsgType } from '@/api/helpdesk'
import { networkType, useEvent, useIsLeft, useMissingPart } from '@/shell'
import { useStore } from '@/store'
import type { Answer } from '@/utils/answer'
import { L } from '@/utils/base'
import { isGap, markPauses, readMessage, withEarlier, withLatest, type DrawnMessage } from '@/utils/chat/log'
import { msg } from '@/utils/common'
import { InnerSocketInstance } from '@/utils/globalSocket'
import { ifLost } from '@/utils/ifLost'
import { outbox } from './outbox'

type Fields = Record<string, unknown>

interface ChatSide {
  /** Fields that are added to every socket event. Role 1: the member, 2: the store's agent. */
  connectBaseData: { storeId: Id, userId: Id, role: 1 | 2 } & Fields
  /** Sends the user's identity to the server. Called each time the socket has connected. */
  introduce: (socket: Socket) => void
  /** Adds further listeners to the socket; called once. `refuse` handles the server's error messages. */
  listen?: (socket: Socket, refuse: (reason: string) => void) => void
  /** Ids of the member and the store's agent, sent with each message. */
  partners: () => { memberId?: Id, vendorId?: Id }
  getChatLog: (page: LogQuery) => Promise<Answer<ChatMessage[]>>
  /** Whether the chat history ends with the first page that isn't full. By default, it ends with an empty page. */
  isShortPageLast?: boolean
}

const firstPage = 20
const laterPage = 10

/** Unsent text of each conversation, kept for when the user comes back to it. */
const drafts = reactive<Record<string, string>>({})

/**
 * A conversation between a member and a store: its messages, the newest first, and a connection that closes with the page.
 * A sent message shows only once the server sends it back.
 */
export const useConversation = (side: ChatSide) => {
  const { connectBaseData } = side
  const isOwn = ({ userType }: ChatMessage) => userType === connectBaseData.role
  const { role, userId, storeId, memberId } = connectBaseData
  const inputVal = toRef(drafts, [role, userId, storeId, memberId].join(), '')
  const msgList = ref<DrawnMessage[]>([])
  /** Increases when new messages arrive: the page then scrolls to them. */
  const arrivals = ref(0)
  const isFirstLoadingChatLog = ref(true)
  /** Id of the oldest message on the first loaded page. Above this message stands the goods or order from which the user opened the chat. */
  const entryAt = ref<number>()
  /** Whether earlier messages are being loaded. */
  const isLoadIcon = ref(false)
  let hasMoreLog = true
  let enableScroll = false
  /** Whether the list may lack new messages, for example after a lost connection. */
  let isBehind = false
  let socket: Socket | undefined
  const isLeft = useIsLeft()

  /** Sends a socket event. Without a connection, sends nothing and returns false: the socket would keep the event and send it much later. */
  const emit = (event: string, fields: Fields, ...acknowledge: ((answer: never) => void)[]) => {
    if (!socket?.connected) return false
    socket.emit(event, { ...fields, ...connectBaseData }, ...acknowledge)
    return true
  }

  const { send, flush, arrived, giveUp, broken, settle, refused } = outbox((msgType, body) => emit('send_msg', { ...side.partners(), msgType: String(msgType), msg: body }))
  /** The server's reason for refusing a message. */
  let refusal = ''
  const refuse = (reason: string) => {
    msg(reason)
    refusal = refused() ? reason : ''
  }
  // Waiting messages can't be sent any more.
  useEvent('session:ended', giveUp)
  /** Connects again if the server has refused the connection. By itself, the socket does so only after a long pause. */
  const reconnect = () => {
    if (!socket || socket.connected || socket.active || isLeft()) return
    // If the login has ended, this request opens the login page. The connection, which works in the background, doesn't.
    void getChatLogNew()
    socket.connect()
  }
  /** Sends a message. Resolves to false after an error message, or if the user has left the page while a picture was being uploaded. */
  const sendMsg = async (msgType: MsgType, body: object) => {
    if (isLeft()) return false
    reconnect()
    void networkType().then((type) => type === 'none' && giveUp())
    const isSent = await send(msgType, body)
    // If the login has ended, another message says so.
    if (!isSent && useStore().hasLogin) {
      msg(refusal || L('消息发送失败，请检查网络后重试'))
      reconnect()
    }
    refusal = ''
    return isSent
  }

  /** Tells the server that the user has read the partner's messages among `messages`. */
  const changeMsgState = (messages: ChatMessage[]) => {
    const unread = messages.filter((message) => !isOwn(message) && message.msgState === 2)
    if (unread.length) emit('read_msg', { msgIds: unread.map(({ msgId }) => msgId).join() })
  }

  const show = (messages: DrawnMessage[]) => {
    markPauses(messages)
    msgList.value = messages
  }

  /** Loads a page of messages, the newest first. Resolves to undefined if no response came. */
  const getChatLogNew = async (msgId?: number) => {
    const answer = await side.getChatLog({ pageSize: msgId ? laterPage : firstPage, ...msgId && { msgId } }).catch(ifLost)
    if (!answer || isLeft()) return undefined
    return answer.state === 200 ? (answer.data ?? []).map(readMessage).reverse() : []
  }

  const handleChatLog = async (cursor?: number) => {
    const page = await getChatLogNew(cursor)
    isLoadIcon.value = false
    enableScroll = false
    if (!page) return false
    hasMoreLog = page.length >= (side.isShortPageLast ? laterPage : 1)
    show(withEarlier(msgList.value, page))
    changeMsgState(page)
    return true
  }

  const missingLog = useMissingPart()
  const initChatLog = async () => {
    if (!await handleChatLog()) {
      missingLog.report(() => catchUp())
      followLater()
    }
    entryAt.value = msgList.value.at(-1)?.msgId
    isFirstLoadingChatLog.value = false
  }

  /** Loads earlier messages when the list is scrolled to its oldest one, at most once per touch. */
  const chatLogToTop = () => {
    const cursor = msgList.value.at(-1)?.msgId
    if (isFirstLoadingChatLog.value || isLoadIcon.value || !hasMoreLog || !enableScroll || !cursor) return
    isLoadIcon.value = true
    setTimeout(() => void handleChatLog(cursor), 300)
  }
  /** Loads the messages that were sent and read while the connection was broken. */
  const catchUp = async () => {
    const line = socket?.id
    const page = await getChatLogNew()
    // An empty history can't be right while messages are on the screen: it is read again later.
    if (!page || !page.length && msgList.value.length) return followLater()
    isBehind = false
    missingLog.clear()
    const known = new Set(msgList.value.map(({ msgId }) => msgId))
    const news = page.filter(({ msgId }) => !known.has(msgId))
    if (page.length) {
      hasMoreLog ||= isGap(msgList.value, page)
      show(withLatest(msgList.value, page))
      changeMsgState(page)
    }
    for (const message of news) arrived(message, isOwn(message))
    // Checks which sent messages have arrived. If the connection has changed since the history was requested, the history may lack the latest messages, and they would be sent twice.
    if (line && line === socket?.id) settle()
    if (news.length) arrivals.value += 1
  }
  const follow = () => void (isBehind && socket?.connected && catchUp())
  const followLater = () => {
    isBehind = true
    setTimeout(follow, 3000)
  }

  /** Called when the user touches the list: allows the next page of earlier messages to load. */
  const allowEarlier = () => {
    enableScroll = true
    follow()
  }

  const take = (live: ChatMessage) => {
    const message = readMessage(live)
    if (msgList.value.some(({ msgId }) => msgId === message.msgId)) return
    show([message, ...msgList.value])
    arrived(message, isOwn(message))
    arrivals.value += 1
  }

  const markRead = ({ msgIds }: { msgIds: string }) => {
    const ids = String(msgIds).split(',')
    for (const message of msgList.value) if (ids.includes(String(message.msgId))) message.msgState = 1
  }

  const initSocket = async () => {
    const connection = await InnerSocketInstance(role === 1 ? 'member' : 'vendor').getSocket()
    if (isLeft()) return void connection.close()
    socket = connection
    socket.on('connect', () => {
      side.introduce(connection)
      changeMsgState(msgList.value)
      flush()
      // Reads the history again, because it lacks the messages that came after it was read and before this connection.
      if (isBehind || !isFirstLoadingChatLog.value) void catchUp()
    })
    socket.on('disconnect', () => {
      isBehind = true
      broken()
    })
    socket.on('get_send_msg', take)
    socket.on('get_read_msg', markRead)
    side.listen?.(socket, refuse)
  }

  const closeSocket = () => {
    giveUp()
    socket?.close()
  }
  onScopeDispose(closeSocket)

  void initSocket()
  void initChatLog()
  return { inputVal, msgList, arrivals, entryAt, isLoadIcon, isFirstLoadingChatLog, chatLogToTop, allowEarlier, sendMsg, emit }
}
