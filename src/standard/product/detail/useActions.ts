import { shallowRef } from 'vue'
import { ShopType } from '@/api/goods'
import { updateFollowProduct } from '@/api/member'
import { workingPrices } from '@/components/goodsPage/activity'
import type { Entry } from '@/components/goodsPage/entry'
import { useBusy } from '@/composables/useBusy'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { openStore } from '@/utils/openStore'
import { kvrStatEvent } from '@/utils/stat'
import { openStoreChat } from '@/utils/storeChat'
import { shareRecord } from './shareRecord'
import type { Goods } from './useGoods'

/** Actions of the goods page apart from buying: add to the favourites, share, open the store or the chat. */
export const useActions = ({ goodsData, defaultProduct, activity, productId, isSameCity }: Goods, { liveId, u }: Entry, askLogin: () => void) => {
  const store = useStore()
  const { run } = useBusy()
  /** Data for the share sheet; a new record opens it. */
  const shared = shallowRef<ReturnType<typeof shareRecord>>()

  const collectGoods = () => run(async () => {
    if (!store.hasLogin) return askLogin()
    const { followGoods, goodsId, storeInf } = goodsData.value!
    const { state, msg: text } = await updateFollowProduct(defaultProduct.value!.productId, !followGoods)
    if (state === 200) {
      goodsData.value = { ...goodsData.value!, followGoods: !followGoods }
      if (!followGoods) void kvrStatEvent({ behaviorType: 'fav', goodsId, storeId: storeInf?.storeId ?? '' })
    }
    msg(text)
  })

  const goShare = () => {
    const goods = goodsData.value!
    const product = defaultProduct.value!
    if (!productId.value || !goods.goodsId) return msg(L('商品信息不完整，请稍后重试'))
    const { showPrice } = workingPrices(product, activity.value)
    shared.value = shareRecord({ goods, product, productId: productId.value, showPrice, isSameCity: isSameCity.value, liveId, u })
  }

  const goShop = () => openStore(goodsData.value!.storeInf?.storeId, isSameCity.value ? ShopType.SameCity : ShopType.Ordinary)

  const goChat = () => {
    if (!store.hasLogin) return askLogin()
    const { storeInf, goodsId, goodsName, shareImage } = goodsData.value!
    const chosen = defaultProduct.value!
    const talkedTo = { storeId: storeInf?.storeId, storeLogo: storeInf?.storeLogo, storeName: storeInf?.storeName }
    openStoreChat(talkedTo, 'goods', { productId: chosen.productId, goodsPrice: chosen.productPrice, goodsName, goodsImage: chosen.goodsPics?.[0] ?? shareImage, goodsId })
  }
  return { shared, collectGoods, goShare, goShop, goChat }
}
