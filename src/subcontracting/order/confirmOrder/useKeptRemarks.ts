import { isRecent } from '@/components/checkout/sameCityChoices'
import { onHide, onShow, onUnload, storage } from '@/shell'
import { mallNow } from '@/utils/common'
import type { Order, OrderGroup } from './order'

export type Remark = Pick<OrderGroup, 'storeId' | 'remark'>
interface Kept { query: string, keptAt: number, remarks: Remark[] }

/**
 * Keeps the remarks while another page or app covers the checkout: the buyer may add goods in a store and check out again from the cart, and the
 * phone may close the app. Returns the remarks from before. Going back from the checkout drops them.
 */
export const useKeptRemarks = (order: Order, query: object): Remark[] => {
  const page = JSON.stringify(query)
  const before = storage.get<Kept>('goodsRemark')
  onShow(() => storage.remove('goodsRemark'))
  onHide(() => storage.set('goodsRemark', {
    query: page, keptAt: mallNow(), remarks: order.goodsData.map(({ storeId, remark }) => ({ storeId, remark })),
  } satisfies Kept))
  // The buyer may have left the app while the order was being submitted.
  onUnload(() => order.sent?.paySn && storage.remove('goodsRemark'))
  return before?.query === page && isRecent(before) ? before.remarks : []
}
