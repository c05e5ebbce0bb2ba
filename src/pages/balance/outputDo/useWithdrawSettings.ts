import { reactive } from 'vue'
import { getSettings } from '@/api/system'
import type { WithdrawAccount } from '@/api/wallet'
import type { WithdrawLimits } from './withdrawRules'

type Channels = Record<WithdrawAccount['accountCode'], boolean>

const isOn = (value: unknown) => Number(value) === 1

/** The rules of a withdrawal; the usual ones as long as the mall tells no others. */
export const useWithdrawSettings = () => {
  const settings = reactive<WithdrawLimits & { channels: Channels }>({ min: 10, fee: 1, wechatMax: 10, channels: { ALIPAY: true, WXPAY: true } })

  const read = async () => {
    const answer = await getSettings('min_withdraw_amount', 'withdraw_fee', 'withdraw_alipay_is_enable', 'withdraw_wxpay_is_enable', 'wx_max_withdraw_amount').catch(() => undefined)
    if (answer?.state !== 200) return
    const [min, fee, alipay, wechat, wechatMax] = answer.data
    Object.assign(settings, { min, fee, wechatMax, channels: { ALIPAY: isOn(alipay), WXPAY: isOn(wechat) } })
  }
  void read()
  return settings
}
