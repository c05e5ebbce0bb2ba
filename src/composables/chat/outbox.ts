import { MsgType, type ChatMessage } from '@/api/helpdesk'
import { readBody } from '@/utils/chat/bodies'

interface Letter {
  msgType: MsgType
  body: object
  /** Handed over to the socket, but not yet shown in the conversation. */
  isOut: boolean
  isLate: boolean
  end: (isSent: boolean) => void
}

/** How long a message may wait for a connection, in ms. */
const patience = 8000

/**
 * Messages being sent. They wait for the connection here, not in the socket, so that a message that was given up is never sent later.
 * `deliver` returns whether it could hand a message over.
 */
export const outbox = (deliver: (msgType: MsgType, body: object) => boolean) => {
  let letters: Letter[] = []
  /** The connection broke while messages were out. Nothing more is sent until the chat log shows which of them arrived. */
  let isUnsure = false

  const flush = () => {
    if (!isUnsure) for (const letter of letters) letter.isOut ||= deliver(letter.msgType, letter.body)
  }
  /** Gives up all waiting messages, so that none arrives without earlier ones. The last comes first, as each text returns to the field's start. */
  const giveUp = () => letters.filter(({ isOut }) => !isOut).reverse().forEach(({ end }) => end(false))

  /** Resolves to false once a message is known to be lost, not when it was handed over and is merely late. */
  const send = (msgType: MsgType, body: object) => new Promise<boolean>((resolve) => {
    // Pictures, goods and orders show only once they have arrived, so people tap again: the same message isn't sent twice.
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
   * Settles the sent messages of this type up to the new one: earlier ones have arrived or were refused.
   * A common question (type 5) may come back only as its answer.
   */
  const arrived = ({ msgType, msgContent }: ChatMessage, isOwn: boolean) => {
    const kind = isOwn ? msgType : MsgType.Problem
    const out = letters.filter((letter) => letter.isOut && letter.msgType === kind)
    const content = JSON.stringify(readBody(msgContent))
    const place = Math.max(0, out.findIndex(({ body }) => JSON.stringify(body) === content))
    for (const { end } of out.slice(0, place + 1)) end(true)
  }

  const broken = () => void (isUnsure = letters.some(({ isOut }) => isOut))
  /** Called once the chat log was read after a reconnect: messages missing there were lost. They are sent again, or all given up if one is late. */
  const settle = () => {
    if (!isUnsure) return
    isUnsure = false
    for (const letter of letters) letter.isOut = false
    if (letters.some(({ isLate }) => isLate)) giveUp()
    flush()
  }

  return { send, flush, arrived, giveUp, broken, settle }
}
