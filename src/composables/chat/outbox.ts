export type MsgType = '1' | '2' | '3' | '4' | '5'

interface Letter { msgType: MsgType, body: object, isOut: boolean, end: (isSent: boolean) => void }

/** How long a message may take to come back from the server. */
const patience = 8000

/**
 * Messages on their way. They wait for the connection here, not in the socket: what was given up is never sent later.
 * `deliver` tells whether it could hand a message over.
 */
export const outbox = (deliver: (msgType: MsgType, body: object) => boolean) => {
  let letters: Letter[] = []

  const flush = () => {
    for (const letter of letters) letter.isOut ||= deliver(letter.msgType, letter.body)
  }
  /** True once the server has sent the message back, false when it didn't in time. */
  const send = (msgType: MsgType, body: object) => new Promise<boolean>((resolve) => {
    const end = (isSent: boolean) => {
      clearTimeout(timer)
      letters = letters.filter((other) => other !== letter)
      resolve(isSent)
    }
    const timer = setTimeout(end, patience, false)
    const letter: Letter = { msgType, body, isOut: false, end }
    letters.push(letter)
    flush()
  })
  /** One of our own has come back. The server answers in order: it was the oldest. */
  const arrived = () => letters.find(({ isOut }) => isOut)?.end(true)
  const giveUp = () => letters.forEach(({ end }) => end(false))

  return { send, flush, arrived, giveUp }
}
