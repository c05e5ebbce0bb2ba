import type { Socket } from 'socket.io-client'
import { computed, onScopeDispose } from 'vue'
import type { ChatContact, ContactQuery } from '@/api/helpdesk'
import type { PageQuery } from '@/api/paged'
import { usePagedList } from '@/composables/usePagedList'
import { onShow, useIsLeft } from '@/shell'
import { globalSocketIO } from '@/utils/globalSocket'
import type { Answer } from '@/utils/request'

interface ContactSide {
  identity: 'member' | 'store'
  /** Id field of the chat partner; the list has one row for each partner. */
  key: 'storeId' | 'memberId'
  /** Fields that are added to every socket event. */
  connectBaseData: Record<string, unknown>
  ask: (page: ContactQuery) => Promise<Answer<ChatContact[]>>
}

/** Conversations of a member or a store, the latest first, kept up to date by the app-wide chat connection. */
export const useContacts = ({ identity, key, connectBaseData, ask }: ContactSide) => {
  let socket: Socket | null = null
  const isLeft = useIsLeft()
  /** For each page number, the message id at which the previous page ended. The request for the page needs this id. */
  const cursors: (number | undefined)[] = []
  /** Conversations with new messages since the list was requested, the latest first: the response may lack them. */
  let moved: ChatContact[] = []

  /** Loads a page of conversations. The response has no page count: after a full page, there may be another one. */
  const askPage = async ({ current, pageSize }: PageQuery) => {
    if (current === 1) moved = []
    const answer = await ask({ current, pageSize, msgId: cursors[current] })
    const list = answer.data ?? []
    cursors[current + 1] = list.at(-1)?.msgId
    const total = current * pageSize + (list.length < pageSize ? 0 : 1)
    return { ...answer, data: { list, pagination: { current, pageSize, total } } }
  }
  const { rows, state, isEmpty, loadMore, reload, restart } = usePagedList(askPage, { immediate: false, atOnce: 1, onData: () => putFirst() })

  /** Compares ids as text, because the server may send the same id as a number or as a text. */
  const isOf = (row: ChatContact, id: number | undefined) => String(row[key]) === String(id)
  /** Leaves out duplicates: after a conversation has moved to the top, a later page may contain it again. */
  const chatList = computed(() => rows.value.filter((row, index, all) => all.findIndex((other) => isOf(other, row[key])) === index))

  const emit = (event: string, fields: object, ...acknowledge: (() => void)[]) =>
    void socket?.emit(event, { ...fields, ...connectBaseData }, ...acknowledge)

  /** Tells the server which conversations the member sees. */
  const sendStoreIds = () => {
    if (identity === 'member' && rows.value.length) emit('send_store_ids', { storeIds: chatList.value.map(({ storeId }) => storeId).join() })
  }
  const drop = (id: number) => {
    moved = moved.filter((row) => !isOf(row, id))
    rows.value = rows.value.filter((row) => !isOf(row, id))
  }
  const putFirst = () => {
    rows.value.unshift(...moved)
    sendStoreIds()
  }

  let isBehind = false
  const listeners = {
    contact_change(contact: ChatContact) {
      drop(contact[key])
      rows.value.unshift(contact)
      moved.unshift(contact)
    },
    unread_num_change({ unreadNum, ...who }: { unreadNum: number, storeId?: number, memberId?: number }) {
      for (const row of rows.value) if (isOf(row, who[key])) row.receiveMsgNumber = unreadNum
    },
    disconnect: () => void (isBehind = true),
    /** Reloads the list after a reconnect. */
    connect() {
      if (isBehind) void reload()
      isBehind = false
    },
  }

  const initSocket = async () => {
    if (globalSocketIO.socketGetIdentity() !== identity) {
      globalSocketIO.socketIdentityChange(identity)
      globalSocketIO.closeSocket()
      globalSocketIO.initSocket()
    }
    const connection = await globalSocketIO.getSocket()
    if (isLeft() || connection === socket) return
    socket = connection
    for (const [event, listener] of Object.entries(listeners)) socket?.on(event, listener)
    if (socket?.connected) listeners.connect()
    sendStoreIds()
  }
  onScopeDispose(() => {
    // Removes the listeners, but leaves the connection open for other parts of the app.
    for (const [event, listener] of Object.entries(listeners)) socket?.off(event, listener)
  })

  void restart()
  // A new login opens a new connection, which needs the listeners, too.
  onShow(initSocket)
  return { chatList, state, isEmpty, loadMore, reload, drop, emit }
}
