import { computed } from 'vue'
import { getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'

/** Limits for withdrawals, and the payment channels that the mall has enabled. */
export const useWithdrawSettings = () => {
  const { data, hasFailed } = useAnswer(
    () => getSettings('min_withdraw_amount', 'withdraw_fee', 'withdraw_alipay_is_enable', 'withdraw_wxpay_is_enable', 'wx_max_withdraw_amount'),
    { immediate: true },
  )

  const settings = computed(() => {
    if (!data.value) return undefined
    const [min, fee, alipay, wechat, wechatMax] = data.value
    return { min, fee, wechatMax, channels: { ALIPAY: Number(alipay) === 1, WXPAY: Number(wechat) === 1 } }
  })
  return { settings, hasFailed }
}
