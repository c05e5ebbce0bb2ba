import { computed, ref, shallowRef } from 'vue'
import { pointsLabels, type PointsTopLabel } from '@/api/integral'
import { scrollPage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'

/** The labels above the home; a chosen one shows in its place. */
export const useLabelTab = () => {
  const labels = shallowRef<PointsTopLabel[]>([])
  const tabInfo = computed(() => labels.value.length
    ? [{ categoryName: L('首页') }, ...labels.value.map(({ labelId, labelName }) => ({ categoryId: labelId, categoryName: labelName }))]
    : [])
  /** The marked tab; its content follows with the answer. */
  const currIndex = ref(0)
  const label = shallowRef<PointsTopLabel>()
  let question = 0

  const show = (next?: PointsTopLabel) => {
    if (next?.labelId !== label.value?.labelId) void scrollPage(0, 0)
    label.value = next
  }

  const changeTab = async (index: number) => {
    const mine = ++question
    currIndex.value = index
    if (!index) return show()
    const answer = await pointsLabels(labels.value[index - 1]!.labelId).catch(() => undefined)
    const found = answer?.state === 200 && answer.data.list[index - 1]
    if (mine === question && found) show(found)
  }

  const loadTabs = async () => {
    const answer = await pointsLabels().catch(() => undefined)
    if (answer?.state === 200) labels.value = answer.data.list
  }
  void loadTabs()
  return { tabInfo, currIndex, label, changeTab }
}
