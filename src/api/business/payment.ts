import type { Money } from '@/api/goods'
import { act, ask, type TellingNull } from '@/utils/request'
import type { DealState, PayState } from '../codes/business'

export type PayMethod = 'balance' | 'wx' | 'alipay' | 'paypal'

/** A payment method that the user can choose. `payType` is the provider's channel, such as "APP". */
export interface PayMethodRow { payMethod: PayMethod, payMethodName: string, payType: string }

export interface PayInfo {
  paySn: string
  needPay?: Money
  /** Money in the member's account that can be spent. */
  balanceAvailable?: Money
  /** If missing, the payment page assumes `Done`, but the order confirmation keeps waiting. */
  dealState?: DealState
  failReason?: string
  remainingSeconds?: number
}

/** Data for continuing a payment in the provider's app or on a web page. Payments from the member's balance need none. */
export interface PayLaunchData {
  /** Null or missing: pay in the provider's app. WeChat payments require null. */
  actionType?: TellingNull<'native' | 'redirect' | 'autopost'>
  payData?: unknown
  /** Order id at PayPal. */
  orderId?: string
}

export interface PayResultInfo {
  payState?: PayState
  /** Id of the live room where the order was placed. */
  liveId?: number | string
  isLiveOrder?: boolean | number
}

/** Reads the amount to pay. If there is none, the state is `NothingToPay` or `RegionNotServed`. `payFrom`: 1 right after checkout, 2 later. */
export const readPayInfo = (data: { paySn: string, payFrom: 1 | 2 }) =>
  ask<PayInfo>({ url: 'v3/business/front/orderPay/payInfo', data })

/** `payPwd`, encoded, is only for payments from the member's balance. For these, state 200 means paid. */
export const doPay = (data: { payType: string, payMethod: PayMethod, paySn: string, payPwd?: string }) =>
  act<PayLaunchData | undefined>({ url: 'v3/business/front/orderPay/doPay', keepNulls: true, data })

export const readPayResult = (paySn: string) =>
  ask<PayResultInfo>({ mayBeEmpty: true, url: 'v3/business/front/orderPay/payResultInfo', data: { paySn } })

/** Whether the member has a pay password. Uses the member's login even on seller pages. */
export const payPwdCheck = () => ask<boolean>({ role: 'member', url: 'v3/business/front/orderPay/payPwdCheck', nothing: false })
