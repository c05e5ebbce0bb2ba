import { MsgType, type ChatMessage } from '@/api/helpdesk'
import { readBody } from '@/utils/chat/bodies'

interface Letter {
  msgType: MsgType
  body: object
  /** Whether the socket has taken the message for sending. */
  isOut: boolean
  isLate: boolean
  end: (isSent: boolean) => void
}

/** Time in ms that a message may wait for a connection. */
const patience = 8000

/**
 * Chat messages that are being sent. They wait for the connection here, not in the socket, so that a cancelled message is never sent
 * later. `deliver` returns whether the socket has taken a message.
 */
export const outbox = (deliver: (msgType: MsgType, body: object) => boolean) => {
  let letters: Letter[] = []
  /** Set if the connection breaks after messages were sent. Nothing more is sent until the chat history shows which of them have arrived. */
  let isUnsure = false

  const flush = () => {
    if (!isUnsure) for (const letter of letters) letter.isOut ||= deliver(letter.msgType, letter.body)
  }
  /**
   * Cancels all messages that wait for the connection: if only some were cancelled, the partner would see a conversation with gaps.
   * Cancelled texts return to the start of the input field. The latest one is cancelled first, so that their order stays the same.
   */
  const giveUp = () => letters.filter(({ isOut }) => !isOut).reverse().forEach(({ end }) => end(false))

  /** Sends a message. Resolves to true when the server has returned the message, and to false when the message is known to be lost. */
  const send = (msgType: MsgType, body: object) => new Promise<boolean>((resolve) => {
    // Doesn't send the same picture, goods or order twice: these only show once they have arrived, so users tap again.
    const isTwin = (other: Letter) => msgType !== MsgType.Text && !other.isLate && JSON.stringify(other.body) === JSON.stringify(body)
    if (letters.some(isTwin)) return resolve(true)

    const end = (isSent: boolean) => {
      clearTimeout(timer)
      letters = letters.filter((other) => other !== letter)
      resolve(isSent)
    }
    const timer = setTimeout(() => {
      letter.isLate = true
      if (!letter.isOut) giveUp()
    }, patience)
    const letter: Letter = { msgType, body, isOut: false, isLate: false, end }
    letters.push(letter)
    flush()
  })

  /**
   * Called for each message from the server. If the user sent it, its copy in `letters` has arrived, and so have earlier messages of the same
   * type. A question from the store's list of common questions has arrived when the store's automatic answer comes.
   */
  const arrived = ({ msgType, msgContent }: ChatMessage, isOwn: boolean) => {
    const kind = isOwn ? msgType : MsgType.Problem
    const out = letters.filter((letter) => letter.isOut && letter.msgType === kind)
    const content = JSON.stringify(readBody(msgContent))
    const place = Math.max(0, out.findIndex(({ body }) => JSON.stringify(body) === content))
    for (const { end } of out.slice(0, place + 1)) end(true)
  }

  const broken = () => void (isUnsure = letters.some(({ isOut }) => isOut))
  /**
   * Called when the chat history was read after a reconnect. Sent messages that are missing in the history are lost. Sends them again, or
   * cancels all of them if one has waited too long.
   */
  const settle = () => {
    if (!isUnsure) return
    isUnsure = false
    for (const letter of letters) letter.isOut = false
    if (letters.some(({ isLate }) => isLate)) giveUp()
    flush()
  }

  /** Called when the server has sent an error message. Sent messages that don't arrive soon afterwards were refused. Returns whether there are any to wait for. */
  const refused = () => {
    const out = letters.filter(({ isOut }) => isOut)
    setTimeout(() => out.forEach(({ end }) => end(false)), 2000)
    return out.length > 0
  }

  return { send, flush, arrived, giveUp, broken, settle, refused }
}
