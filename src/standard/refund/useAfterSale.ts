import { onScopeDispose, ref, shallowRef } from 'vue'
import { afterSaleDetail, type AfterSale } from '@/api/afterSale'
import { hideLoading, showLoading, stopPullDownRefresh } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

/** An after-sale as the mall last told it; only the latest call's answer counts. */
export const useAfterSale = (afsSn: string | undefined, isExchange = false) => {
  const afterSale = shallowRef<AfterSale>()
  /** There is nothing to show yet, and the last try didn't help. */
  const hasFailed = ref(false)
  let question = 0
  onScopeDispose(() => void question++)

  const load = async () => {
    const mine = ++question
    hasFailed.value = false
    if (!afterSale.value) showLoading(L('加载中'))
    const answer = await afterSaleDetail(afsSn, isExchange).catch(() => undefined)
    hideLoading()
    stopPullDownRefresh()
    if (mine !== question) return
    if (answer?.state === 200) afterSale.value = answer.data ?? undefined
    else msg(answer?.msg)
    hasFailed.value = !afterSale.value
  }
  void load()
  return { afterSale, hasFailed, load }
}
