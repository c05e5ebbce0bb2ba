import { sellerStoreDetail, type SellerStoreDetail } from '@/api/workbench'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { L } from '@/utils/base'

/** Loads the store's registration data. */
export const useStoreDetail = () => {
  const { data: detail, hasFailed, load } = useAnswer(sellerStoreDetail)
  const { run } = useBusy(L('加载中...'))
  const ask = () => run(load)
  void ask()
  return { detail, hasFailed, load: ask }
}

export const yearsText = (years: SellerStoreDetail['openTime']) => Number(years) ? `${years}${L('年')}` : 0
