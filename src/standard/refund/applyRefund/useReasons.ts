import { computed, watch } from 'vue'
import type { Id } from '@/api/goods'
import { reasonList } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { reasonType, type Application } from '../application'

/** Reasons that the buyer can choose. They depend on the kind of refund, and on whether the goods have arrived. */
export const useReasons = (application: Application) => {
  const { data, load, forget } = useAnswer(reasonList)
  const reasons = computed(() => data.value ?? [])
  /** The chosen reason. Without a choice, the first one, which counts if the buyer confirms. */
  const marked = computed(() => application.reason ?? reasons.value[0])
  watch(() => reasonType(application), (type) => {
    // Clears the old reasons at once, because they belong to another kind of refund.
    application.reason = undefined
    forget()
    void load(type)
  }, { immediate: true })

  const chooseReason = (id: Id) => void (application.reason = reasons.value.find(({ reasonId }) => reasonId === id))
  const chooseGoodsState = (goodsState: 0 | 1) =>
    void Object.assign(application, { goodsState, reason: undefined, returnAmount: String(application.refundDetail?.maxReturnMoney ?? '') })
  return { reasons, marked, chooseReason, chooseGoodsState }
}
