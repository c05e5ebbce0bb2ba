import type { Socket } from 'socket.io-client'
import { onScopeDispose, reactive, ref, toRef } from 'vue'
import type { Id } from '@/api/goods'
import type { ChatMessage, LogQuery } from '@/api/helpdesk'
import { networkType, useIsLeft, useMissingPart } from '@/shell'
import type { Answer } from '@/utils/answer'
import { L } from '@/utils/base'
import { isGap, markPauses, readMessage, withEarlier, withLatest, type DrawnMessage } from '@/utils/chat/log'
import { msg } from '@/utils/common'
import { InnerSocketInstance } from '@/utils/globalSocket'
import { ifLost } from '@/utils/ifLost'
import { outbox, type MsgType } from './outbox'

type Fields = Record<string, unknown>

interface ChatSide {
  /** Goes with every event of this side. Role 1 is the member, 2 the store's agent. */
  connectBaseData: { storeId: Id, userId: Id, role: 1 | 2 } & Fields
  /** Names this side; at every connect. */
  introduce: (socket: Socket) => void
  /** Binds what this side alone hears; once. */
  listen?: (socket: Socket) => void
  /** Who talks with whom, as each message tells it. */
  partners: () => { memberId?: Id, vendorId?: Id }
  getChatLog: (page: LogQuery) => Promise<Answer<ChatMessage[]>>
  /** Whether less than a page is the last one; else only an empty one is. */
  isShortPageLast?: boolean
}

const firstPage = 20
const laterPage = 10

/** What was typed into each talk and isn't sent: it waits for whoever goes back to look something up. */
const drafts = reactive<Record<string, string>>({})

/**
 * A talk between a member and a store: its messages, the newest first, and a connection that ends with the page.
 * A message is drawn when the server sends it back, not before.
 */
export const useConversation = (side: ChatSide) => {
  const { connectBaseData } = side
  const isOwn = ({ userType }: ChatMessage) => userType === connectBaseData.role
  const { role, userId, storeId, memberId } = connectBaseData
  const inputVal = toRef(drafts, [role, userId, storeId, memberId].join(), '')
  const msgList = ref<DrawnMessage[]>([])
  /** Rises with what has been said since the page was opened. */
  const arrivals = ref(0)
  const isFirstLoadingChatLog = ref(true)
  /** The oldest message that was there at first: what the chat was opened from stands above it. */
  const entryAt = ref<number>()
  /** Earlier messages are on their way. */
  const isLoadIcon = ref(false)
  let hasMoreLog = true
  let enableScroll = false
  /** Something may have been said that isn't here. */
  let isBehind = false
  let socket: Socket | undefined
  const isLeft = useIsLeft()

  /** False without a connection: what waited for one would go out when nobody reckons with it any more. */
  const emit = (event: string, fields: Fields, ...acknowledge: ((answer: never) => void)[]) => {
    if (!socket?.connected) return false
    socket.emit(event, { ...fields, ...connectBaseData }, ...acknowledge)
    return true
  }

  const { send, flush, arrived, giveUp, broken, settle } = outbox((msgType, body) => emit('send_msg', { ...side.partners(), msgType, msg: body }))
  /** Whether the message got through; if not, the user is told. Who has left while a picture was stored has given it up. */
  const sendMsg = async (msgType: MsgType, body: object) => {
    if (isLeft()) return false
    void networkType().then((type) => type === 'none' && giveUp())
    const isSent = await send(msgType, body)
    if (!isSent) msg(L('消息发送失败，请检查网络后重试'))
    return isSent
  }

  /** Tells the other side which of these have been read. */
  const changeMsgState = (messages: ChatMessage[]) => {
    const unread = messages.filter((message) => !isOwn(message) && message.msgState === 2)
    if (unread.length) emit('read_msg', { msgIds: unread.map(({ msgId }) => msgId).join() })
  }

  const show = (messages: DrawnMessage[]) => {
    markPauses(messages)
    msgList.value = messages
  }

  /** The newest first. Undefined when it was lost on the way. */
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

  /** The list has reached its far end: once for every touch. */
  const chatLogToTop = () => {
    const cursor = msgList.value.at(-1)?.msgId
    if (isFirstLoadingChatLog.value || isLoadIcon.value || !hasMoreLog || !enableScroll || !cursor) return
    isLoadIcon.value = true
    setTimeout(() => void handleChatLog(cursor), 300)
  }
  /** After a break: what was said and read meanwhile. */
  const catchUp = async () => {
    const line = socket?.id
    const page = await getChatLogNew()
    // A talk doesn't empty itself.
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
    // Read before a break, the talk doesn't tell what came of it.
    if (line && line === socket?.id) settle()
    if (news.length) arrivals.value += 1
  }
  const follow = () => void (isBehind && socket?.connected && catchUp())
  const followLater = () => {
    isBehind = true
    setTimeout(follow, 3000)
  }

  /** A finger on the list asks for more. */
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
      // Before this nobody told of what was said: the log may have been read a moment too early.
      if (isBehind || !isFirstLoadingChatLog.value) void catchUp()
    })
    socket.on('disconnect', () => {
      isBehind = true
      broken()
    })
    socket.on('get_send_msg', take)
    socket.on('get_read_msg', markRead)
    side.listen?.(socket)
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
