import { AnswerState } from '@/api/codes/answer'
import { DealState, PayState } from '@/api/codes/business'
import { refuse, told, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Payment } from '../records'
import { currentOrders } from '../rules/orderMoves'
import { closedWhy, findPayment, pay, settle } from '../rules/payments'

declare module '../mall' {
  interface Mall { payments: Payment[] }
}

export const seed = (mall: Mall) => void (mall.payments = [])

const methods = [
  { payMethod: 'balance', payMethodName: '余额支付', payType: 'APP' },
  { payMethod: 'wx', payMethodName: '微信支付', payType: 'APP' },
  { payMethod: 'alipay', payMethodName: '支付宝', payType: 'APP' },
  { payMethod: 'paypal', payMethodName: 'PayPal', payType: 'APP' },
]

export const endpoints: Endpoints = {
  // Recharges (type 2) and sellers' fees can't be paid from the member's balance.
  'GET v3/system/common/payMethod': ({ data }) => methods.filter((row) => row.payMethod !== 'balance' || (data.type !== '2' && data.webIdentify !== 'seller')),

  'GET v3/business/front/orderPay/payPwdCheck': ({ member }) => Boolean(member.payPassword),

  'GET v3/business/front/orderPay/payInfo': ({ mall, member, data, now }) => {
    const payment = findPayment(mall, data.paySn)
    const { paySn, amount, isFresh, failure, failureState, payUntil } = payment
    if (!isFresh && failureState) refuse(failure!, failureState)
    if (!isFresh && !failure && closedWhy(mall, payment)) refuse(closedWhy(mall, payment)!, AnswerState.NothingToPay)
    payment.isFresh = false
    return {
      paySn,
      needPay: amount,
      balanceAvailable: member.balance,
      dealState: isFresh ? DealState.InProgress : failure ? DealState.Failed : DealState.Done,
      failReason: isFresh ? undefined : failure,
      remainingSeconds: Math.max(0, Math.floor((payUntil - now) / 1000)),
    }
  },

  'POST v3/business/front/orderPay/doPay': ({ mall, member, data }) => {
    const launch = pay(mall, member, findPayment(mall, data.paySn), data)
    return launch ?? told('支付成功')
  },

  'GET v3/business/front/orderPay/payResultInfo': ({ mall, data }) => {
    // Closes overdue orders first, so that their buyers have their coupons back.
    currentOrders(mall)
    const payment = findPayment(mall, data.paySn)
    const { state, liveId = 0 } = payment
    return { payState: state === PayState.Unpaid && (payment.failure || closedWhy(mall, payment)) ? PayState.Failed : state, liveId, isLiveOrder: liveId ? 1 : 0 }
  },
}

export const actions: Actions = {
  paid: {
    label: '支付渠道通知：已付款',
    fields: { paySn: '' },
    run: (mall, { paySn }) => {
      const payment = findPayment(mall, paySn)
      const reason = closedWhy(mall, payment)
      if (reason) refuse(reason)
      settle(payment, 'provider')
    },
  },
}
