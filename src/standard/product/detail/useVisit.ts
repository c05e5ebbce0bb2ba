import type { Id } from '@/api/goods'
import { addLookLog } from '@/api/member'
import { editRelation } from '@/api/spreader'
import { updateGoodsClickNum } from '@/api/video'
import type { Entry } from '@/components/goodsPage/entry'
import { positions } from '@/components/recommendGoods/positions'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { kvrStatEvent } from '@/utils/stat'

/** Credits the promoter who shared the link. For a guest, the promoter's code is stored until the login. */
const thankPromoter = async (u: string) => {
  if (!useStore().isMember) return storage.set('u', u)
  const answer = await editRelation(u).catch(ifLost)
  if (answer?.state === 200) storage.remove('u')
}

/** Records a visit to the goods page for the promoter, the statistics and the browsing history. */
export const useVisit = ({ u, goodsId }: Entry, { videoId, fromRecommend }: Record<string, string | undefined>) => {
  if (videoId) void updateGoodsClickNum(videoId, goodsId).catch(ifLost)
  if (u) void thankPromoter(u)
  // Forgets the invoice of an earlier checkout: the next one begins without an invoice.
  storage.remove('invoice_info')
  storage.remove('is_need_invoice')

  const isKnown = Object.values(positions).some(({ code }) => code === fromRecommend)

  /** Called each time the goods have been loaded. */
  return async (productId: Id, seen: { goodsId: Id, storeId?: Id }) => {
    void kvrStatEvent({ behaviorType: 'gpv', goodsId: seen.goodsId, storeId: seen.storeId ?? '', ...isKnown && { clickLink: fromRecommend } })
    const answer = await addLookLog(productId).catch(ifLost)
    if (answer && answer.state !== 200) msg(answer.msg)
  }
}
