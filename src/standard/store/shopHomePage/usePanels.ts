import { computed, reactive, ref, watch, type Ref } from 'vue'
import { newGoods } from '@/api/goods'
import { storeCouponList, type ShopCoupon } from '@/api/promotion'
import { storeCategory } from '@/api/seller'
import { usePagedList } from '@/composables/usePagedList'
import { useStoreGoods } from '@/composables/useStoreGoods'
import { scrollPage } from '@/shell'

type Panel = 'decoration' | 'goods' | 'newGoods' | 'coupons' | 'categories'

const tabs: { name: string, panel: Panel }[] = [
  { name: '店铺首页', panel: 'decoration' },
  { name: '全部商品', panel: 'goods' },
  { name: '商品上新', panel: 'newGoods' },
  { name: '优惠券', panel: 'coupons' },
]

/** The shop's lists, and the selected panel. While "首页" is selected in the bottom bar, the tabs at the top select the panel. */
export const usePanels = (storeId: string, isDecorated: Readonly<Ref<boolean | undefined>>, beginsWithGoods: boolean) => {
  const lists = {
    goods: useStoreGoods(() => ({ storeId })),
    newGoods: reactive(usePagedList((page) => newGoods({ storeId, ...page }), { immediate: false })),
    coupons: reactive(usePagedList((page) => storeCouponList<ShopCoupon>({ storeId, ...page }), { immediate: false, pageSize: 5 })),
    categories: reactive(usePagedList(async () => {
      const answer = await storeCategory(storeId)
      return { ...answer, data: { list: answer.data } }
    }, { immediate: false })),
  }

  const currentTabIndex = ref(0)
  const tabcurrentTabIndex = ref(0)
  const topTabs = computed(() => isDecorated.value ? tabs : tabs.slice(1))
  const panel = computed<Panel>(() => [topTabs.value[currentTabIndex.value]!.panel, 'goods', 'categories'][tabcurrentTabIndex.value] as Panel)

  const listOf = (name: Panel) => name === 'decoration' ? undefined : lists[name]
  const loadPanel = () => void listOf(panel.value)?.reload(1)

  const changeTopTab = (index: number) => {
    if (index === currentTabIndex.value) return
    currentTabIndex.value = index
    loadPanel()
  }
  const changeBottomTab = (index: number) => {
    void scrollPage(0, 0)
    if (index === tabcurrentTabIndex.value) return
    tabcurrentTabIndex.value = index
    if (index) loadPanel()
    else currentTabIndex.value = 0
  }
  watch(isDecorated, (isHome) => {
    if (!isHome) loadPanel()
    else if (beginsWithGoods) changeTopTab(1)
  })
  return { lists, panel, topTabs, currentTabIndex, tabcurrentTabIndex, changeTopTab, changeBottomTab }
}
