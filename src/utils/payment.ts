import { readPayResult, type PayLaunchData, type PayMethod, type PayResultInfo } from '@/api/business'
import { getSettings } from '@/api/system'
import { phone, type PaymentProvider, type PhoneError } from '@/shell'
import { L } from './base/language'
import { msg } from './common/messages'
import { pause } from './common/taps'

/** "refused": the payment couldn't be started, and the user has seen the reason. */
type PhonePayResult = 'success' | 'cancel' | 'fail' | 'refused'

const providers: Partial<Record<PayMethod, PaymentProvider>> = { wx: 'wxpay', alipay: 'alipay', paypal: 'paypal' }

/** Whether the user has cancelled a payment, judged by the provider's error codes and messages. */
export const isPayCancelled = (provider: PaymentProvider, { errCode, code, errMsg, message }: PhoneError = {}): boolean => {
  const text = errMsg || message || ''
  if (provider === 'alipay') return text.includes(':6001]')
  if (provider === 'wxpay') return Number(errCode ?? code) === -2 || /微信:?-2(?!\d)/.test(text) || /requestPayment:fail\s+cancel/i.test(text)
  return false
}

interface WxPayData {
  appId?: string
  partnerId?: string
  prepayId?: string
  packageValue?: string
  package?: string
  nonceStr?: string
  timeStamp?: string
  sign?: string
}

const wxOrder = (payData: unknown) => {
  const { appId, partnerId, prepayId, packageValue, package: plainPackage, nonceStr, timeStamp, sign } = payData as WxPayData
  return { appid: appId, noncestr: nonceStr, package: packageValue || plainPackage, partnerid: partnerId, prepayid: prepayId, timestamp: timeStamp, sign }
}

const payPalOrder = async (orderId?: string) => {
  const { state, data } = await getSettings('paypal_client_id', 'paypal_is_sandBox')
  const [clientId, isSandbox] = state === 200 ? data : []
  return { clientId, orderId, userAction: 'continue', currency: 'USD', environment: Number(isSandbox) === 1 ? 'sandbox' : 'live' }
}

const orderOf = (provider: PaymentProvider, { payData, orderId }: PayLaunchData) =>
  provider === 'wxpay' ? wxOrder(payData) : provider === 'paypal' ? payPalOrder(orderId) : payData

/** The message why the payment can't be started; undefined when it can. */
const obstacleTo = async (provider: PaymentProvider | undefined, { payData }: PayLaunchData): Promise<string | undefined> => {
  if (provider !== 'paypal' && !payData) return L('支付失败，请重试')
  if (provider === 'alipay' && typeof payData !== 'string') return L('支付宝支付参数格式错误，请重试')
  const offered = await phone.payment?.providers().catch(() => []) ?? []
  if (provider && offered.includes(provider)) return undefined
  return provider === 'paypal' ? L('抱歉，当前您的系统暂不支持使用Paypal支付。') : L('当前系统暂不支持当前支付方式')
}

/** Pays through the provider's app on the phone. Never rejects. */
export const appPay = async (payMethod: PayMethod, launch: PayLaunchData): Promise<PhonePayResult> => {
  const provider = providers[payMethod]
  const obstacle = await obstacleTo(provider, launch)
  if (obstacle) {
    msg(obstacle)
    return 'refused'
  }
  try {
    await phone.payment!.pay(provider!, await orderOf(provider!, launch))
    // PayPal informs the server a moment later.
    if (provider === 'paypal') await pause(1000)
    return 'success'
  } catch (error) {
    return isPayCancelled(provider!, error as PhoneError) ? 'cancel' : 'fail'
  }
}

/** The server's record of a payment; undefined when it couldn't be read. */
export const getPayResultInfo = async (paySn: string): Promise<PayResultInfo | undefined> => {
  const answer = await readPayResult(paySn).catch(() => undefined)
  return answer?.state === 200 ? answer.data ?? {} : undefined
}
