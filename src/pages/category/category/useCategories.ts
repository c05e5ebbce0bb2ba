import { computed, ref, shallowRef } from 'vue'
import { categoryTree, type CategoryBranch } from '@/api/goods'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** The categories of the shops that the home shows now, and the chosen one of the first level. */
export const useCategories = () => {
  const leftData = shallowRef<CategoryBranch[]>([])
  const currIndex = ref(0)
  const isLoaded = ref(false)
  /** 0 when nothing is there yet, nor under way. */
  let loadedShopType = 0

  const load = async () => {
    const shopType = useStore().homeShopType
    loadedShopType = shopType
    leftData.value = []
    currIndex.value = 0
    isLoaded.value = false
    const answer = await categoryTree(shopType).catch(() => undefined)
    if (loadedShopType !== shopType) return
    if (!answer) return void (loadedShopType = 0)
    if (Array.isArray(answer.data)) leftData.value = answer.data
    isLoaded.value = true
  }
  onShow(() => {
    if (loadedShopType !== useStore().homeShopType) void load()
  })

  const chosen = computed(() => leftData.value[currIndex.value])
  const rightData = computed(() => chosen.value?.children ?? [])
  const noData = computed(() => isLoaded.value && !rightData.value.length)
  return { leftData, currIndex, chosen, rightData, noData }
}
