import type { Id } from '@/api/goods'
import { addLookLog } from '@/api/member'
import { updateGoodsClickNum } from '@/api/video'
import type { Entry } from '@/components/goodsPage/entry'
import { positions } from '@/components/recommendGoods/positions'
import { storage } from '@/shell'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { thankPromoter } from '@/utils/promoter'
import { kvrStatEvent } from '@/utils/stat'

/** Records a visit to the goods page for the promoter, the statistics and the browsing history. */
export const useVisit = ({ u, goodsId }: Entry, { videoId, fromRecommend }: Record<string, string | undefined>) => {
  if (videoId) void updateGoodsClickNum(videoId, goodsId).catch(ifLost)
  const credit = async () => !u || thankPromoter(u)
  let credited = credit()
  // Forgets the invoice of an earlier checkout: the next one begins without an invoice.
  storage.remove('invoice_info')
  storage.remove('is_need_invoice')

  const isKnown = Object.values(positions).some(({ code }) => code === fromRecommend)

  /** Called each time the goods have been loaded. */
  return async (productId: Id, seen: { goodsId: Id, storeId?: Id }) => {
    // Without a connection, the page couldn't credit the promoter when it opened.
    credited = credited.then((isDone) => isDone || credit())
    void kvrStatEvent({ behaviorType: 'gpv', goodsId: seen.goodsId, storeId: seen.storeId ?? '', ...isKnown && { clickLink: fromRecommend } })
    const answer = await addLookLog(productId).catch(ifLost)
    if (answer && answer.state !== 200) msg(answer.msg)
  }
}
