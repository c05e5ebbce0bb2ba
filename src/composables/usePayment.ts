import { computed, ref, shallowRef } from 'vue'
import { payPwdCheck, type PayLaunchData, type PayMethodRow } from '@/api/business'
import { payMethods } from '@/api/system'
import { hideLoading, modal, onBack, onShow, onUnload, openPage, showLoading, storage } from '@/shell'
import { base64Encrypt, L } from '@/utils/base'
import type { BegunPayment } from '@/utils/begunPayment'
import { msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { appPay } from '@/utils/payment'
import type { Answer } from '@/utils/request'
import { useAnswer } from './useAnswer'

export type PayResult = 'success' | 'fail' | 'cancel'

/** The fields that every cashier's pay call takes beside its own; `payPwd` for the balance alone. */
export type PayBody = Pick<PayMethodRow, 'payMethod' | 'payType'> & { payPwd?: string }

/** What the cashier asks its `PayList`. */
export interface PayListMethods {
  getSelectedPayMethod: () => PayMethodRow | undefined
  getPasswordVal: () => string
  selectPayMethod: (row: PayMethodRow, isSilent?: boolean) => void
}

interface Wishes {
  /** Leads on after a payment; the pay button stays off unless the cashier sets `ableClick`. */
  payTip: (result: PayResult) => unknown
  /** Takes failed and cancelled payments, too. By itself the member is told of them, and tries again. */
  takesFailures?: boolean
  /** Finds out by itself whether the mall has heard of what the provider calls a success. */
  confirmsItself?: boolean
  /** Reads, or orders, what is to be paid. */
  getPayInfo?: () => unknown
  /** Asks the mall whether the money has arrived; undefined when that can't be told. Keeps anybody from paying twice. */
  isPaid: () => Promise<boolean | undefined>
  /** Keeps the payment until its end is known. */
  begun: BegunPayment
}

const returnTime = 2000
/** The provider knows of the money before the mall does: then the mall is asked a few times. */
const asksForNews = 6
const askPause = 1500

/** Without a pay password nobody pays with the balance. */
export const unsetPwdTip = async () => {
  const isConfirmed = await modal({
    title: L('温馨提示!'), content: L('未设置支付密码'), confirmText: L('立即设置'), confirmColor: '#FC1E1C',
  })
  if (isConfirmed) openPage('/pages/account/managePwd', { source: 'set_pay' })
}

/** `pages/index/skip_to` decodes its address. */
const encoded = (address: string) => /^https?:/i.test(address) ? encodeURIComponent(address) : address

/**
 * What all cashiers share: the methods that they offer, and a payment from the tap to its result.
 *
 *     const cashier = usePayment({ payTip: (result) => …, isPaid, begun: begunPayment(paySn, () => ({ paySn })) })
 *     const clickPay = () => cashier.pay((body) => doPay({ ...body, paySn }))
 *
 *     <PayDesk :cashier="cashier" :info="payInfo" @pay="clickPay" />
 */
export const usePayment = ({ payTip, takesFailures, confirmsItself, getPayInfo, isPaid, begun }: Wishes) => {
  /** `PayDesk` puts its list here. */
  const payList = shallowRef<PayListMethods | null>(null)
  const payMethod = ref<PayMethodRow[]>([])
  const currentSelect = ref<PayMethodRow>()
  const ableClick = ref(true)

  /** How often the mall is asked before any more is sent: money may have arrived, or be on its way. */
  let doubt = begun.get() ? asksForNews : 0
  let isHeld = false
  let isAtProvider = false
  /** The cashier has led on, or was left: what is reported now comes too late. */
  let isOver = false

  /** Undefined while the mall hasn't said. */
  const { data: hasSetPassword, load: readPassword } = useAnswer(payPwdCheck)
  const isSetPassword = async () => {
    await readPassword()
    return hasSetPassword.value
  }

  /** Methods that need the phone's own form. */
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
    ableClick.value = true
  }

  const release = (text?: string) => {
    ableClick.value = true
    hideLoading()
    msg(text)
  }

  const finish = (result: PayResult) => {
    if (isOver) return
    isOver = result === 'success'
    return payTip(result)
  }

  const askMall = async () => {
    const hasArrived = await isPaid()
    if (hasArrived) begun.forget()
    return hasArrived
  }
  /** Gives the mall time to hear of it. */
  const askPatiently = async () => {
    let hasArrived = await askMall()
    for (; hasArrived === false && doubt > 1 && !isOver; doubt -= 1) {
      await pause(askPause)
      hasArrived = await askMall()
    }
    return hasArrived
  }

  /** Whether there is nothing more to send: an earlier payment has settled the matter, nobody can tell, or the member has left. */
  const isSettled = async (): Promise<boolean> => {
    const hasArrived = doubt > 0 && await askPatiently()
    if (isOver || hasArrived === false) return isOver
    if (hasArrived) await finish('success')
    else release(L('订单状态查询失败，请稍后重试'))
    return true
  }

  /** The end of a payment is unknown: nothing can be tapped until the mall has been asked. */
  const lookUp = async (text?: string) => {
    doubt ||= 1
    showLoading(L('支付结果确认中'), true)
    if (!await isSettled()) release(text)
  }

  /** Nobody can tell whether it is paid already. */
  const isUnknown = ref(false)
  /** Asks for what is to be paid, unless it is paid already: in a web page, or before the phone ended the app. */
  const open = async () => {
    isUnknown.value = false
    const hasArrived = await askMall()
    if (isOver) return
    isUnknown.value = hasArrived === undefined
    if (isUnknown.value) msg(L('订单状态查询失败，请稍后重试'))
    else await (hasArrived ? finish('success') : getPayInfo?.())
  }

  const payOnPhone = async (row: PayMethodRow, launch: PayLaunchData, doubtBefore: number) => {
    isAtProvider = true
    const result = await appPay(row.payMethod, launch)
    isAtProvider = false
    if (result === 'success') {
      isHeld = true
      showLoading(L('支付结果确认中'), true)
      if (!confirmsItself) await askPatiently()
      isHeld = false
      hideLoading()
      return finish(result)
    }
    // Money has come after a failure, too; not after he has called it off.
    doubt = result === 'fail' ? 1 : doubtBefore
    if (!doubtBefore) begun.forget()
    if (result === 'refused') ableClick.value = true
    else if (takesFailures) await finish(result)
    else release(result === 'cancel' ? L('已取消支付') : L('支付失败，请重试'))
  }

  /** Carries out what the mall has answered to a pay call. */
  const payAction = async (row: PayMethodRow, launch: PayLaunchData) => {
    const doubtBefore = doubt
    doubt = asksForNews
    // Some cashiers have a number only by now.
    begun.keep()
    if (!launch.actionType) return payOnPhone(row, launch, doubtBefore)
    if (launch.actionType !== 'native') return release(L('当前系统暂不支持当前支付方式'))
    release()
    storage.set('isPayStart', true)
    openPage('/pages/index/skip_to', { url: encoded(String(launch.payData)) })
  }

  const chosen = () => {
    const row = payList.value?.getSelectedPayMethod()
    // The list tells why it didn't take the first method.
    if (!row && currentSelect.value) payList.value?.selectPayMethod(currentSelect.value)
    return row
  }

  /** Pays with the chosen method. `send` takes the fields to the cashier's own endpoint; it is called once a tap at most. */
  const pay = async (send: (body: PayBody) => Promise<Answer<PayLaunchData | undefined>>) => {
    const row = ableClick.value && chosen()
    if (!row) return
    const isBalance = row.payMethod === 'balance'
    const password = isBalance && { payPwd: base64Encrypt(payList.value!.getPasswordVal()) }
    ableClick.value = false
    isOver = false
    showLoading(L('支付中...'), true)

    if (await isSettled()) return
    // An old number whose payment is refused is given up an hour after it was begun, however often he tries.
    if (!begun.get()) begun.keep()
    isHeld = true
    const answer = await send({ payType: row.payType, payMethod: row.payMethod, ...password }).catch(ifLost)
    isHeld = false
    if (!answer) return lookUp(L('网络异常，请稍后重试'))
    if (answer.authPayInfo) {
      release(answer.authPayInfo.state === 200 ? L('登录已恢复，请确认订单状态') : undefined)
      return open()
    }
    // Browsers send a call again when its connection breaks: a refusal may be the answer to the second one.
    if (answer.state !== 200) {
      const hasArrived = await askMall()
      if (hasArrived) return finish('success')
      if (hasArrived === false && !doubt) begun.forget()
      return release(answer.msg)
    }
    hideLoading()
    if (!isBalance) return payAction(row, answer.data ?? {})
    begun.forget()
    return finish('success')
  }

  // Whoever left now would see the order as unpaid.
  onBack(() => isHeld)
  onUnload(() => {
    isOver = true
    isAtProvider = false
  })

  onShow(async () => {
    if (!payMethodLoading.value) void isSetPassword()
    if (storage.get('isPayStart')) {
      storage.remove('isPayStart')
      void open()
    }
    if (!isAtProvider) return
    // Some payment apps send the user back without a word.
    await pause(returnTime)
    if (isAtProvider && !ableClick.value) await lookUp()
  })

  return { open, isUnknown, payList, payMethod, payMethodLoading, hasNoAnswer, currentSelect, hasSetPassword, isSetPassword, ableClick, getPayMethod, methodSelect, pay }
}
export type Cashier = ReturnType<typeof usePayment>
