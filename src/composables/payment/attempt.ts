/** Reports of the provider's app. They may come long after the member's return. */
const reports = { success: 'confirming', fail: 'done', cancel: 'done' } as const

/** States of a payment, each with its possible events and the states that follow. Other events change nothing. */
const transitions: Record<PayState, Partial<Record<PayEvent, PayState>>> = {
  // Waits for a tap on the pay button.
  ready: { ...reports, pay: 'checking', open: 'opening', shown: 'ready' },
  // Asks the server about earlier payments of unknown end, if there are any.
  checking: { unpaid: 'sending', paid: 'done', unanswered: 'ready', success: 'confirming' },
  // Sends the request. The balance pays at once.
  sending: { accepted: 'atProvider', paid: 'done', refused: 'ready', lost: 'lost', loginRestored: 'opening', success: 'confirming' },
  // Asks the server whether the request has arrived.
  lost: { paid: 'done', unpaid: 'ready', unanswered: 'ready' },
  // Shows the provider's app, or its web page.
  atProvider: { ...reports, refused: 'ready', shown: 'returned', choose: 'ready', webPageClosed: 'opening' },
  // Waits a moment for the provider's report, then asks the server.
  returned: { ...reports, paid: 'done', unpaid: 'ready', unanswered: 'ready', choose: 'ready' },
  // Asks the server until it has heard of the money, too.
  confirming: { paid: 'done', unpaid: 'done', unanswered: 'done' },
  // Tells the result and leads on. A cashier that was left stays here.
  done: { again: 'ready' },

  // Asks the server whether the order is paid already, before the page offers to pay it.
  opening: { unpaid: 'ready', paid: 'done', unanswered: 'unknown' },
  // Offers to ask the server again.
  unknown: { open: 'opening' },
}

export type PayState = 'ready' | 'checking' | 'sending' | 'lost' | 'atProvider' | 'returned' | 'confirming' | 'done' | 'opening' | 'unknown'

export type PayEvent =
  // The member opens the page, taps the pay button, chooses a method, or returns to the page. `again` turns the button on after a result.
  | 'open' | 'pay' | 'choose' | 'shown' | 'webPageClosed' | 'again'
  // The response to the request.
  | 'accepted' | 'refused' | 'loginRestored' | 'lost'
  // The server's answer when asked for the money.
  | 'paid' | 'unpaid' | 'unanswered'
  | keyof typeof reports

export interface Attempt {
  state: PayState
  /**
   * Set while the end of a payment is unknown: the server is asked before the next request, repeatedly until this time.
   * 0 if the provider has no part in the payment, or has reported: one question is enough.
   */
  askUntil?: number
  /** `askUntil` at the latest tap on the pay button. */
  earlier?: number
}

/** The server may hear of the money this many ms after the provider. */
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

/** The attempt after an event; the same object if the event changes nothing. */
export const next = (attempt: Attempt, event: PayEvent, now: number): Attempt => {
  const state = transitions[attempt.state][event]
  // Returns and reports count only while the provider may have a payment open.
  const isExpected = attempt.askUntil || event !== 'shown' && !(event in reports)
  if (!state || !isExpected) return attempt
  return { state, askUntil: askUntilAfter(event, attempt, now), earlier: event === 'pay' ? attempt.askUntil : attempt.earlier }
}
