import { computed, reactive, ref } from 'vue'
import { goodsList, GoodsSort, type ShopType } from '@/api/goods'
import type { PageQuery } from '@/api/paged'
import { shopList, storeList, StoreSort } from '@/api/seller'
import { useCartBuyNum } from '@/composables/useCartBuyNum'
import { usePagedList } from '@/composables/usePagedList'
import { hideLoading, onHide, onPullDownRefresh, scrollPage, showLoading, stopPullDownRefresh } from '@/shell'
import { useLocation } from '@/store/location'
import { L } from '@/utils/base'
import { goodsFields, orderPrices } from './searchParams'
import { ofStores } from './sorts'
import type { Filter } from './useFilter'

export type ListName = 'goods' | 'stores' | 'nearby'

/** Shows the loading overlay while a list's first page is loaded. Leaving the page hides the overlay, too. */
const useOverlay = () => {
  let latest = 0
  let isShown = false
  const hide = () => {
    if (isShown) hideLoading()
    isShown = false
  }
  onHide(hide)
  return async <T>({ current }: PageQuery, asked: Promise<T>): Promise<T> => {
    const mine = ++latest
    if (current === 1) {
      showLoading(L('加载中'))
      isShown = true
    }
    return asked.finally(() => mine === latest && hide())
  }
}

/** Search results: goods, stores and nearby stores. One of the three lists is shown. */
export const useLists = ({ searchParams, chosenValues }: Filter) => {
  const shown = ref<ListName>('goods')
  /** Sort code of the shown list, or `ofStores`. */
  const filterIndex = ref<number>(GoodsSort.Default)
  const underOverlay = useOverlay()
  const keepQuiet = () => {}

  const goods = reactive(usePagedList((page) => {
    orderPrices(searchParams)
    const fields = goodsFields(searchParams, chosenValues.value, useLocation().area_variant)
    return underOverlay(page, goodsList({ ...page, sort: filterIndex.value, ...fields }))
  }, {
    onRefused: keepQuiet,
    onData: ({ list: rows }) => rows.forEach((row) => void (row.shopType ||= Number(searchParams.shopType) as ShopType)),
  }))
  const stores = reactive(usePagedList(
    (page) => underOverlay(page, storeList({ ...page, keyword: searchParams.keyword, categoryId: searchParams.categoryIds })),
    { immediate: false },
  ))
  const nearby = reactive(usePagedList((page) => {
    const { latitude = '', longitude = '' } = useLocation().area_variant
    return underOverlay(page, shopList({ ...page, latitude, longitude, sort: filterIndex.value, keyword: searchParams.keyword || undefined }))
  }, { immediate: false, onRefused: keepQuiet }))

  const lists = { goods, stores, nearby }
  const list = computed(() => lists[shown.value])
  onPullDownRefresh(() => void list.value.reload(1).finally(stopPullDownRefresh))

  useCartBuyNum(() => goods.rows)

  const show = (name: ListName, sort: number) => {
    shown.value = name
    filterIndex.value = sort
    void scrollPage(0, 0)
    return lists[name].restart()
  }
  const showBestSellers = () => {
    if (shown.value !== 'goods' || filterIndex.value !== GoodsSort.Sales) void show('goods', GoodsSort.Sales)
  }
  const showStores = () => {
    if (shown.value !== 'stores') void show('stores', ofStores)
  }
  const showNearby = () => void show('nearby', StoreSort.Distance)

  /** Sorts the goods or the nearby stores, whichever are shown. The old rows stay until the new rows are loaded. */
  const changeSort = (code: number) => {
    if (shown.value === 'stores') return show('goods', code)
    filterIndex.value = code
    void scrollPage(0, 0)
    return list.value.restart(true)
  }
  return { shown, filterIndex, goods, stores, nearby, list, showBestSellers, showStores, showNearby, changeSort }
}
