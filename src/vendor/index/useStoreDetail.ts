import { ref } from 'vue'
import { sellerStoreDetail, type SellerStoreDetail } from '@/api/workbench'
import { useBusy } from '@/composables/useBusy'
import { getCurLanguage as L } from '@/utils/base'
import { dataOf } from '@/utils/common'

/** What the store is registered with; undefined until the mall has told it. */
export const useStoreDetail = () => {
  const detail = ref<SellerStoreDetail>()
  const { run } = useBusy(L('加载中...'))
  void run(async () => void (detail.value = await dataOf(sellerStoreDetail())))
  return detail
}

/** A term in years, where it is known. */
export const yearsText = (years: SellerStoreDetail['openTime']) => Number(years) ? `${years}${L('年')}` : 0
