import { computed, ref, watch } from 'vue'
import type { Id } from '@/api/goods'
import { pointsLabels } from '@/api/integral'
import { useAnswer } from '@/composables/useAnswer'
import { scrollPage } from '@/shell'
import { L } from '@/utils/base'

/** Tabs at the top of the points mall: the home page, and one tab for each label (category). */
export const useLabelTab = () => {
  const { data: labels } = useAnswer(() => pointsLabels(), { immediate: true })
  const tabInfo = computed(() => labels.value?.list.length
    ? [{ categoryName: L('首页') }, ...labels.value.list.map(({ labelId, labelName }) => ({ categoryId: labelId, categoryName: labelName }))]
    : [])

  /** Index of the selected tab. `label` is the content, which is loaded afterwards. */
  const currIndex = ref(0)
  const { data: label, hasFailed, load, forget } = useAnswer(async (labelId: Id) => {
    const answer = await pointsLabels(labelId)
    return { ...answer, data: answer.data?.list.find((row) => row.labelId === labelId) }
  })
  watch(() => label.value?.labelId, () => void scrollPage(0, 0))

  const changeTab = (index: number, labelId?: Id) => {
    currIndex.value = index
    if (labelId) void load(labelId)
    else forget()
  }
  return { tabInfo, currIndex, label, hasFailed, changeTab }
}
