import type { LiveGoods } from '@/api/liveGoods'
import { L } from '@/utils/base'
import { msg, openFurther } from '@/utils/common'
import type { LiveRoom } from '../room'
import { productIdOf } from './goods'

/** Opens the goods' own page; purchases there count for the live room. */
export const openLiveGoods = ({ currentLive, currentShopType }: LiveRoom, goods: LiveGoods) => {
  const productId = productIdOf(goods)
  if (!productId || !currentLive) return msg(L('商品信息不完整'))
  openFurther('/standard/product/detail', {
    productId,
    goodsId: goods.goodsId || undefined,
    liveId: currentLive.live_id,
    shopType: goods.shopType || currentShopType || undefined,
    storeId: goods.storeId || currentLive.liveDetail.storeId || undefined,
  })
}
