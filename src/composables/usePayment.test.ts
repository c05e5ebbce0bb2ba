import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, effectScope } from 'vue'
import type { PayLaunchData, PayMethodRow } from '@/api/business'
import { replaceAll, setPages, TransportError } from '@/shell'
import { topPage } from '@/shell/pages'
import { begunPayment } from '@/utils/begunPayment'
import { appPay } from '@/utils/payment'
import type { Answer } from '@/utils/request'
import { usePayment } from './usePayment'

vi.mock(import('@/utils/payment'), async (module) => ({ ...await module(), appPay: vi.fn() }))

const home = '/pages/index/index'
setPages([home, '/pages/index/skip_to'].map((path) => ({ path, load: async () => ({ default: {} }) })), [home])

beforeEach(() => {
  vi.useFakeTimers()
  replaceAll(home)
})
afterEach(() => vi.useRealTimers())

const responses: Record<string, () => Promise<Answer<PayLaunchData | undefined>>> = {
  accepted: async () => ({ state: 200, msg: '', data: {} }),
  unsupported: async () => ({ state: 200, msg: '', data: { actionType: 'autopost' } }),
  webPage: async () => ({ state: 200, msg: '', data: { actionType: 'native', payData: 'https://pay.example' } }),
  refused: async () => ({ state: 255, msg: '支付密码错误', data: undefined }),
  lost: () => Promise.reject(new TransportError('request:fail')),
  slow: () => new Promise((resolve) => setTimeout(resolve, 2000, { state: 200, msg: '', data: {} })),
}

const answers: Record<string, boolean | undefined> = { paid: true, unpaid: false, silent: undefined }

/** Opens a payment page. `act` triggers events, such as a tap or a restart of the app. `seen` counts their effects. */
const openCashier = () => {
  const seen = { requests: 0, launches: 0, questions: 0, results: [] as string[] }
  const { hooks } = topPage()!
  const reports: ((report: 'success') => void)[] = []
  vi.mocked(appPay).mockImplementation(() => {
    seen.launches += 1
    return new Promise((resolve) => void reports.push(resolve))
  })
  let answer: boolean | undefined = false
  const row: PayMethodRow = { payMethod: 'wx', payMethodName: '微信支付', payType: 'APP' }
  const start = () => {
    const opened = createApp({}).runWithContext(() => effectScope().run(() => usePayment({
      payTip: (result) => void seen.results.push(result),
      isPaid: async () => {
        seen.questions += 1
        return answer
      },
      begun: begunPayment('1', () => ({ paySn: '1' })),
    })))!
    opened.payList.value = { getSelectedPayMethod: () => row, passwordBlur: () => true, getPasswordVal: () => '', selectPayMethod: () => {} }
    return opened
  }
  let cashier = start()

  const act: Record<string, (what: string) => void> = {
    tap: (response = 'accepted') => void cashier.pay(() => {
      seen.requests += 1
      return responses[response]!()
    }),
    choose: () => cashier.methodSelect(row),
    return: () => hooks.show.forEach((call) => call()),
    restart: () => void (cashier = start()),
    leave: () => hooks.unload.forEach((call) => call()),
    report: (report) => reports.shift()!(report as 'success'),
    server: (state) => void (answer = answers[state]),
  }
  return { seen, act }
}

/** Each step begins with its time in seconds. */
test.each<[what: string, steps: string, expected: Partial<ReturnType<typeof openCashier>['seen']>]>([
  ['requests no status after a cancelled payment', '0 tap, 5 return, 5 report cancel, 6 tap', { requests: 2, questions: 0 }],
  ['requests no status after a response that the app doesn\'t support', '0 tap unsupported, 1 tap', { requests: 2, questions: 0 }],
  ['requests no further status after a late cancellation', '0 tap, 5 return, 8 report cancel, 9 tap', { requests: 2, questions: 1 }],
  ['requests no status after a cancelled payment and a restart', '0 tap, 1 report cancel, 2 restart, 2 tap', { requests: 2, questions: 0 }],
  ['requests the status for some seconds after the return, and once before the next payment', '0 tap, 5 return, 30 tap', { requests: 2, questions: 6 }],
  ['requests the status once after a failed payment and a restart', '0 tap, 1 report fail, 2 restart, 2 tap', { requests: 2, questions: 1 }],
  ['requests the status before each payment that follows a failed one', '0 tap, 1 report fail, 2 tap, 3 report cancel, 4 restart, 4 tap', { requests: 3, questions: 2 }],

  ['opens the result when the server learns of a payment after the return', '0 tap, 5 return, 9 server paid', { requests: 1, results: ['success'] }],
  ['waits for the result after a return without a report, even if another method is chosen', '0 tap, 5 return, 5 choose, 6 tap, 12 server paid', { requests: 1, results: ['success'] }],
  ['waits for the result after a second visit to the provider\'s app', '0 tap, 5 return, 60 return, 61 tap, 66 server paid', { requests: 1, results: ['success'] }],
  ['waits for the result after the provider\'s web page was closed', '0 tap webPage, 60 return, 61 tap, 66 server paid', { requests: 1, results: ['success'] }],
  ['recognizes a late success after a refused request', '0 tap, 5 return, 14 tap refused, 60 return, 60 report success, 61 server paid', { requests: 2, results: ['success'] }],
  ['waits for the result if the app was closed during the payment', '0 tap, 1 restart, 2 tap, 7 server paid', { requests: 1, results: ['success'] }],
  ['finds out after a restart that a payment reported as failed was successful', '0 tap, 1 report fail, 2 server paid, 2 restart, 3 tap', { requests: 1, results: ['success'] }],
  ['finds out after a cancelled payment that an earlier one was successful', '0 tap, 1 report fail, 2 tap, 3 report cancel, 4 server paid, 5 tap', { requests: 2, results: ['success'] }],
  ['requests the status again if it was unknown after a refusal', '0 server silent, 0 tap refused, 1 server paid, 2 tap', { requests: 1, results: ['success'] }],
  ['doesn\'t open the provider again after a late success', '0 tap, 5 return, 14 tap slow, 15 report success', { launches: 1, results: ['success'] }],
  ['opens no result page after the member has left', '0 tap, 5 return, 5 leave, 6 report success', { results: [] }],
  ['sends nothing after the member has left', '0 tap, 5 return, 8 tap, 9 leave', { requests: 1 }],
])('%s', async (_, steps, expected) => {
  const { seen, act } = openCashier()
  let now = 0
  for (const step of steps.split(', ')) {
    const [second, name, what] = step.split(' ') as [string, string, string]
    await vi.advanceTimersByTimeAsync(Number(second) * 1000 - now)
    now = Number(second) * 1000
    act[name]!(what)
  }
  await vi.advanceTimersByTimeAsync(30_000)
  expect(seen).toMatchObject(expected)
})
