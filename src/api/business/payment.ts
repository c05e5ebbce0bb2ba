import type { Money } from '@/api/goods'
import { act, ask, type TellingNull } from '@/utils/request'

export type PayMethod = 'balance' | 'wx' | 'alipay' | 'paypal'

/** What a cashier offers; `payType` is the provider's form, "APP" on the phone. */
export interface PayMethodRow { payMethod: PayMethod, payMethodName: string, payType: string }

export interface PayInfo {
  paySn: string
  needPay?: number | string
  /** What the member can spend of the balance. */
  balanceAvailable?: Money
  /** 3 can be paid, 2 its orders couldn't be made, any other is still being made; missing: can be paid. */
  dealState?: number
  failReason?: string
  remainingSeconds?: number | string
}

/** How to carry a payment out: nothing more for the balance, by `payData` on the phone, or in a web page. */
export interface PayLaunchData {
  /** With WeChat it must be null, not absent. */
  actionType?: TellingNull<'native' | 'redirect' | 'autopost'>
  payData?: unknown
  /** PayPal's. */
  orderId?: string
}

export interface PayResultInfo {
  /** 1 paid, 2 not yet, 3 failed or no longer payable. */
  payState?: number
  /** The room that the order comes from. */
  liveId?: number | string
  isLiveOrder?: boolean | number
}

/** What is to be paid; at state 267 nothing is. `payFrom` 1 comes right from the checkout, 2 later. */
export const readPayInfo = (data: { paySn: string, payFrom: 1 | 2 }) =>
  ask<PayInfo>({ url: 'v3/business/front/orderPay/payInfo', data })

/** `payPwd`, encoded, for the balance alone: 200 then means paid. */
export const doPay = (data: { payType: string, payMethod: PayMethod, paySn: string, payPwd?: string }) =>
  act<PayLaunchData | undefined>({ url: 'v3/business/front/orderPay/doPay', keepNulls: true, data })

export const readPayResult = (paySn: string) =>
  ask<PayResultInfo>({ mayBeEmpty: true, url: 'v3/business/front/orderPay/payResultInfo', data: { paySn } })

/** Whether the member has a pay password, also where a seller pays for a store. */
export const payPwdCheck = () => ask<boolean>({ role: 'member', url: 'v3/business/front/orderPay/payPwdCheck', nothing: false })
