import { computed } from 'vue'
import { goodsDetails, goodsDetails2, productInfo, ShopType, type GoodsDetail, type GoodsProduct, type SpecDecision } from '@/api/goods'
import { readActivity, type ActivityInfo } from '@/components/goodsPage/activity'
import type { Entry } from '@/components/goodsPage/entry'
import { useAnswer } from '@/composables/useAnswer'
import { useSpecChoice } from '@/composables/useSpecChoice'
import { TransportError, useEvent, useLeave } from '@/shell'
import type { Answer } from '@/utils/request'

/** The chosen product with the activity that decides its price. Both are always loaded together. */
interface ChosenProduct extends GoodsProduct { activity: ActivityInfo }
interface Decision extends SpecDecision { defaultProduct?: ChosenProduct }

interface WholeGoods extends GoodsDetail {
  opensWith: ChosenProduct
  /** Identifies the buyer's choice of specs at the time of the request, as described in `useSpecChoice`. */
  turn: number
}

/** Fields that are taken from the response of `goodsDetails2`, where they are more recent. */
const newest = ({ effectSpecValueIds, followGoods, sales, state, shareLink, shareImage, isVirtualGoods, storeInf, deliveryMethod, goodsStock, specs }: GoodsDetail) =>
  ({ effectSpecValueIds, followGoods, sales, state, shareLink, shareImage, isVirtualGoods, storeInf, deliveryMethod, goodsStock, specs })

/** Id of the chosen product. Some activities have their own id for it. */
const idOf = ({ productId, activity: { secKillInfo, preSellInfo, ladderInfo } }: ChosenProduct) =>
  (secKillInfo ?? preSellInfo ?? ladderInfo)?.productId ?? productId

/** The goods of the page, its chosen product and that product's activity. */
export const useGoods = (entry: Entry, { onLoaded, onChosen }: {
  onLoaded: () => void
  /** Called when the buyer has chosen another product. */
  onChosen: () => void
}) => {
  const leave = useLeave()

  const withActivity = async (product: GoodsProduct, isOfCity: boolean) => ({ ...product, activity: await readActivity(product, isOfCity) })

  const decide = async (specValueIds?: string): Promise<Answer<Decision>> => {
    const answer = await productInfo(goodsData.value!.goodsId, specValueIds)
    const product = answer.data?.defaultProduct
    return { ...answer, data: { ...answer.data, defaultProduct: product && await withActivity(product, isSameCity.value) } }
  }
  const { specs, defaultProduct, number, turn, start, selectSpecVal, isComplete } = useSpecChoice(decide, ({ defaultProduct: product, shareLink }) => {
    if (shareLink) goodsData.value = { ...goodsData.value!, shareLink }
    if (product) onChosen()
  })
  const productId = computed(() => defaultProduct.value ? idOf(defaultProduct.value) : entry.productId)
  const activity = computed(() => defaultProduct.value?.activity ?? {})

  const readGoods = async (): Promise<Answer<WholeGoods>> => {
    const asked = turn()
    const query = { productId: productId.value, goodsId: goodsData.value?.goodsId ?? entry.goodsId, source: '', ...isSameCity.value && { shopType: ShopType.SameCity } }
    const [details, details2] = await Promise.all([goodsDetails(query), goodsDetails2(query)])
    if (details.state !== 200) void leave()
    const refusal = [details, details2].find(({ state }) => state !== 200)
    if (refusal) return refusal as Answer<never>
    const product = details2.data.defaultProduct
    if (!product) throw new TransportError('request:fail no product')
    const opensWith = await withActivity(product, details.data.shopType === ShopType.SameCity)
    return { ...details, data: { ...details.data, ...newest(details2.data), opensWith, turn: asked } }
  }
  /** While the goods are loaded again, the old ones stay on the page. */
  const { data: goodsData, hasFailed, load: getGoodsDetail } = useAnswer(readGoods, {
    onData: (goods) => {
      start(goods.opensWith, goods.specs, goods.turn)
      onLoaded()
    },
  })
  // If the goods are being loaded, the response may lack the new reminder. Replacing `goodsData` makes `useAnswer` repeat the request.
  useEvent('reminderChanged', () => void (goodsData.value &&= { ...goodsData.value }))
  /** Uses the shop type of the loaded goods, because some links lack it. */
  const isSameCity = computed(() => goodsData.value ? goodsData.value.shopType === ShopType.SameCity : entry.isSameCity)

  return { goodsData, isSameCity, defaultProduct, specs, number, activity, productId, hasFailed, getGoodsDetail, selectSpecVal, isComplete }
}
export type Goods = ReturnType<typeof useGoods>
