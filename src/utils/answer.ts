/** The server's response. `state` 200 means success; with any other state, `msg` is the text for the user. */
export interface Answer<T = unknown> {
  state: number
  msg: string
  data: T
  /** The login was renewed during this request, which was not sent again. */
  authRetrySkipped?: true
  /** The payment's state, looked up instead of sending the payment again. */
  authPayInfo?: Answer
}
