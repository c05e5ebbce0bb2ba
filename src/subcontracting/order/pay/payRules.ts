import type { PayInfo, PayLaunchData, PayMethod } from '@/api/business'
import type { PayResult } from '@/composables/usePayment'
import { L } from '@/utils/base'

/** "pending": the mall hasn't heard of the money yet. */
export type PayOutcome = PayResult | 'pending'

/** Why the orders behind a pay number can't be paid; nothing when they can. */
export const whyNotPayable = ({ dealState, failReason }: PayInfo): string | undefined => {
  if (dealState == null || dealState === 3) return undefined
  return dealState === 2 ? failReason || L('提交订单失败，请稍后重试') : L('订单正在处理中，请稍后重试')
}

const wxFields = ['appId', 'partnerId', 'prepayId', 'packageValue', 'nonceStr', 'timeStamp', 'sign']

const getMissingAppWxPayDataFields = (payData: unknown): string[] => {
  const fields = payData && typeof payData === 'object' ? payData as Record<string, unknown> : {}
  return wxFields.filter((name) => fields[name] == null || fields[name] === '')
}

/** What the provider's app would stumble over in the mall's answer to a payment. */
export const launchFault = (payMethod: PayMethod, launch: PayLaunchData | undefined): string | undefined => {
  if (payMethod === 'wx' && (launch?.actionType !== null || getMissingAppWxPayDataFields(launch.payData).length)) {
    return L('微信支付信息获取失败，请重试')
  }
  return payMethod === 'alipay' && !launch?.payData ? L('支付宝支付信息获取失败，请重试') : undefined
}

/**
 * What a payment came to, by what the phone reports and by the mall's `payState`: 1 paid, 2 open, 3 closed,
 * none when it couldn't be read. Nothing while it is worth asking the mall again.
 */
export const outcomeOf = (payMethod: PayMethod, reported: PayResult, payState?: number): PayOutcome | undefined => {
  if (payState === 1) return 'success'
  if (reported !== 'success') return payMethod === 'wx' ? reported : 'fail'
  if (payMethod === 'balance') return 'success'
  if (payMethod === 'paypal') return payState === 3 ? 'fail' : payState === 2 ? 'pending' : 'success'
  // WeChat has taken money for what is closed: that is no failure to be tried again.
  if (payState === 3) return payMethod === 'wx' ? 'pending' : 'fail'
  return undefined
}
