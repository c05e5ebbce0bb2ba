import { ref } from 'vue'
import type { Label } from '@/api/live'
import { workDetail, type WorkDetail } from '@/api/publish'
import { useLinkedGoods } from './useLinkedGoods'
import { useWorkOptions } from './useWorkOptions'

/** What a short video and an article have in common: a label, and goods. `fill` takes the rest of the work that `videoId` names. */
export const useWork = (videoId: string | undefined, fill: (work: WorkDetail) => void) => {
  const selectLabel = ref<Label>()
  const { label_list, setting } = useWorkOptions()
  const { selGoods, keep, delGoods } = useLinkedGoods()

  const load = async (id: string) => {
    const answer = await workDetail(id).catch(() => undefined)
    if (answer?.state !== 200) return
    const { labelId, labelName, goodsList = [] } = answer.data
    selectLabel.value = { labelId, labelName }
    keep(goodsList)
    fill(answer.data)
  }
  if (videoId) void load(videoId)

  return { selectLabel, label_list, setting, selGoods, delGoods }
}
