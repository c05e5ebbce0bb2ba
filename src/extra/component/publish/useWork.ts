import { computed, reactive, ref, watch } from 'vue'
import type { Label } from '@/api/live'
import { workDetail, type WorkDetail } from '@/api/publish'
import { videoSettings } from '@/api/video'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useLinkedGoods } from './useLinkedGoods'

/**
 * What a short video and an article have in common: a label, and goods. `fill` takes the rest of the work that `videoId` names;
 * until that has been read there is no form, which would wipe what the mall has stored.
 */
export const useWork = (videoId: string | undefined, fill: (work: WorkDetail) => void) => {
  const selectLabel = ref<Label>()
  const { selGoods, keep, delGoods } = useLinkedGoods()

  const { data: stored, hasFailed, load } = useAnswer(() => workDetail(videoId!))
  watch(stored, (work) => {
    const { labelId, labelName, goodsList = [] } = work!
    selectLabel.value = { labelId, labelName }
    keep(goodsList)
    fill(work!)
  })
  if (videoId) void load()

  const setting = reactive({ bind_goods_num: 0, member_bind_goods: 0 })
  onShow(async () => {
    const answer = await videoSettings(['bind_goods_num', 'member_bind_goods']).catch(() => undefined)
    if (answer?.state !== 200) return
    for (const { name, value } of answer.data) setting[name as keyof typeof setting] = Number(value)
  })

  return reactive({ isOpen: computed(() => !videoId || Boolean(stored.value)), hasFailed, load, selectLabel, setting, selGoods, delGoods })
}
export type Work = ReturnType<typeof useWork>
