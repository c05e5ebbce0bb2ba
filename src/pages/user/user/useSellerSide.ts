import { computed, ref, watch } from 'vue'
import { changeRole, type LoginResult } from '@/api/frontLogin'
import { modal } from '@/shell'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { copy, getLoginClient } from '@/utils/common'
import { askAsMember } from './askAsMember'

/** Whether the member has a store to switch to. Its address is for a computer, so that it can be copied. */
export const useSellerSide = () => {
  const store = useStore()
  const business_info = ref<LoginResult>()
  /** The mall keeps the sellers' side off phones. */
  const vendor_disable = ref(false)
  const openStore = computed(() => business_info.value?.storeId && !business_info.value.applyState ? business_info.value : undefined)

  watch(() => store.loginSessionVersion, () => {
    business_info.value = undefined
    vendor_disable.value = false
  })

  const probe = async () => {
    const refreshToken = store.userInfo.member_refresh_token ?? ''
    const answer = await askAsMember(() => changeRole({ refreshToken, source: getLoginClient(), type: 1 }))
    if (answer?.state === 200) business_info.value = answer.data
    if (answer?.state === 200 || answer?.state === 267) vendor_disable.value = answer.state === 267
  }

  const offerAddress = async (confirmText: string, reason = '') => {
    const { sellerUrl = '' } = store.userCenterData
    const content = `${reason}${L('请复制地址到电脑端操作')}:\n${sellerUrl}`
    if (await modal({ title: L('温馨提示'), content, confirmText })) await copy(sellerUrl)
  }
  const showSellerTip = () => offerAddress(L('复制'))
  const showDisableTip = () => offerAddress(L('复制链接'), `${L('移动端还未开放该功能')}，\n`)

  return { vendor_disable, openStore, probe, showSellerTip, showDisableTip }
}
