import { computed, reactive, ref, shallowRef } from 'vue'
import { goodsList, ShopType, GoodsSort, type Id } from '@/api/goods'
import { storeCategory, type StoreLabel } from '@/api/seller'
import { useAnswer } from '@/composables/useAnswer'
import { useDeliveryPlace } from '@/composables/useDeliveryPlace'
import { usePagedList } from '@/composables/usePagedList'
import { L } from '@/utils/base'

/** A store's shelves (its goods categories), and the goods of the current one. */
export const useShelves = (storeId: string) => {
  const all: StoreLabel = { innerLabelId: -1, innerLabelName: L('全部') }
  const { data: innerLabelList, load: getLabels } = useAnswer(storeCategory)
  void getLabels(storeId)
  const goodsNavList = computed(() => innerLabelList.value?.length ? [all, ...innerLabelList.value] : [])
  const currentLabel = shallowRef(all)
  /** ID of the chosen subcategory; 0: the whole shelf. */
  const subInnerLabelId = ref<Id>(0)
  const sort = ref<number>(GoodsSort.Default)

  const { place } = useDeliveryPlace()
  const shownLabelId = () => Number(subInnerLabelId.value) ? subInnerLabelId.value : currentLabel.value === all ? undefined : currentLabel.value.innerLabelId
  const { rows: singleGoodsList, state, loadMore, restart } = usePagedList(
    (page) => goodsList({ ...page, sort: sort.value, storeId, shopType: ShopType.SameCity, ...place.value, storeInnerLabelId: shownLabelId() }),
    { pageSize: 100, onRefused: () => {} },
  )

  const selectLabel = (label: StoreLabel) => {
    currentLabel.value = label
    subInnerLabelId.value = 0
    sort.value = GoodsSort.Default
    return restart()
  }
  const neighbour = (steps: 1 | -1) => goodsNavList.value[goodsNavList.value.indexOf(currentLabel.value) + steps]
  /** Opens the next or the previous shelf; false if there is none. */
  const moveLabel = async (steps: 1 | -1) => {
    const label = neighbour(steps)
    if (label) await selectLabel(label)
    return Boolean(label)
  }

  return reactive({
    goodsNavList,
    currentLabel,
    subInnerLabelId,
    sort,
    singleGoodsList,
    state,
    loadMore,
    isLoading: computed(() => state.value === 'first_loading'),
    /** Loading has failed; that doesn't mean that the shelf is empty. */
    hasFailed: computed(() => state.value === 'failed' && !singleGoodsList.value.length),
    restart,
    hasNext: computed(() => Boolean(neighbour(1))),
    selectLabel,
    moveLabel,
    selectLabelId: (id: Id) => {
      subInnerLabelId.value = id
      return restart()
    },
    selectNav: (code: number) => {
      sort.value = code
      return restart()
    },
  })
}

export type Shelves = ReturnType<typeof useShelves>
