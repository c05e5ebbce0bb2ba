import { PayState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import { BalanceChange, RechargePayState, WithdrawState } from '@/api/codes/wallet'
import { paged, refuse, told, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member, Payment } from '../records'
import { yuan } from '../rules/money'
import { changeBalance, openPayment, pay } from '../rules/payments'
import { day, hour, timeText } from '../time'

interface BalanceEntry { memberId: number, value: number, stateValue: string, description: string, time: number }
interface CashAccount { accountId: number, memberId: number, accountCode: 'ALIPAY' | 'WXPAY', accountNumber: string, accountName: string }
interface Withdrawal { cashId: number, memberId: number, amount: number, fee: number, state: WithdrawState, failReason: string, time: number, finished?: number, account: CashAccount }
interface Recharge { rechargeId: number, memberId: number, amount: number, time: number, payment: Payment }

declare module '../mall' {
  interface Mall {
    /** Balance changes, positive for income. The newest first. */
    balanceLog: BalanceEntry[]
    cashAccounts: CashAccount[]
    withdrawals: Withdrawal[]
    recharges: Recharge[]
  }
}

const bankNames = { ALIPAY: '支付宝', WXPAY: '微信' }
const methodNames: Record<string, string> = { wx: '微信支付', alipay: '支付宝', paypal: 'PayPal' }
const stateNames = { 1: '提现中', 2: '提现成功', 3: '审核拒绝', 4: '打款失败' }

const openRecharge = (mall: Mall, member: Member, amount: number) => {
  const payment = openPayment(mall, member, amount, {}, () => changeBalance(mall, member, amount, '余额充值', `充值单号：${payment.paySn}`))
  const recharge: Recharge = { rechargeId: 701 + mall.recharges.length, memberId: member.memberId, amount, time: mall.clock.now(), payment }
  mall.recharges.unshift(recharge)
  return recharge
}

const withdraw = (mall: Mall, account: CashAccount, amount: number, more: Partial<Withdrawal> = {}) => {
  const fee = yuan(amount * Number(mall.settings.withdraw_fee) / 100)
  mall.withdrawals.unshift({ cashId: 501 + mall.withdrawals.length, memberId: account.memberId, amount, fee, state: WithdrawState.InProgress, failReason: '', time: mall.clock.now(), account: { ...account }, ...more })
}

/** Member 1 has records of every kind, member 3 has both types of withdrawal accounts. */
export const seed = (mall: Mall) => {
  const now = mall.clock.now()
  const buyer = mall.members[0]!
  const account = (accountId: number, memberId: number, accountCode: CashAccount['accountCode'], accountNumber: string, accountName: string): CashAccount =>
    ({ accountId, memberId, accountCode, accountNumber, accountName })
  mall.cashAccounts = [
    account(301, 1, 'ALIPAY', 'linxiao@example.com', '林晓'),
    account(302, 3, 'ALIPAY', '13800000003', '苏晴'),
    account(303, 3, 'WXPAY', 'suqing', '苏晴'),
  ]

  mall.withdrawals = []
  const [alipay] = mall.cashAccounts as [CashAccount]
  for (const [state, amount, failReason] of [[4, 300, '支付宝账号与实名信息不一致'], [3, 20, ''], [2, 500, ''], [2, 100, ''], [1, 88, '']] as const) {
    const time = now - (6 - mall.withdrawals.length) * 2 * day
    withdraw(mall, alipay, amount, { state, failReason, time, finished: state === WithdrawState.Paid ? time + 26 * hour : undefined })
  }

  mall.recharges = []
  for (const [amount, method] of [[200, 'wx'], [50], [1000, 'alipay'], [100]] as const) {
    const { payment, ...row } = openRecharge(mall, buyer, amount)
    const time = now - (6 - mall.recharges.length) * 3 * hour
    mall.recharges[0] = { ...row, payment, time }
    // Doesn't call `settle`, because the balance and its log already include these payments.
    if (method) Object.assign(payment, { state: PayState.Paid, method, tradeSn: `4200${payment.paySn}` })
  }

  const change = (value: number, stateValue: string, description: string, time: number): BalanceEntry => ({ memberId: 1, value, stateValue, description, time })
  mall.balanceLog = [
    ...mall.recharges.filter(({ payment }) => payment.state === PayState.Paid).map(({ amount, time }) => change(amount, '余额充值', '在线充值到账', time)),
    ...mall.withdrawals.filter(({ state }) => isAmong(state, WithdrawState.InProgress, WithdrawState.Paid)).map(({ amount, time }) => change(-amount, '余额提现', '提现申请已受理', time)),
    ...Array.from({ length: 20 }, (_, index) => {
      const [sum, time] = [yuan(18.8 + 12 * index), now - (index + 1) * day]
      return index % 2 ? change(sum, '订单退款', '退款已退回余额', time) : change(-sum, '订单支付', '使用余额支付订单', time)
    }),
  ].sort((one, other) => other.time - one.time)
}

const bySelf = <Row extends { memberId: number }>(rows: Row[], { memberId }: Member) => rows.filter((row) => row.memberId === memberId)

const accountOf = ({ cashAccounts }: Mall, member: Member, accountId?: string) =>
  bySelf(cashAccounts, member).find((row) => String(row.accountId) === accountId) ?? refuse('提现账号不存在')

const checkPassword = ({ payPassword }: Member, sent?: string) => {
  if (!payPassword) refuse('请先设置支付密码')
  if (sent !== Buffer.from(payPassword).toString('base64')) refuse('支付密码错误')
}

const rechargeRow = ({ rechargeId, amount, time, payment }: Recharge) => ({
  rechargeId,
  payState: payment.state === PayState.Paid ? RechargePayState.Paid : RechargePayState.Unpaid,
  payStateValue: payment.state === PayState.Paid ? '充值成功' : '待支付',
  createTime: timeText(time),
  payAmount: amount.toFixed(2),
})

const cashRow = ({ cashId, amount, fee, state, failReason, time }: Withdrawal) => ({
  cashId, cashSn: `T${time}${cashId}`, cashAmount: amount.toFixed(2), serviceFee: fee.toFixed(2), state, failReason, applyTime: timeText(time).slice(0, 16),
})

export const endpoints: Endpoints = {
  'GET v3/member/front/balanceRecharge/getMemberBalance': ({ member }) => ({ balanceAvailable: member.balance, rechargeSum: member.balance }),
  'GET v3/member/front/balanceLog/list': ({ mall, member, data }) => paged(
    bySelf(mall.balanceLog, member).filter(({ value }) => data.state === '0' || value > 0 === (Number(data.state) === BalanceChange.Income)),
    data,
    ({ value, stateValue, description, time }) => ({ state: value > 0 ? BalanceChange.Income : BalanceChange.Expense, stateValue, description, createTime: timeText(time), changeValue: Math.abs(value).toFixed(2) }),
  ),

  'GET v3/member/front/balanceRecharge/list': ({ mall, member, data }) =>
    paged(bySelf(mall.recharges, member).map(rechargeRow).filter(({ payState }) => !data.payState || String(payState) === data.payState), data),
  'GET v3/member/front/balanceRecharge/detail': ({ mall, member, data }) => {
    const recharge = bySelf(mall.recharges, member).find(({ rechargeId }) => String(rechargeId) === data.rechargeId) ?? refuse('充值记录不存在')
    const { state, method = '', paySn, tradeSn } = recharge.payment
    return { ...rechargeRow(recharge), memberName: member.memberName, rechargeState: state === PayState.Paid ? 2 : 1, rechargeName: methodNames[method], rechargeSn: paySn, tradeSn }
  },
  'POST v3/member/front/balanceRecharge/recharge': ({ mall, member, data }) => {
    const amount = Number(data.amount)
    if (!(amount > 0 && amount <= 5000)) refuse('充值金额有误')
    const { payment } = openRecharge(mall, member, amount)
    return { ...pay(mall, member, payment, data), rechargeSn: payment.paySn }
  },
  'POST v3/member/front/balanceRecharge/rechargeContinue': ({ mall, member, data }) => {
    const { payment } = bySelf(mall.recharges, member).find((row) => row.payment.paySn === data.rechargeSn) ?? refuse('充值单不存在')
    return { ...pay(mall, member, payment, data), rechargeSn: payment.paySn }
  },

  'GET v3/member/front/member/cash/list': ({ mall, member, data }) =>
    paged(bySelf(mall.cashAccounts, member), data, (account) => ({ ...account, bankName: bankNames[account.accountCode] })),
  'POST v3/member/front/member/cash/add': ({ mall, member, data }) => {
    const { accountCode, accountNumber, accountName } = data as unknown as CashAccount
    if (!accountNumber || !accountName) refuse('请完善提现账号信息')
    if (bySelf(mall.cashAccounts, member).some((row) => row.accountCode === accountCode)) refuse('该类型的提现账号已存在')
    const accountId = Math.max(0, ...mall.cashAccounts.map((row) => row.accountId)) + 1
    mall.cashAccounts.push({ accountId, memberId: member.memberId, accountCode, accountNumber, accountName })
    return told('添加成功')
  },
  'POST v3/member/front/member/cash/update': ({ mall, member, data }) => {
    const { accountNumber, accountName } = data as unknown as CashAccount
    Object.assign(accountOf(mall, member, data.accountId), { accountNumber, accountName })
    return told('修改成功')
  },
  'POST v3/member/front/member/cash/delete': ({ mall, member, data }) => {
    const account = accountOf(mall, member, data.accountId)
    mall.cashAccounts = mall.cashAccounts.filter((row) => row !== account)
    return told('删除成功')
  },

  'GET v3/member/front/member/cash/log/verifyPwd': ({ member, data }) => checkPassword(member, data.payPwd),
  'POST v3/member/front/member/cash/log/applyWithdraw': ({ mall, member, data }) => {
    checkPassword(member, data.payPwd)
    const account = accountOf(mall, member, data.accountId)
    const amount = Number(data.cashAmount)
    if (!(amount >= Number(mall.settings.min_withdraw_amount))) refuse('提现金额有误')
    if (amount > member.balance) refuse('余额不足')
    changeBalance(mall, member, -amount, '余额提现', `提现至${bankNames[account.accountCode]}`)
    withdraw(mall, account, amount)
    return told('提现申请已提交')
  },
  'GET v3/member/front/member/cash/log/list': ({ mall, member, data }) =>
    paged(bySelf(mall.withdrawals, member).filter(({ state }) => Math.min(state, 3) === Number(data.state)), data, cashRow),
  'GET v3/member/front/member/cash/log/detail': ({ mall, member, data }) => {
    const record = bySelf(mall.withdrawals, member).find(({ cashId }) => String(cashId) === data.cashId) ?? refuse('提现记录不存在')
    const { state, finished, account } = record
    return {
      ...cashRow(record),
      stateValue: stateNames[state],
      finishTime: finished && timeText(finished),
      receiveType: account.accountCode,
      receiveBank: bankNames[account.accountCode],
      receiveAccount: account.accountNumber,
      receiveName: account.accountName,
    }
  },
}
