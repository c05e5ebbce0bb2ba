/** States that follow a report from the payment provider's app, such as WeChat. The report may come long after the member has returned from that app. */
const reports = { success: 'confirming', fail: 'done', cancel: 'done' } as const

/** States of a payment, each with its possible events and the states that follow. Other events change nothing. */
const transitions: Record<AttemptState, Partial<Record<PayEvent, AttemptState>>> = {
  // Waits for a tap on the pay button. If the result of an earlier payment is unknown, also asks the server for some time whether the order is paid.
  ready: { ...reports, pay: 'checking', open: 'opening', shown: 'ready', paid: 'done' },
  // Asks the server whether an earlier payment has succeeded, if the result of one is unknown.
  checking: { unpaid: 'sending', paid: 'done', unanswered: 'ready', success: 'confirming' },
  // Sends the payment request. A payment from the member's balance is complete with the response.
  sending: { accepted: 'atProvider', paid: 'done', refused: 'ready', lost: 'lost', loginRestored: 'opening', success: 'confirming' },
  // No response came: asks the server whether the order is paid.
  lost: { paid: 'done', unpaid: 'ready', unanswered: 'ready' },
  // Shows the app or web page of the payment provider, such as WeChat.
  atProvider: { ...reports, refused: 'ready', shown: 'returned', choose: 'ready', webPageClosed: 'opening' },
  // The member has returned. Waits a moment for the provider's report, then asks the server whether the order is paid.
  returned: { ...reports, paid: 'done', unpaid: 'ready', unanswered: 'ready', choose: 'ready' },
  // The provider has reported a success. Gives the server some time to confirm the payment, but shows a success in any case.
  confirming: { paid: 'done', unpaid: 'done', unanswered: 'done' },
  // Shows the result and opens the next page. Also the last state of a payment page that the member has left.
  done: { again: 'ready' },

  // Asks the server whether the order is paid already, before the page offers to pay it.
  opening: { unpaid: 'ready', paid: 'done', unanswered: 'unknown' },
  // The server couldn't be asked: the page offers to try again.
  unknown: { open: 'opening' },
}

export type AttemptState = 'ready' | 'checking' | 'sending' | 'lost' | 'atProvider' | 'returned' | 'confirming' | 'done' | 'opening' | 'unknown'

export type PayEvent =
  // Actions of the member: opens the page, taps the pay button, chooses a method, or returns to the page. `again` turns the pay button on after a result.
  | 'open' | 'pay' | 'choose' | 'shown' | 'webPageClosed' | 'again'
  // Results of the payment request.
  | 'accepted' | 'refused' | 'loginRestored' | 'lost'
  // Results of asking the server whether the order is paid.
  | 'paid' | 'unpaid' | 'unanswered'
  | keyof typeof reports

export interface Attempt {
  state: AttemptState
  /**
   * Set while the result of an earlier payment is unknown. Before the next payment, the app then asks the server whether the order is paid:
   * repeatedly until this time, or only once if the value is 0. The value is 0 if no more reports from the provider are expected.
   */
  askUntil?: number
  /** Value of `askUntil` before the latest payment, restored if that payment is refused or cancelled. */
  earlier?: number
}

/** Time in ms that may pass until the provider has reported a payment to the server. */
export const newsTime = 7500

const askUntilAfter = (event: PayEvent, { askUntil, earlier }: Attempt, now: number) => {
  switch (event) {
    case 'paid': return undefined
    case 'refused': case 'cancel': return earlier
    case 'lost': case 'fail': return earlier ?? 0
    case 'accepted': case 'shown': case 'webPageClosed': case 'success': return now + newsTime
    default: return askUntil
  }
}

/** State of the payment after an event. Returns the same object if the event changes nothing. */
export const next = (attempt: Attempt, event: PayEvent, now: number): Attempt => {
  const state = transitions[attempt.state][event]
  // Ignores the event `shown` and the provider's reports, unless the provider may still be working on a payment.
  const isExpected = attempt.askUntil || event !== 'shown' && !(event in reports)
  if (!state || !isExpected) return attempt
  return { state, askUntil: askUntilAfter(event, attempt, now), earlier: event === 'pay' ? attempt.askUntil : attempt.earlier }
}
