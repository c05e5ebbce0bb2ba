/** What the mall answers. `state` 200 is a success; with the others `msg` is the text for the user. */
export interface Answer<T = unknown> {
  state: number
  msg: string
  data: T
  /** The login was renewed under this call, and it was not sent again. */
  authRetrySkipped?: true
  /** In place of sending a payment again: what became of it. */
  authPayInfo?: Answer
}
