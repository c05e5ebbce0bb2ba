import { DealState, PayState, type PayInfo, type PayLaunchData, type PayMethod } from '@/api/business'
import type { PayResult } from '@/composables/usePayment'
import { L } from '@/utils/base'

/** "pending": the server hasn't received the payment yet. */
export type PayOutcome = PayResult | 'pending'

/** Reason why the orders of a pay number can't be paid; undefined when they can. */
export const whyNotPayable = ({ dealState, failReason }: PayInfo): string | undefined => {
  if (dealState == null || dealState === DealState.Done) return undefined
  return dealState === DealState.Failed ? failReason || L('提交订单失败，请稍后重试') : L('订单正在处理中，请稍后重试')
}

const wxFields = ['appId', 'partnerId', 'prepayId', 'packageValue', 'nonceStr', 'timeStamp', 'sign']

const getMissingAppWxPayDataFields = (payData: unknown): string[] => {
  const fields = payData && typeof payData === 'object' ? payData as Record<string, unknown> : {}
  return wxFields.filter((name) => fields[name] == null || fields[name] === '')
}

/** Error message when the server's response lacks data that the payment provider's app needs. */
export const launchFault = (payMethod: PayMethod, launch: PayLaunchData | undefined): string | undefined => {
  if (payMethod === 'wx' && (launch?.actionType !== null || getMissingAppWxPayDataFields(launch.payData).length)) {
    return L('微信支付信息获取失败，请重试')
  }
  return payMethod === 'alipay' && !launch?.payData ? L('支付宝支付信息获取失败，请重试') : undefined
}

/**
 * Outcome of a payment, from the phone's report and the server's `payState`, which is undefined if it couldn't be read.
 * Returns undefined while the request for `payState` has to be repeated.
 */
export const outcomeOf = (payMethod: PayMethod | undefined, reported: PayResult, payState?: PayState): PayOutcome | undefined => {
  if (payState === PayState.Paid) return 'success'
  if (reported !== 'success') return payMethod === 'wx' ? reported : 'fail'
  if (payMethod === 'balance') return 'success'
  if (payMethod === 'paypal') return payState === PayState.Failed ? 'fail' : payState === PayState.Unpaid ? 'pending' : 'success'
  // WeChat has taken money for a closed order, so the payment counts as pending: "fail" would invite the buyer to pay again.
  if (payState === PayState.Failed) return payMethod === 'wx' ? 'pending' : 'fail'
  return undefined
}
