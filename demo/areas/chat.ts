import type { Socket } from 'socket.io'
import { MsgType, UserType } from '@/api/codes/helpdesk'
import { paged, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { ChatMessage } from '../records'
import { answerTo } from '../rules/storeAnswers'
import { seedTalks } from '../seed/talks'
import { timeText } from '../time'
import { ownerOf, type Token } from '../tokens'
import { isAllowed } from './seller'

/** Conversation between a member and a store. */
interface Talk { memberId: number, storeId: number }

/** A conversation that the member or the store (`side`) has removed from its list. Messages newer than `upTo` make it appear again. */
interface RemovedTalk extends Talk { side: UserType, upTo: number }

declare module '../mall' {
  interface Mall { chatMessages: ChatMessage[], removedTalks: RemovedTalk[] }
}

export const seed = (mall: Mall) => void Object.assign(mall, { chatMessages: seedTalks(mall), removedTalks: [] })

const isOf = ({ memberId, storeId }: Talk) => (row: Talk) => row.memberId === memberId && row.storeId === storeId
const roomOf = ({ memberId, storeId }: Talk) => `talk:${memberId}:${storeId}`
/** Name of the socket room for everybody on one side (the member, or the store's staff) who has the conversation open. */
const seatOf = (talk: Talk, side: UserType) => `${roomOf(talk)}:${side}`
const socketsOf = (mall: Mall) => mall.io.of('/chat/')
const isTaken = (mall: Mall, room: string) => socketsOf(mall).adapter.rooms.has(room)

const agentOf = (mall: Mall, storeId: number) =>
  mall.vendors.find((vendor) => vendor.storeId === storeId && isAllowed(vendor, 'im'))?.vendorId ?? 0

const unreadOf = (mall: Mall, talk: Talk, side: UserType) =>
  mall.chatMessages.filter((row) => isOf(talk)(row) && row.userType !== side && row.msgState === 2).length

/** A message in the format of the chat pages. */
const messageRow = (mall: Mall, message: ChatMessage) => ({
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

/** A conversation's row in one side's list: the last message and the number of unread ones. */
const contactRow = (mall: Mall, talk: Talk, side: UserType, vendorId?: number) => {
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

/** Adds a message and sends it to the connected clients of both sides. */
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
  const reader = row.userType === UserType.Member ? UserType.Store : UserType.Member
  if (isTaken(mall, seatOf(row, reader))) markRead(mall, row, reader, [String(row.msgId)])
}

/** Marks the other side's messages as read, by default all of them. */
export const markRead = (mall: Mall, talk: Talk, side: UserType, msgIds?: string[]) => {
  const read = mall.chatMessages.filter((row) =>
    isOf(talk)(row) && row.userType !== side && row.msgState === 2 && (!msgIds || msgIds.includes(String(row.msgId))))
  if (!read.length) return
  for (const row of read) row.msgState = 1
  const sockets = socketsOf(mall)
  const unreadNum = unreadOf(mall, talk, side)
  sockets.to(roomOf(talk)).emit('get_read_msg', { msgIds: read.map(({ msgId }) => msgId).join() })
  if (side === UserType.Member) sockets.to(`member:${talk.memberId}`).emit('unread_num_change', { storeId: talk.storeId, unreadNum })
  const readers = side === UserType.Store ? mall.vendors.filter(({ storeId }) => storeId === talk.storeId) : []
  for (const { vendorId } of readers) sockets.to(`vendor:${vendorId}`).emit('unread_num_change', { memberId: talk.memberId, unreadNum })
}

interface Identity { storeId: number | '', userId: number, memberId?: number, vendorId?: number, role: UserType }

const talkOf = ({ storeId, userId, memberId, role }: Identity): Talk =>
  ({ storeId: Number(storeId), memberId: Number(role === UserType.Member ? userId : memberId) })

/** Sends an automatic reply after a moment if none of the store's staff is connected. */
const answerSoon = (mall: Mall, talk: Talk, msgType: MsgType, msg: object) => {
  const isSomebodyThere = mall.vendors.some(({ storeId, vendorId }) => storeId === talk.storeId && isTaken(mall, `vendor:${vendorId}`))
  if (isSomebodyThere) return
  setTimeout(() => {
    markRead(mall, talk, UserType.Store)
    say(mall, { ...talk, userType: UserType.Store, msgType: MsgType.Text, msg: { content: answerTo(msgType, msg) } })
  }, 900).unref()
}

const onSend = (mall: Mall, { msgType: type, msg, vendorId, ...identity }: Identity & { msgType: string, msg: { content?: string, reply?: string } }) => {
  const talk = talkOf(identity)
  const { role: userType } = identity
  const msgType = Number(type) as MsgType
  // The chat pages can't display this type, so the question and its answer are sent as two text messages.
  if (msgType === MsgType.Problem) {
    say(mall, { ...talk, userType, msgType: MsgType.Text, msg: { content: msg.content } })
    markRead(mall, talk, UserType.Store)
    return say(mall, { ...talk, userType: UserType.Store, msgType: MsgType.Text, msg: { content: msg.reply } })
  }
  say(mall, { ...talk, userType, msgType, msg, ...vendorId && { vendorId } })
  if (userType === UserType.Member) answerSoon(mall, talk, msgType, msg)
}

const remove = (mall: Mall, identity: Identity) => {
  const talk = talkOf(identity)
  mall.removedTalks.push({ ...talk, side: identity.role, upTo: mall.chatMessages.filter(isOf(talk)).at(-1)?.msgId ?? 0 })
}

/** Whether the sender named in an event is the logged-in user: the member, or a seller of this store. */
const isOwn = ({ vendors }: Mall, owner: Token, { role, userId, storeId }: Identity) => {
  if (Number(role) === 1) return owner.role === 'member' && owner.memberId === Number(userId)
  return owner.role === 'vendor'
    && vendors.some((vendor) => vendor.memberId === owner.memberId && vendor.vendorId === Number(userId) && vendor.storeId === Number(storeId))
}

/** Chat sockets. Each client first sends its identity, then gets the updates of its conversations. */
export const sockets = (mall: Mall) => socketsOf(mall).use((socket, next) => {
  const owner = ownerOf(mall, socket)
  if (!owner) return next(new Error('请先登录'))
  socket.use(([_event, words], go) => isOwn(mall, owner, words as Identity) ? go() : void socket.disconnect())
  next()
}).on('connection', (socket: Socket) => {
  socket.on('connect_success', (identity: Identity) => {
    void socket.join(Number(identity.role) === 1 ? `member:${identity.userId}` : `vendor:${identity.userId}`)
    if (Number(identity.role) !== 1 || identity.storeId === '') return
    const talk = talkOf(identity)
    void socket.join([roomOf(talk), seatOf(talk, 1)])
    socket.emit('get_room_info', { memberId: talk.memberId, vendorId: agentOf(mall, talk.storeId) })
  })
  socket.on('vendor_change_room', (identity: Identity) => void socket.join([roomOf(talkOf(identity)), seatOf(talkOf(identity), 2)]))
  socket.on('send_msg', (message) => onSend(mall, message))
  socket.on('member_read_all', (identity: Identity) => markRead(mall, talkOf(identity), 1))
  socket.on('member_remove_contact', (identity: Identity, done: () => void) => {
    remove(mall, identity)
    done()
  })
  socket.on('vendor_remove_contact', (identity: Identity) => remove(mall, identity))
  socket.on('read_msg', ({ msgIds, ...identity }: Identity & { msgIds: string }) =>
    markRead(mall, talkOf(identity), identity.role, String(msgIds).split(',')))
})

/** A page of messages older than `msgId`, the oldest first. */
const log = (mall: Mall, talk: Talk, { msgId, pageSize }: Record<string, string>) =>
  mall.chatMessages.filter((row) => isOf(talk)(row) && (!msgId || row.msgId < Number(msgId))).slice(-Number(pageSize || 10)).map((row) => messageRow(mall, row))

/** The conversations of a member, or of a store, the latest first. */
const contacts = (mall: Mall, side: UserType, isOurs: (talk: Talk) => boolean, { msgId, pageSize }: Record<string, string>, vendorId?: number) => {
  const latest = new Map<string, ChatMessage>()
  for (const row of mall.chatMessages.filter(isOurs)) latest.set(roomOf(row), row)
  const isShown = (last: ChatMessage) => !mall.removedTalks.some((row) => row.side === side && isOf(row)(last) && row.upTo >= last.msgId)
  return [...latest.values()]
    .filter((last) => isShown(last) && (!msgId || last.msgId < Number(msgId)))
    .sort((one, other) => other.msgId - one.msgId)
    .slice(0, Number(pageSize || 10))
    .map((last) => contactRow(mall, last, side, vendorId))
}

const problems = [
  ['什么时候发货？', '现货商品 48 小时内发出，预售商品以页面时间为准。', 1],
  ['可以开发票吗？', '可以，提交订单时选择发票即可，电子发票会发送到您的邮箱。', 1],
  ['支持七天无理由退换吗？', '支持，商品不影响二次销售即可在订单详情里申请。', 1],
  ['内部测试问题', '', 0],
].map(([msgContent, msgReply, isShow]) => ({ msgContent, msgReply, isShow }))

const unread = (messages: ChatMessage[], side: UserType) => messages.filter(({ userType, msgState }) => userType !== side && msgState === 2).length

export const endpoints: Endpoints = {
  'GET v3/helpdesk/front/chat/unReadMsgNum': ({ mall, member }) =>
    unread(mall.chatMessages.filter(({ memberId }) => memberId === member.memberId), 1),
  'GET v3/helpdesk/seller/chat/unReadMsgNum': ({ mall, seller }) =>
    unread(mall.chatMessages.filter(({ storeId }) => storeId === seller.storeId), 2),
  'POST v3/helpdesk/front/chat/msgLog': ({ mall, member, data }) => log(mall, { memberId: member.memberId, storeId: Number(data.storeId) }, data),
  'POST v3/helpdesk/seller/chat/msgLog': ({ mall, seller, data }) => log(mall, { memberId: Number(data.memberId), storeId: seller.storeId }, data),
  'GET v3/helpdesk/front/chat/storeList': ({ mall, member, data }) => contacts(mall, 1, ({ memberId }) => memberId === member.memberId, data),
  'GET v3/helpdesk/seller/chat/list': ({ mall, seller, data }) => contacts(mall, 2, ({ storeId }) => storeId === seller.storeId, data, seller.vendorId),
  // Same-city stores (ids above 790000) have no common questions.
  'GET v3/helpdesk/front/chat/problemList': ({ data }) => paged(Number(data.storeId) > 790000 ? [] : problems, data),
}

const line = (userType: UserType) => (mall: Mall, { memberId, storeId, text }: Record<string, string>) =>
  say(mall, { memberId: Number(memberId), storeId: Number(storeId), userType, msgType: MsgType.Text, msg: { content: text } })

export const actions: Actions = {
  storeSays: { label: '商家给会员发消息', fields: { memberId: '1', storeId: '1002', text: '您好，请问有什么可以帮您？' }, run: line(2) },
  memberSays: { label: '会员给商家发消息', fields: { memberId: '1', storeId: '1002', text: '你好，请问什么时候发货？' }, run: line(1) },
}
