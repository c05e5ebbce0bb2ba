import { computed, ref } from 'vue'
import { categoryTree } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** Categories for the current home page (ordinary or same-city stores), and the selected top-level category. */
export const useCategories = () => {
  const currIndex = ref(0)
  const { data: leftData, hasFailed, load, forget } = useAnswer(categoryTree)
  let shopType = 0

  onShow(() => {
    const { homeShopType } = useStore()
    if (shopType !== homeShopType) {
      forget()
      currIndex.value = 0
    }
    if (shopType !== homeShopType || hasFailed.value) void load(homeShopType)
    shopType = homeShopType
  })

  const chosen = computed(() => leftData.value?.[currIndex.value])
  const rightData = computed(() => chosen.value?.children ?? [])
  return { leftData, hasFailed, currIndex, chosen, rightData }
}
