import { computed, reactive, ref } from 'vue'
import type { Label } from '@/api/live'
import { ownWork, type OwnWork } from '@/api/publish'
import { videoSettings } from '@/api/video'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useLinkedGoods } from './useLinkedGoods'

/**
 * Two fields that short videos and articles share: label and goods. `fill` is called with the stored work that has the id `videoId`.
 * The form appears only once that work has loaded: saving an empty form would overwrite it.
 */
export const useWork = (videoId: string | undefined, fill: (work: OwnWork) => void) => {
  const selectLabel = ref<Label>()
  const { selGoods, keep, delGoods } = useLinkedGoods()
  const none = selGoods.value

  const { data: stored, hasFailed, load } = useAnswer(() => ownWork(videoId!), {
    onData: (work) => {
      const { labelId, labelName, goodsList = [] } = work
      selectLabel.value = { labelId, labelName }
      // After a restart of the app, goods may be chosen before the work is loaded: keep that choice.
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
    goodsLimit: computed(() => Math.max(0, Number(setting.value?.bind_goods_num))),
    canChooseGoods: computed(() => setting.value?.member_bind_goods === '1'),
  })
}
export type Work = ReturnType<typeof useWork>
