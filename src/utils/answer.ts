/** What the mall answers. `state` 200 is a success; with the others `msg` is the text for the user. */
export interface Answer<T = unknown> {
  state: number
  msg: string
  data: T
  /** The login was renewed under this call, and it was not sent again. */
  authRetrySkipped?: true
  /** In place of sending a payment again: what became of it. */
  authPayInfo?: Answer
  /** Something between phone and mall answered in its place: nobody knows whether the mall did what was asked. */
  isLost?: true
}

/** Undefined when the mall hasn't answered: the call broke off, or something else spoke in the mall's place. */
export const answered = async <T>(call: Promise<Answer<T>>) => {
  const answer = await call.catch(() => undefined)
  return answer?.isLost ? undefined : answer
}
