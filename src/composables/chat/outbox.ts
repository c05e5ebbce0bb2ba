import type { ChatMessage } from '@/api/helpdesk'
import { readBody } from '@/utils/chat/bodies'

export type MsgType = '1' | '2' | '3' | '4' | '5'

interface Letter {
  msgType: MsgType
  body: object
  /** It was handed over, and the talk doesn't show it yet. */
  isOut: boolean
  isLate: boolean
  end: (isSent: boolean) => void
}

/** How long a message may wait for a connection. */
const patience = 8000

/**
 * Messages on their way. They wait for the connection here, not in the socket: what was given up is never sent later.
 * `deliver` tells whether it could hand a message over.
 */
export const outbox = (deliver: (msgType: MsgType, body: object) => boolean) => {
  let letters: Letter[] = []
  /** The connection broke while letters were out. Until the talk tells which got through, nothing overtakes them. */
  let isUnsure = false

  const flush = () => {
    if (!isUnsure) for (const letter of letters) letter.isOut ||= deliver(letter.msgType, letter.body)
  }
  /** All that waits, so that nothing arrives without what was said before it; the last one first. */
  const giveUp = () => letters.filter(({ isOut }) => !isOut).reverse().forEach(({ end }) => end(false))

  /** False once a message is known to be lost. One that was handed over isn't, however late it comes back. */
  const send = (msgType: MsgType, body: object) => new Promise<boolean>((resolve) => {
    // Who sees nothing of a card taps again.
    const isTwin = (other: Letter) => msgType !== '1' && !other.isLate && JSON.stringify(other.body) === JSON.stringify(body)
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

  /** The talk has a new message: what went out before it has come, too, or was refused. A common question may show in its answer alone. */
  const arrived = ({ msgType, msgContent }: ChatMessage, isOwn: boolean) => {
    const kind = isOwn ? String(msgType) : '5'
    const out = letters.filter((letter) => letter.isOut && letter.msgType === kind)
    const content = JSON.stringify(readBody(msgContent))
    const place = Math.max(0, out.findIndex(({ body }) => JSON.stringify(body) === content))
    for (const { end } of out.slice(0, place + 1)) end(true)
  }

  const broken = () => void (isUnsure = letters.some(({ isOut }) => isOut))
  /** The talk was read again after a break: what is still out was lost. It goes out once more, unless people have long been waiting. */
  const settle = () => {
    if (!isUnsure) return
    isUnsure = false
    for (const letter of letters) letter.isOut = false
    if (letters.some(({ isLate }) => isLate)) giveUp()
    flush()
  }

  return { send, flush, arrived, giveUp, broken, settle }
}
