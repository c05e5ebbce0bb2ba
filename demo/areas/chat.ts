import type { Socket } from 'socket.io'
import type { Endpoints } from '../answer'
import type { Actions } from '../director'
import type { Mall } from '../mall'
import { timeText } from '../time'
import { isAllowed } from './seller'

export interface ChatMessage {
  msgId: number
  memberId: number
  /** 0 is the mall's own service. */
  storeId: number
  /** The agent who wrote it or serves the conversation. */
  vendorId: number
  /** 1 written by the member, 2 by the store. */
  userType: 1 | 2
  /** 1 text, 2 picture, 3 goods, 4 order, 5 common question. */
  msgType: number
  /** JSON text, by the type. */
  msgContent: string
  /** 1 read by the other side, 2 not yet. */
  msgState: 1 | 2
  addTime: number
}

/** Whose conversation it is. */
export interface Talk { memberId: number, storeId: number }

declare module '../mall' {
  interface Mall { chatMessages: ChatMessage[] }
}

export const seed = (mall: Mall) => void (mall.chatMessages = [])

const isOf = ({ memberId, storeId }: Talk) => (row: Talk) => row.memberId === memberId && row.storeId === storeId
const roomOf = ({ memberId, storeId }: Talk) => `talk:${memberId}:${storeId}`
const socketsOf = (mall: Mall) => mall.io.of('/chat/')

export const agentOf = (mall: Mall, storeId: number) =>
  mall.vendors.find((vendor) => vendor.storeId === storeId && isAllowed(vendor, 'im'))?.vendorId ?? 0

/** How many messages this side has not read. */
export const unreadOf = (mall: Mall, talk: Talk, side: 1 | 2) =>
  mall.chatMessages.filter((row) => isOf(talk)(row) && row.userType !== side && row.msgState === 2).length

/** A message as the conversation pages draw it. */
export const messageRow = (mall: Mall, message: ChatMessage) => ({
  ...message,
  addTime: timeText(message.addTime),
  vendorAvatar: storeRow(mall, message.storeId).vendorAvatar,
  memberAvatar: mall.members.find(({ memberId }) => memberId === message.memberId)?.memberAvatar,
})

const storeRow = ({ settings, stores }: Mall, id: number) => {
  const store = stores.find(({ storeId }) => storeId === id)
  return store
    ? { storeName: store.storeName, vendorAvatar: `/images/store/${store.motif}.png` }
    : { storeName: settings.platform_customer_service_name, vendorAvatar: settings.platform_customer_service_logo }
}

/** A conversation as one side's list shows it: its last message and what is unread. */
export const contactRow = (mall: Mall, talk: Talk, side: 1 | 2, vendorId?: number) => {
  const last = mall.chatMessages.filter(isOf(talk)).at(-1)!
  const member = mall.members.find(({ memberId }) => memberId === talk.memberId)!
  return {
    ...messageRow(mall, last),
    ...storeRow(mall, talk.storeId),
    memberName: member.memberNickName || member.memberName,
    vendorId: vendorId ?? last.vendorId,
    receiveMsgNumber: unreadOf(mall, talk, side),
  }
}

/** Adds a message and tells everybody who is concerned. */
export const say = (mall: Mall, message: Pick<ChatMessage, 'memberId' | 'storeId' | 'userType' | 'msgType'> & { vendorId?: number, msg: unknown }) => {
  const { msg, ...fields } = message
  const row: ChatMessage = {
    vendorId: agentOf(mall, message.storeId),
    ...fields,
    msgId: (mall.chatMessages.at(-1)?.msgId ?? 0) + 1,
    msgContent: JSON.stringify(msg),
    msgState: 2,
    addTime: mall.clock.now(),
  }
  mall.chatMessages.push(row)
  const sockets = socketsOf(mall)
  sockets.to(roomOf(row)).emit('get_send_msg', messageRow(mall, row))
  sockets.to(`member:${row.memberId}`).emit('contact_change', contactRow(mall, row, 1))
  for (const { vendorId } of mall.vendors.filter(({ storeId }) => storeId === row.storeId)) {
    sockets.to(`vendor:${vendorId}`).emit('contact_change', contactRow(mall, row, 2, vendorId))
  }
}

/** Marks what the other side wrote as read; without ids the whole conversation. */
export const markRead = (mall: Mall, talk: Talk, side: 1 | 2, msgIds?: string[]) => {
  const read = mall.chatMessages.filter((row) =>
    isOf(talk)(row) && row.userType !== side && row.msgState === 2 && (!msgIds || msgIds.includes(String(row.msgId))))
  for (const row of read) row.msgState = 1
  const sockets = socketsOf(mall)
  const unreadNum = unreadOf(mall, talk, side)
  sockets.to(roomOf(talk)).emit('get_read_msg', { msgIds: read.map(({ msgId }) => msgId).join() })
  if (side === 1) sockets.to(`member:${talk.memberId}`).emit('unread_num_change', { storeId: talk.storeId, unreadNum })
  const readers = side === 2 ? mall.vendors.filter(({ storeId }) => storeId === talk.storeId) : []
  for (const { vendorId } of readers) sockets.to(`vendor:${vendorId}`).emit('unread_num_change', { memberId: talk.memberId, unreadNum })
}

interface Identity { storeId: number | '', userId: number, memberId?: number, vendorId?: number, role: 1 | 2 }

const talkOf = ({ storeId, userId, memberId, role }: Identity): Talk =>
  ({ storeId: Number(storeId), memberId: Number(role === 1 ? userId : memberId) })

/** Each connection names itself first: the app-wide ones hear of all conversations, a conversation's page of its own. */
export const sockets = (mall: Mall) => socketsOf(mall).on('connection', (socket: Socket) => {
  socket.on('connect_success', (identity: Identity) => {
    void socket.join(Number(identity.role) === 1 ? `member:${identity.userId}` : `vendor:${identity.userId}`)
    if (Number(identity.role) !== 1 || identity.storeId === '') return
    const talk = talkOf(identity)
    void socket.join(roomOf(talk))
    socket.emit('get_room_info', { memberId: talk.memberId, vendorId: agentOf(mall, talk.storeId) })
  })
  socket.on('vendor_change_room', (identity: Identity) => void socket.join(roomOf(talkOf(identity))))
  socket.on('send_msg', ({ msgType, msg, vendorId, ...identity }: Identity & { msgType: string, msg: unknown }) =>
    say(mall, { ...talkOf(identity), userType: identity.role, msgType: Number(msgType), msg, ...vendorId && { vendorId } }))
  socket.on('read_msg', ({ msgIds, ...identity }: Identity & { msgIds: string }) =>
    markRead(mall, talkOf(identity), identity.role, String(msgIds).split(',')))
})

const unread = (messages: ChatMessage[], side: 1 | 2) => messages.filter(({ userType, msgState }) => userType !== side && msgState === 2).length

export const endpoints: Endpoints = {
  'GET v3/helpdesk/front/chat/unReadMsgNum': ({ mall, member }) =>
    unread(mall.chatMessages.filter(({ memberId }) => memberId === member.memberId), 1),
  'GET v3/helpdesk/seller/chat/unReadMsgNum': ({ mall, seller }) =>
    unread(mall.chatMessages.filter(({ storeId }) => storeId === seller.storeId), 2),
}

const line = (userType: 1 | 2) => (mall: Mall, { memberId, storeId, text }: Record<string, string>) =>
  say(mall, { memberId: Number(memberId), storeId: Number(storeId), userType, msgType: 1, msg: { content: text } })

export const actions: Actions = {
  storeSays: { label: '商家给会员发消息', fields: { memberId: '1', storeId: '1002', text: '您好，请问有什么可以帮您？' }, run: line(2) },
  memberSays: { label: '会员给商家发消息', fields: { memberId: '1', storeId: '1002', text: '你好，请问什么时候发货？' }, run: line(1) },
}
