import { computed, ref, shallowRef } from 'vue'
import { goodsDetails, goodsDetails2, productInfo, type GoodsDetail, type GoodsProduct, type SpecDecision } from '@/api/goods'
import { useSpecChoice } from '@/composables/useSpecChoice'
import { useLeave } from '@/shell'
import { msg } from '@/utils/common'
import { readActivity, type ActivityInfo } from './activity'
import type { Entry } from './entry'

/** What the second answer knows better than the first. */
const newest = ({ effectSpecValueIds, followGoods, sales, state, shareLink, shareImage, isVirtualGoods, storeInf, deliveryMethod, goodsStock }: GoodsDetail) =>
  ({ effectSpecValueIds, followGoods, sales, state, shareLink, shareImage, isVirtualGoods, storeInf, deliveryMethod, goodsStock })

/** An activity may name the product by an id of its own. */
const idOf = (product: GoodsProduct, { secKillInfo, preSellInfo, ladderInfo }: ActivityInfo) =>
  (secKillInfo ?? preSellInfo ?? ladderInfo)?.productId ?? product.productId

/** The goods of the page, its chosen product and that product's activity. */
export const useGoods = (entry: Entry, { onLoaded, onChosen }: {
  onLoaded: () => void
  /** The buyer has chosen another product. */
  onChosen: () => void
}) => {
  const goodsData = shallowRef<GoodsDetail>()
  const activity = shallowRef<ActivityInfo>({})
  const productId = ref(entry.productId)
  /** Not every link says so. */
  const isSameCity = computed(() => goodsData.value ? Number(goodsData.value.shopType) === 2 : entry.isSameCity)
  const hasFailed = ref(false)
  const leave = useLeave()
  let turn = 0
  let activityRead: Promise<unknown> = Promise.resolve()

  const readChosen = async (product: GoodsProduct) => {
    const mine = ++turn
    productId.value = product.productId
    activity.value = {}
    const found = await readActivity(product, isSameCity.value)
    if (mine !== turn) return
    activity.value = found
    productId.value = idOf(product, found)
  }

  const take = ({ defaultProduct, shareLink }: SpecDecision) => {
    if (shareLink) goodsData.value = { ...goodsData.value!, shareLink }
    if (!defaultProduct) return
    activityRead = readChosen(defaultProduct)
    onChosen()
  }
  const { specs, defaultProduct, start, selectSpecVal, isComplete } = useSpecChoice((ids) => productInfo(goodsData.value!.goodsId, ids), take)

  const fail = (text?: string) => {
    hasFailed.value = !goodsData.value
    msg(text)
  }

  /** Reads all anew; what is drawn stays until then. */
  const getGoodsDetail = async () => {
    const mine = ++turn
    hasFailed.value = false
    const query = { productId: productId.value, goodsId: goodsData.value?.goodsId ?? entry.goodsId, source: '', ...isSameCity.value && { shopType: 2 as const } }
    const [details, details2] = await Promise.all([goodsDetails, goodsDetails2].map((read) => read(query).catch(() => undefined)))
    if (mine !== turn) return
    if (details && details.state !== 200) {
      fail(details.msg)
      return leave()
    }
    const product = details2?.data?.defaultProduct
    if (!details || details2?.state !== 200 || !product) return fail(details2?.msg)

    const found = await readActivity(product, Number(details.data.shopType) === 2)
    if (mine !== turn) return
    activity.value = found
    productId.value = idOf(product, found)
    start(product, details2.data.specs)
    goodsData.value = { ...details.data, ...newest(details2.data) }
    onLoaded()
  }

  /** Waits for choices and activities that are still being read; false when the buyer has to choose more. */
  const isReady = async () => {
    const isChosen = await isComplete()
    await activityRead
    return isChosen
  }
  return { goodsData, isSameCity, defaultProduct, specs, activity, productId, hasFailed, getGoodsDetail, selectSpecVal, isReady }
}
export type Goods = ReturnType<typeof useGoods>
