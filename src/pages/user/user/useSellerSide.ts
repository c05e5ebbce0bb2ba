import { computed, ref, watch } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import { changeRole, RoleChange } from '@/api/frontLogin'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { modal } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { copy, getLoginClient } from '@/utils/common'
import { goStore, sellerStart } from '@/utils/identity'

/** The member's state as a seller: with an open store, applying for one, or neither. */
export const useSellerSide = (enter: (path: string) => void) => {
  const store = useStore()
  /** True when the mall doesn't allow the seller's pages on phones. */
  const vendor_disable = ref(false)
  const ask = async () => {
    const answer = await changeRole({ source: getLoginClient(), type: RoleChange.ToSeller }, 'refresh_token')
    if (answer.state === 200 || answer.state === AnswerState.SellerPagesClosed) vendor_disable.value = answer.state !== 200
    return answer
  }
  const { data: business_info, load: probe, forget } = useAnswer(ask, { ofMember: true, isExtra: true })
  watch(() => store.loginSessionVersion, () => {
    forget()
    vendor_disable.value = false
  })

  const openStore = computed(() => business_info.value?.storeId && !business_info.value.applyState ? business_info.value : undefined)
  const isApplicant = computed(() => !business_info.value?.storeId && Number(business_info.value?.applyState) > 0)
  const hasSellerSide = computed(() => Boolean(openStore.value) || isApplicant.value)

  /** Shows the URL of the seller's website, to be copied and opened on a computer. */
  const offerAddress = async (confirmText: string, reason = '') => {
    const { sellerUrl = '' } = store.userCenterData
    const content = `${reason}${L('请复制地址到电脑端操作')}:\n${sellerUrl}`
    if (await modal({ title: L('温馨提示'), content, confirmText })) await copy(sellerUrl)
  }
  const switchRole = () => vendor_disable.value
    ? offerAddress(L('复制链接'), `${L('移动端还未开放该功能')}，\n`)
    : enter('/vendor/switch/index')
  /** Opens the page on which the member applies for a store. If that isn't possible, offers the URL for a computer. */
  const { run } = useBusy('')
  const business_go = async () => {
    const answer = business_info.value ? { data: business_info.value } : await run(ask)
    // Without a response, it isn't known whether the member can apply for a store on a phone: nothing opens.
    if (!answer) return
    const info = vendor_disable.value ? undefined : answer.data
    if (info && !info.storeId && sellerStart(info)) goStore(info)
    else await offerAddress(L('复制'))
  }

  return { openStore, hasSellerSide, probe, switchRole, business_go }
}
