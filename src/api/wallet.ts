import type { PayLaunchData, PayMethodRow } from '@/api/business'
import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { request } from '@/utils/request'

/** Yuan, as text or number. */
type Yuan = number | string

export interface MemberBalance { balanceAvailable?: Yuan, rechargeSum?: Yuan }
export const getMemberBalance = () =>
  request<MemberBalance>({ url: 'v3/member/front/balanceRecharge/getMemberBalance' })

/** A change of the balance: `state` 1 is an income, 2 an expense. `changeValue` has no sign. */
export interface BalanceLogRow { state: number, stateValue: string, description: string, createTime: string, changeValue: Yuan }
/** `state` 0 lists all. */
export const balanceLog = (data: PageQuery & { state: 0 | 1 | 2 }) =>
  request<Paged<BalanceLogRow>>({ url: 'v3/member/front/balanceLog/list', data })

/** Where a member's withdrawals go. */
export interface WithdrawAccount {
  accountId: Id
  accountCode: 'ALIPAY' | 'WXPAY'
  /** The Alipay account, or WeChat's open id. */
  accountNumber?: string
  /** The owner's legal name. */
  accountName: string
  bankName: string
}
export const withdrawAccounts = (pageSize = 10) =>
  request<Paged<WithdrawAccount>>({ url: 'v3/member/front/member/cash/list', data: { current: 1, pageSize } })

type NewAccount = Pick<WithdrawAccount, 'accountCode' | 'accountName' | 'accountNumber'>
/** `codeSource` 3: the open id comes from a sign-in in the app. */
export const addAccount = (data: NewAccount & { codeSource?: 3 }) =>
  request({ url: 'v3/member/front/member/cash/add', method: 'POST', data })
export const updateAccount = (data: Omit<NewAccount, 'accountCode'> & { accountId: Id }) =>
  request({ url: 'v3/member/front/member/cash/update', method: 'POST', data })
export const deleteAccount = (accountId: Id) =>
  request({ url: 'v3/member/front/member/cash/delete', method: 'POST', data: { accountId } })

/** The pay password travels encoded. */
export const verifyPwd = (payPwd: string) =>
  request({ mayBeEmpty: true, url: 'v3/member/front/member/cash/log/verifyPwd', data: { payPwd } })

export const applyWithdraw = (data: Pick<WithdrawAccount, 'accountId' | 'accountName' | 'accountNumber'> & { cashAmount: string, payPwd: string }) =>
  request({ url: 'v3/member/front/member/cash/log/applyWithdraw', method: 'POST', data })

export interface WithdrawRow {
  cashId: Id
  cashSn: string
  cashAmount: Yuan
  serviceFee: Yuan
  /** 1 under way, 2 paid out, 3 and 4 failed. */
  state: number
  failReason?: string
  applyTime: string
}
export interface WithdrawRecord extends WithdrawRow {
  stateValue: string
  finishTime?: string
  receiveType: string
  receiveBank: string
  receiveAccount?: string
  receiveName: string
}
export const withdrawals = (data: PageQuery & { state: 1 | 2 | 3 }) =>
  request<Paged<WithdrawRow>>({ url: 'v3/member/front/member/cash/log/list', data })
export const withdrawal = (cashId: Id) =>
  request<WithdrawRecord>({ url: 'v3/member/front/member/cash/log/detail', data: { cashId } })

export interface RechargeRow {
  rechargeId: Id
  /** 1 unpaid, 2 paid. */
  payState: number
  payStateValue: string
  createTime: string
  payAmount: Yuan
}
export interface RechargeRecord extends Omit<RechargeRow, 'rechargeId'> {
  memberName: string
  /** 2: the money is in the balance. */
  rechargeState: number
  /** How it was paid. */
  rechargeName?: string
  rechargeSn: string
  tradeSn?: string
}
export const recharges = (data: PageQuery & { payState?: 1 | 2 }) =>
  request<Paged<RechargeRow>>({ url: 'v3/member/front/balanceRecharge/list', data })
export const rechargeRecord = (rechargeId: Id) =>
  request<RechargeRecord>({ url: 'v3/member/front/balanceRecharge/detail', data: { rechargeId } })

type RechargeLaunch = PayLaunchData & { rechargeSn: string }
type Method = Pick<PayMethodRow, 'payMethod' | 'payType'>
export const recharge = (data: Method & { amount: Yuan }) =>
  request<RechargeLaunch>({ url: 'v3/member/front/balanceRecharge/recharge', method: 'POST', data })
/** Pays a recharge that is still unpaid. */
export const rechargeContinue = (data: Method & { rechargeSn: string }) =>
  request<RechargeLaunch>({ url: 'v3/member/front/balanceRecharge/rechargeContinue', method: 'POST', data })
