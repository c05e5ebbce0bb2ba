import type { PayLaunchData, PayMethodRow } from '@/api/business'
import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'
import type { BalanceChange, RechargePayState, WithdrawState } from './codes/wallet'

export * from './codes/wallet'

type Yuan = number | string

export interface MemberBalance { balanceAvailable?: Yuan, rechargeSum?: Yuan }
export const getMemberBalance = () =>
  ask<MemberBalance>({ url: 'v3/member/front/balanceRecharge/getMemberBalance' })

/** A change of the balance. `changeValue` contains no "+" or "-". */
export interface BalanceLogRow { state: BalanceChange, stateValue: string, description: string, createTime: string, changeValue: Yuan }
/** `state` 0: all changes. */
export const balanceLog = (data: PageQuery & { state: 0 | BalanceChange }) =>
  ask<Paged<BalanceLogRow>>({ url: 'v3/member/front/balanceLog/list', data })

/** An account that receives the member's withdrawals. */
export interface WithdrawAccount {
  accountId: Id
  accountCode: 'ALIPAY' | 'WXPAY'
  /** The Alipay account, or the openid of the WeChat account. */
  accountNumber?: string
  /** The owner's legal name. */
  accountName: string
  bankName: string
}
export const withdrawAccounts = (pageSize = 10) =>
  ask<Paged<WithdrawAccount>>({ url: 'v3/member/front/member/cash/list', data: { current: 1, pageSize } })

type NewAccount = Pick<WithdrawAccount, 'accountCode' | 'accountName' | 'accountNumber'>
/** `codeSource` is sent only for WeChat accounts. 3: `accountNumber` is the openid from a WeChat login in this app. */
export const addAccount = (data: NewAccount & { codeSource?: 3 }) =>
  act({ url: 'v3/member/front/member/cash/add', data })
export const updateAccount = (data: Omit<NewAccount, 'accountCode'> & { accountId: Id }) =>
  act({ url: 'v3/member/front/member/cash/update', data })
export const deleteAccount = (accountId: Id) =>
  act({ url: 'v3/member/front/member/cash/delete', data: { accountId } })

/** The pay password is sent encoded. */
export const verifyPwd = (payPwd: string) =>
  act({ method: 'GET', url: 'v3/member/front/member/cash/log/verifyPwd', data: { payPwd } })

export const applyWithdraw = (data: Pick<WithdrawAccount, 'accountId' | 'accountName' | 'accountNumber'> & { cashAmount: string, payPwd: string }) =>
  act({ url: 'v3/member/front/member/cash/log/applyWithdraw', data })

export interface WithdrawRow {
  cashId: Id
  cashSn: string
  cashAmount: Yuan
  serviceFee: Yuan
  state: WithdrawState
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
export const withdrawals = (data: PageQuery & { state: WithdrawState }) =>
  ask<Paged<WithdrawRow>>({ url: 'v3/member/front/member/cash/log/list', data })
export const withdrawal = (cashId: Id) =>
  ask<WithdrawRecord>({ url: 'v3/member/front/member/cash/log/detail', data: { cashId } })

export interface RechargeRow {
  rechargeId: Id
  payState: RechargePayState
  payStateValue: string
  createTime: string
  payAmount: Yuan
}
export interface RechargeRecord extends Omit<RechargeRow, 'rechargeId'> {
  memberName: string
  /** 2: the money is in the balance. */
  rechargeState: number
  /** Name of the payment method. */
  rechargeName?: string
  rechargeSn: string
  tradeSn?: string
}
export const recharges = (data: PageQuery & { payState?: RechargePayState }) =>
  ask<Paged<RechargeRow>>({ url: 'v3/member/front/balanceRecharge/list', data })
export const rechargeRecord = (rechargeId: Id) =>
  ask<RechargeRecord>({ url: 'v3/member/front/balanceRecharge/detail', data: { rechargeId } })

type RechargeLaunch = PayLaunchData & { rechargeSn: string }
type Method = Pick<PayMethodRow, 'payMethod' | 'payType'>
export const recharge = (data: Method & { amount: Yuan }) =>
  act<RechargeLaunch>({ url: 'v3/member/front/balanceRecharge/recharge', data })
/** Pays a recharge that is still unpaid. */
export const rechargeContinue = (data: Method & { rechargeSn: string }) =>
  act<RechargeLaunch>({ url: 'v3/member/front/balanceRecharge/rechargeContinue', data })
