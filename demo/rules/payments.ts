import { PayState } from '@/api/codes/business'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Member, Payment } from '../records'
import { hour } from '../time'
import { yuan } from './money'

/**
 * Creates a payment for an order, a membership or anything else:
 *
 *     const { paySn } = openPayment(mall, member, 99, {}, () => void (member.superUntil = …))
 *
 * A payment of 0 is marked as paid at once.
 */
export const openPayment = (mall: Mall, { memberId }: Member, amount: number, more: Partial<Payment>, onPaid: () => void): Payment => {
  const now = mall.clock.now()
  const paySn = `9${now}${String(mall.payments.length + 1).padStart(4, '0')}`
  const payment: Payment = { paySn, memberId, amount: yuan(amount), state: PayState.Unpaid, isFresh: true, payUntil: now + 24 * hour, onPaid, ...more }
  mall.payments.push(payment)
  if (!payment.amount && !payment.failure) settle(payment, 'free')
  return payment
}

export const findPayment = (mall: Mall, paySn?: string): Payment =>
  mall.payments.find((row) => row.paySn === paySn) ?? refuse('支付单不存在')

/** Reason why a payment can't be paid any more; undefined while it is open. */
export const closedWhy = (mall: Mall, { state, amount, payUntil }: Payment) =>
  state === PayState.Paid ? amount ? '该订单已支付' : '订单无需支付' : state === PayState.Failed || payUntil <= mall.clock.now() ? '订单已关闭，无法支付' : undefined

export const settle = (payment: Payment, method: string) => {
  Object.assign(payment, { state: PayState.Paid, method, tradeSn: `4200${payment.paySn}` })
  payment.onPaid()
}

/** Adds money to a member's balance, or takes it off if `value` is negative, and logs the reason. */
export const changeBalance = (mall: Mall, member: Member, value: number, stateValue: string, description: string) => {
  member.balance = yuan(member.balance + value)
  mall.balanceLog.unshift({ memberId: member.memberId, value, stateValue, description, time: mall.clock.now() })
}

/** Adds points to a member's account, or takes them off if `value` is negative, and logs the reason. */
export const changePoints = (mall: Mall, member: Member, value: number, typeDesc: string, description: string) => {
  if (!value) return
  member.integral += value
  mall.pointsLog.unshift({ memberId: member.memberId, value, typeDesc, description, time: mall.clock.now() })
}

/** Pays with the member's balance. The app sends the password as Base64. */
const payByBalance = (mall: Mall, member: Member, payment: Payment, sentPassword?: string) => {
  if (!member.payPassword) refuse('请先设置支付密码')
  if (sentPassword !== Buffer.from(member.payPassword).toString('base64')) refuse('支付密码错误')
  if (member.balance < payment.amount) refuse('余额不足')
  changeBalance(mall, member, -payment.amount, '订单支付', '使用余额支付订单')
  settle(payment, 'balance')
}

/** Data with which the app starts the payment at a provider. */
const launchData = ({ paySn }: Payment, payMethod: string, now: number) => {
  switch (payMethod) {
    case 'wx': return {
      actionType: null,
      payData: { appId: 'wxdemo', partnerId: '1900000001', prepayId: paySn, packageValue: 'Sign=WXPay', nonceStr: `n${now}`, timeStamp: String(Math.floor(now / 1000)), sign: 'demo' },
    }
    case 'alipay': return { actionType: null, payData: paySn }
    case 'paypal': return { actionType: null, orderId: paySn }
    default: return refuse('不支持的支付方式')
  }
}

/** Pays by any method. All payment endpoints use this function. */
export const pay = (mall: Mall, member: Member, payment: Payment, { payMethod, payPwd }: Record<string, string>) => {
  const reason = payment.failure ?? closedWhy(mall, payment)
  if (reason) refuse(reason)
  return payMethod === 'balance' ? payByBalance(mall, member, payment, payPwd) : launchData(payment, payMethod, mall.clock.now())
}
