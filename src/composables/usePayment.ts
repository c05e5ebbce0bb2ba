import { computed, ref, shallowRef } from 'vue'
import { payPwdCheck, type PayLaunchData, type PayMethodRow } from '@/api/business'
import { payMethods } from '@/api/system'
import { hideLoading, modal, onBack, onShow, onUnload, openPage, showLoading } from '@/shell'
import { base64Encrypt, L } from '@/utils/base'
import type { BegunPayment } from '@/utils/begunPayment'
import { msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { appPay } from '@/utils/payment'
import type { Answer } from '@/utils/request'
import { newsTime, next, type Attempt, type PayEvent, type AttemptState } from './payment/attempt'
import { useAnswer } from './useAnswer'

export type PayResult = 'success' | 'fail' | 'cancel'

/** Fields of every payment request. `payPwd` is only sent for payments from the member's balance. */
export type PayBody = Pick<PayMethodRow, 'payMethod' | 'payType'> & { payPwd?: string }
type Send = (body: PayBody) => Promise<Answer<PayLaunchData | undefined>>

export interface PayListMethods {
  getSelectedPayMethod: () => PayMethodRow | undefined
  passwordBlur: () => boolean
  getPasswordVal: () => string
  selectPayMethod: (row: PayMethodRow, isSilent?: boolean) => void
}

interface Options {
  /** Receives the result of a payment and opens the next page. To stay on the payment page, it has to call `again` instead. */
  payTip: (result: PayResult) => unknown
  /** Also calls `payTip` for failed and cancelled payments. By default, a message tells the member, who can try again. */
  takesFailures?: boolean
  /** Calls `payTip` as soon as the provider reports a success, without asking the server whether the money has arrived. */
  confirmsItself?: boolean
  /** Loads the data of the payment, such as the amount. On some pages, this function also creates the order. */
  getPayInfo?: () => unknown
  /** Asks the server whether the order is paid. Resolves to undefined if the server can't tell. */
  isPaid: () => Promise<boolean | undefined>
  /** Stores the payment on the phone until its result is known. */
  begun: BegunPayment
}

/** Time in ms to wait for the provider's report after the member has returned to the payment page. */
const reportTime = 2000
const askPause = 1500

const overlays: Partial<Record<AttemptState, string>> = {
  checking: '支付中...', sending: '支付中...', lost: '支付结果确认中', confirming: '支付结果确认中',
}

/** Work to do in a state of the payment. `event` has led to this state. Returns the next event. */
type Task = (current: Attempt, event: PayEvent) => PayEvent | void | Promise<PayEvent | void>

/** Offers to set the pay password, which payments from the member's balance need. */
export const unsetPwdTip = async () => {
  const isConfirmed = await modal({
    title: L('温馨提示!'), content: L('未设置支付密码'), confirmText: L('立即设置'), confirmColor: '#FC1E1C',
  })
  if (isConfirmed) openPage('/pages/account/managePwd', { source: 'set_pay' })
}

/** Encodes a web address, because the page `pages/index/skip_to` decodes it. */
const encoded = (address: string) => /^https?:/i.test(address) ? encodeURIComponent(address) : address

/**
 * Offers the payment methods of a payment page and carries out its payments. `payment/attempt.ts` shows the states of a payment.
 *
 *     const cashier = usePayment({ payTip: (result) => …, isPaid, begun: begunPayment(paySn, () => ({ paySn })) })
 *     const clickPay = () => cashier.pay((body) => doPay({ ...body, paySn }))
 *
 *     <PayDesk :cashier="cashier" :info="payInfo" @pay="clickPay" />
 */
export const usePayment = ({ payTip, takesFailures, confirmsItself, getPayInfo, isPaid, begun }: Options) => {
  /** Functions of the component that lists the payment methods. Set by `PayDesk`. */
  const payList = shallowRef<PayListMethods | null>(null)
  const payMethod = ref<PayMethodRow[]>([])
  const currentSelect = ref<PayMethodRow>()

  /** The payment that was stored when the latest request was sent. */
  let earlier = begun.get()
  const attempt = shallowRef<Attempt>({ state: 'ready', askUntil: earlier && (earlier.hasFailed ? 0 : performance.now() + newsTime) })
  const isUnknown = computed(() => attempt.value.state === 'unknown')
  const ableClick = computed(() => attempt.value.state === 'ready')

  /** Whether the member has a pay password. Undefined until the server has answered. */
  const { data: hasSetPassword, load: readPassword } = useAnswer(payPwdCheck)
  const isSetPassword = async () => {
    await readPassword()
    return hasSetPassword.value
  }

  /** Payment methods that are offered only with the `payType` "APP". */
  let forApp = ['alipay']
  const { data: methods, hasFailed: hasNoAnswer, load: readMethods } = useAnswer(payMethods, { onData: (rows) => {
    payMethod.value = rows.filter((row) => !forApp.includes(row.payMethod) || row.payType === 'APP')
    currentSelect.value = payMethod.value[0]
  } })
  const payMethodLoading = computed(() => !methods.value && !hasNoAnswer.value)
  const getPayMethod = async (type: 1 | 2 = 1, { strictAppWxPayType = false, webIdentify = 'front' as 'front' | 'seller' } = {}) => {
    forApp = strictAppWxPayType ? ['alipay', 'wx'] : ['alipay']
    await Promise.all([readMethods({ type, webIdentify }), readPassword()])
  }

  const methodSelect = (row: PayMethodRow) => {
    currentSelect.value = row
    void handle('choose')
  }

  /** Asks the server whether the order is paid, repeatedly until the time `until`. */
  const ask = async (current: Attempt, until = 0): Promise<PayEvent> => {
    let hasArrived = await isPaid()
    while (hasArrived === false && performance.now() < until && attempt.value === current) {
      await pause(askPause)
      hasArrived = await isPaid()
    }
    return hasArrived ? 'paid' : hasArrived === false ? 'unpaid' : 'unanswered'
  }

  /** Latest payment. `launch` is the server's response to it. */
  let payment: { row: PayMethodRow, send: () => ReturnType<Send>, launch?: PayLaunchData }
  let isPayStart = false

  const tasks: Partial<Record<AttemptState, Task>> = {
    async ready(current) {
      while (performance.now() < (current.askUntil ?? 0)) {
        await pause(askPause)
        if (attempt.value !== current) return
        if (await isPaid()) return 'paid'
      }
    },

    checking: (current) => current.askUntil === undefined ? 'unpaid' : ask(current, current.askUntil),

    async sending(current) {
      earlier = begun.get()
      if (!earlier) begun.keep()
      const response = await payment.send().catch(ifLost)
      if (!response) return 'lost'
      if (response.authPayInfo) {
        if (response.authPayInfo.state === 200) msg(L('登录已恢复，请确认订单状态'))
        return 'loginRestored'
      }
      if (response.state === 200) {
        payment.launch = response.data ?? {}
        return payment.row.payMethod === 'balance' ? 'paid' : 'accepted'
      }
      // Browsers repeat a request if its connection breaks. The error may be the response to the second request, so asks whether the first has succeeded.
      const answer = await ask(current)
      if (answer !== 'unpaid') return answer === 'paid' ? 'paid' : 'lost'
      msg(response.msg)
      return 'refused'
    },

    async lost(current) {
      const answer = await ask(current)
      if (answer === 'unpaid' && attempt.value === current) msg(L('网络异常，请稍后重试'))
      return answer
    },

    async atProvider() {
      const { row, launch = {} } = payment
      // Stores the payment again: on some pages, only this response contains the payment's number.
      begun.keep()
      // Handles the report here instead of returning it: by then, the member may have returned and changed the state.
      if (!launch.actionType) return handle(await appPay(row.payMethod, launch))
      if (launch.actionType !== 'native') {
        msg(L('当前系统暂不支持当前支付方式'))
        return 'refused'
      }
      isPayStart = true
      openPage('/pages/index/skip_to', { url: encoded(String(launch.payData)) })
    },

    async returned(current) {
      await pause(reportTime)
      if (attempt.value !== current) return
      showLoading(L('支付结果确认中'), true)
      return ask(current)
    },

    confirming: (current) => confirmsItself ? 'unanswered' : ask(current, current.askUntil),

    done(_, event) {
      const result = event === 'fail' || event === 'cancel' ? event : 'success'
      if (result === 'success' || takesFailures) return void payTip(result)
      msg(result === 'cancel' ? L('已取消支付') : L('支付失败，请重试'))
      return 'again'
    },

    async opening(current) {
      const answer = await ask(current)
      if (answer === 'unpaid' && attempt.value === current) void getPayInfo?.()
      return answer
    },
  }

  /** Updates the stored payment. After an unsuccessful attempt, the `earlier` payment is stored again, because its result is still unknown. */
  const remember = (event: PayEvent) => {
    const stored = begun.get()
    if (!stored) return
    // If a payment has failed and the server refuses to continue it, the server may have closed it. Forgets it, so that the page can create a new one.
    if (event === 'paid' || event === 'refused' && earlier?.hasFailed) begun.forget()
    else if (event === 'refused' || event === 'loginRestored' || event === 'cancel') begun.put(earlier)
    else if (event === 'fail') begun.put({ ...stored, hasFailed: earlier?.hasFailed ?? true })
  }

  const handle = async (event: PayEvent): Promise<void> => {
    remember(event)
    const current = next(attempt.value, event, performance.now())
    if (current === attempt.value) return
    attempt.value = current
    const overlay = overlays[current.state]
    if (overlay) showLoading(L(overlay), true)
    else hideLoading()
    if (event === 'unanswered' && current.state !== 'done') msg(L('订单状态查询失败，请稍后重试'))
    const outcome = await tasks[current.state]?.(current, event)
    // Ignores the outcome if another event has changed the state meanwhile.
    if (outcome && attempt.value === current) await handle(outcome)
  }

  const chosen = () => {
    const row = payList.value?.getSelectedPayMethod()
    // Selects the method again, so that the payment list tells the member why it can't be used.
    if (!row && currentSelect.value) payList.value?.selectPayMethod(currentSelect.value)
    return row
  }

  /** Pays with the chosen method. `send` sends the payment request, at most once per tap. */
  const pay = async (send: Send) => {
    const row = ableClick.value && chosen()
    if (!row) return
    const isBalance = row.payMethod === 'balance'
    if (isBalance && !payList.value!.passwordBlur()) return
    const password = isBalance && { payPwd: base64Encrypt(payList.value!.getPasswordVal()) }
    payment = { row, send: () => send({ payType: row.payType, payMethod: row.payMethod, ...password }) }
    await handle('pay')
  }

  // Blocks the back key during a payment: the page below would show a paid order as unpaid.
  onBack(() => attempt.value.state === 'sending' || attempt.value.state === 'confirming')
  // Stops all work when the member leaves the payment page.
  onUnload(() => void (attempt.value = { state: 'done' }))

  onShow(() => {
    if (!payMethodLoading.value) void isSetPassword()
    void handle(isPayStart ? 'webPageClosed' : 'shown')
    isPayStart = false
  })

  /** Asks the server whether the order is already paid. If not, calls `getPayInfo`. */
  const open = () => handle('open')
  /** Turns the pay button on after a result. */
  const again = () => handle('again')

  return { open, again, isUnknown, payList, payMethod, payMethodLoading, hasNoAnswer, currentSelect, hasSetPassword, isSetPassword, ableClick, getPayMethod, methodSelect, pay }
}
export type Cashier = ReturnType<typeof usePayment>
