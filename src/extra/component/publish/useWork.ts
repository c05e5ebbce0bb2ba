import { computed, reactive, ref } from 'vue'
import type { Label } from '@/api/live'
import { ownWork, type OwnWork } from '@/api/publish'
import { videoSettings } from '@/api/video'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useLinkedGoods } from './useLinkedGoods'

/**
 * What a short video and an article have in common: a label, and goods. `fill` takes the rest of the work that `videoId` names;
 * until that has been read there is no form, which would wipe what the mall has stored.
 */
export const useWork = (videoId: string | undefined, fill: (work: OwnWork) => void) => {
  const selectLabel = ref<Label>()
  const { selGoods, keep, delGoods } = useLinkedGoods()
  const none = selGoods.value

  const { data: stored, hasFailed, load } = useAnswer(() => ownWork(videoId!), {
    onData: (work) => {
      const { labelId, labelName, goodsList = [] } = work
      selectLabel.value = { labelId, labelName }
      // Once the phone has ended the app, they may be chosen before the work has been read.
      if (selGoods.value === none) keep(goodsList)
      fill(work)
    },
  })
  if (videoId) void load()

  const { data: setting, load: readSetting } = useAnswer(() => videoSettings('bind_goods_num', 'member_bind_goods'))
  onShow(() => readSetting())

  return reactive({
    isOpen: computed(() => !videoId || Boolean(stored.value)),
    hasFailed,
    selectLabel,
    selGoods,
    delGoods,
    goodsLimit: computed(() => Number(setting.value?.bind_goods_num)),
    canChooseGoods: computed(() => setting.value?.member_bind_goods === '1'),
  })
}
export type Work = ReturnType<typeof useWork>
