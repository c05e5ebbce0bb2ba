import { reactive, ref, shallowRef } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import type { Id } from '@/api/goods'
import type { PromotionGoods } from '@/api/promotion'
import type { Answer } from '@/utils/request'
import { useAnswer } from './useAnswer'
import { usePagedList } from './usePagedList'

interface Query { labelId: Id, current: number, pageSize: number }
interface PromotionLabel { id: Id, name: string }

/** Goods of one kind of promotion, filtered by label. `promotion` is a prop for the component `PromotionPage`, which contains the goods. */
export const usePromotionGoods = <Goods, Label>(
  ask: (query: Query) => Promise<Answer<PromotionGoods<Goods, Label>>>,
  labelOf: (label: Label) => PromotionLabel,
  /** Loads the labels, if the responses with the goods may lack them. */
  askLabels?: () => Promise<Answer<{ labelList?: Label[] }>>,
) => {
  const chosen = ref<Id>(0)
  const labels = shallowRef<PromotionLabel[]>([])
  const openState = ref(true)

  const takeLabels = ({ labelList }: { labelList?: Label[] }) => {
    if (labelList) labels.value = labelList.map(labelOf)
  }
  if (askLabels) useAnswer(askLabels, { immediate: true, onData: takeLabels, onRefused: () => ({}) })

  const { rows: goodsList, state, isEmpty, loadMore, restart } = usePagedList((page) => ask({ ...page, labelId: chosen.value }), {
    rowsOf: (data: PromotionGoods<Goods, Label>) => data.goodsList,
    onData: (data) => {
      openState.value = true
      if (!askLabels) takeLabels(data)
    },
    // Shows no message for an error. If the promotion is switched off, the page says so.
    onRefused: ({ state: code }) => void (openState.value = code !== AnswerState.SwitchedOff),
  })

  const choose = (id: Id) => {
    if (String(id) === String(chosen.value)) return
    chosen.value = id
    void restart(true)
  }
  return { goodsList, promotion: reactive({ labels, chosen, openState, state, isEmpty, loadMore, choose }) }
}
export type Promotion = ReturnType<typeof usePromotionGoods>['promotion']
