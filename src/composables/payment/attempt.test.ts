import { expect, test } from 'vitest'
import { newsTime, next, type Attempt, type PayEvent, type AttemptState } from './attempt'

const second = 1000

/**
 * `events`: one event per second, beginning with a tap on the pay button.
 * `wait`: for how many more ms the app asks the server about this payment before it sends another one. Undefined: the app doesn't ask.
 */
test.each<[what: string, events: string, state: AttemptState, wait: number | undefined]>([
  ['a wrong password', 'pay unpaid refused', 'ready', undefined],
  ['a cancelled payment', 'pay unpaid accepted shown cancel again', 'ready', undefined],
  ['a missing provider app', 'pay unpaid accepted refused', 'ready', undefined],
  ['a late cancellation', 'pay unpaid accepted shown unpaid cancel again', 'ready', undefined],
  ['a payment that the server confirms', 'pay unpaid accepted shown success paid again', 'ready', undefined],

  ['a lost response', 'pay unpaid lost unpaid', 'ready', 0],
  ['a failure that the provider reports', 'pay unpaid accepted shown fail again', 'ready', 0],
  ['a return without a report', 'pay unpaid accepted shown unpaid', 'ready', newsTime - second],
  ['choosing another method right after the return', 'pay unpaid accepted shown choose', 'ready', newsTime - second],
  ['a second visit to the provider\'s app', 'pay unpaid accepted shown unpaid shown', 'ready', newsTime],
  ['a return from the payment\'s web page', 'pay unpaid accepted webPageClosed unpaid', 'ready', newsTime - second],
  ['a lost response to the status request', 'pay unpaid lost unanswered pay unanswered', 'ready', 0],

  ['a lost response and a cancelled payment', 'pay unpaid lost unpaid pay unpaid accepted shown cancel again', 'ready', 0],
  ['a return without a report and a wrong password', 'pay unpaid accepted shown unpaid pay unpaid refused', 'ready', newsTime - 4 * second],
  ['a success reported during the next attempt', 'pay unpaid accepted shown unpaid pay unpaid success', 'confirming', newsTime],
])('decides when the next payment can start after %s', (_, events, state, wait) => {
  let now = 0
  let attempt: Attempt = { state: 'ready' }
  for (const event of events.split(' ') as PayEvent[]) {
    const before = attempt
    attempt = next(before, event, now += second)
    expect(attempt, `${event} while ${before.state}`).not.toBe(before)
  }
  expect(attempt.state).toBe(state)
  expect(attempt.askUntil && Math.max(attempt.askUntil - now, 0)).toBe(wait)
})
