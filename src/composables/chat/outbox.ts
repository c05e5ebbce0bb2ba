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
  /** Set if the connection breaks after messages were sent. Nothing more is sent until the chat log shows which of them have arrived. */
  let isUnsure = false

  const flush = () => {
    if (!isUnsure) for (const letter of letters) letter.isOut ||= deliver(letter.msgType, letter.body)
  }
  /**
   * Cancels all waiting messages, so that none arrives without the ones before it. Starts with the latest, because each text returns to the
   * start of the input field.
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
   * Called for each message from the server. An own message confirms the waiting message with the same content, and ends the wait for earlier
   * ones of its type. The store's automatic answer confirms a common question.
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
   * Called when the chat log was read after a reconnect. Sent messages that are missing there are lost: sends them again, or cancels all if
   * one has waited too long.
   */
  const settle = () => {
    if (!isUnsure) return
    isUnsure = false
    for (const letter of letters) letter.isOut = false
    if (letters.some(({ isLate }) => isLate)) giveUp()
    flush()
  }

  return { send, flush, arrived, giveUp, broken, settle }
}
