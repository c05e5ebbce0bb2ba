import { reactive, ref, shallowReactive } from 'vue'
import { modal } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { LiveQueueItem, LiveRoom } from './room'
import { canInteract } from './roomState'

export interface Comment { id: number, msg: string, authorName: string, color: string }
export interface Notice { type: 'new' | 'follow', msg: string }

const nameColors = ['#fb8615', '#f2f520', '#3eea02', '#41c3fd', '#0439eb', '#6d02de', '#e207a9', '#eb003b']
const maxLength = 100
const noticeTime = 2000
/** In ms: after this time without a response, the viewer can send the next comment. */
const answerTime = 8000

type Payload = Record<string, unknown>

const names = ['authorName', 'author_name', 'memberNickname', 'memberName']
const nameIn = (record: Payload) => names.map((name) => record[name]).find(Boolean)

/** Reads a comment from a socket event: its fields are in the payload, or in an object under `msg`. Undefined when there is nothing to show. */
export const readComment = (outer: Payload) => {
  const inner = typeof outer.msg === 'object' ? outer.msg as Payload : outer
  const text = ['string', 'number'].includes(typeof inner.msg) ? String(inner.msg).trim() : ''
  if (!text || 'type' in inner) return undefined
  return { msg: text, authorName: String(nameIn(inner) ?? nameIn(outer) ?? ''), clientMsgId: String(inner.clientMsgId ?? outer.clientMsgId ?? '') }
}

/** Shows why a room takes neither comments nor likes. */
export const notSendDamu = (room?: LiveQueueItem) =>
  msg(room?.isReplay ? L('录播不能发送消息') : room?.statusTitle || L('当前直播不可发言'))

type Room = Pick<LiveRoom, 'currentLive' | 'hear' | 'on' | 'send' | 'goLogin'>

/** The comments in the current room, and short notices about new viewers and followers. */
export const useComments = (room: Room) => {
  const msgList = shallowReactive<Comment[]>([])
  const noticeList = reactive<Notice[]>([])
  /** The comment being written, and whether its editor is open. */
  const input_val = ref('')
  const chatEditorVisible = ref(false)
  /** The comment being sent, with the text of the input field; `settle` ends the wait of `publishComment` with the result. */
  let sent: { clientMsgId: string, typed: string, isShown?: true, settle: (isAccepted: boolean) => void } | undefined
  let lastId = 0

  const settle = (isAccepted: boolean) => {
    sent?.settle(isAccepted)
    sent = undefined
  }

  /** Sends a comment; true once the room has accepted it. */
  const publishComment = async (text: string): Promise<boolean> => {
    const { currentLive } = room
    if (!useStore().hasLogin) {
      room.goLogin()
      return false
    }
    if (!currentLive || !canInteract(currentLive)) {
      notSendDamu(currentLive)
      return false
    }
    const comment = text.trim().slice(0, maxLength)
    if (!comment || sent) return false
    const clientMsgId = `${currentLive.live_id}-${Date.now()}-${Math.random().toString(36).slice(2, 10)}`
    if (!room.send('send_msg', { msg: comment, clientMsgId })) {
      msg(L('网络连接异常，请稍后重试'))
      return false
    }
    const typed = input_val.value
    // A lucky bag can require a comment with a given text. The viewer's own half-written comment then stays.
    if (typed.trim() === text.trim()) input_val.value = ''
    chatEditorVisible.value = false
    return new Promise((resolve) => {
      const mine: typeof sent = sent = { clientMsgId, typed, settle: resolve }
      setTimeout(() => {
        if (sent !== mine) return
        settle(false)
        if (mine.isShown) return
        msg(L('网络连接异常，请稍后重试'))
        input_val.value ||= typed
      }, answerTime)
    })
  }

  room.hear('get_msg', (payload) => {
    const comment = readComment(payload)
    if (!comment) return
    const { clientMsgId, ...shown } = comment
    msgList.push({ ...shown, id: ++lastId, color: nameColors[Math.floor(Math.random() * nameColors.length)]! })
    // The viewer's own comment counts as accepted once it shows, but the next comment has to wait for the server's response.
    if (clientMsgId !== sent?.clientMsgId) return
    sent.isShown = true
    sent.settle(true)
  })
  room.hear('send_msg_success', () => settle(true))
  room.hear('send_msg_fail', ({ msg: reason }) => {
    input_val.value ||= sent?.typed ?? ''
    settle(false)
    void modal({ title: L('警告提示'), content: String(reason || L('发送内容包含敏感信息')), showCancel: false })
  })

  const removeNotice = (notice: Notice) => {
    const index = noticeList.indexOf(notice)
    if (index >= 0) noticeList.splice(index, 1)
  }
  /** The notice about a new viewer is replaced by the next one. The notice about a new follower stays for its full time. */
  const notify = (type: Notice['type']) => (payload: Payload) => {
    if ('type' in payload || !payload.msg) return
    const place = noticeList.findIndex((notice) => notice.type === type)
    if (type === 'follow' && place >= 0) return
    const notice = reactive<Notice>({ type, msg: String(payload.msg) })
    if (place < 0) noticeList.push(notice)
    else noticeList[place] = notice
    setTimeout(() => removeNotice(notice), noticeTime)
  }
  room.hear('get_new_user', notify('new'))
  room.hear('get_follow_msg', notify('follow'))

  const stopWriting = () => void (chatEditorVisible.value = false)
  room.on('drag', stopWriting)
  room.on('hide', stopWriting)
  room.on('disconnect', () => settle(false))
  room.on('close', ({ hasEnded }) => {
    stopWriting()
    input_val.value = ''
    if (hasEnded) return
    msgList.length = 0
    noticeList.length = 0
  })

  return { msgList, noticeList, input_val, chatEditorVisible, publishComment }
}
