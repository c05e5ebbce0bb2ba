import { computed, ref, watch } from 'vue'
import type { Id } from '@/api/goods'
import { reasonList } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { reasonType, type Application } from '../application'

/** Reasons that the buyer can choose. They depend on the kind of refund, and on whether the goods have arrived. */
export const useReasons = (application: Application) => {
  /** Index of the marked reason; -1 for none. */
  const marked = ref(0)
  const { data, load, forget } = useAnswer(reasonList, {
    onData: (rows) => {
      const place = rows.findIndex(({ reasonId }) => reasonId === application.reason?.reasonId)
      if (place >= 0) marked.value = place
    },
  })
  const reasons = computed(() => data.value ?? [])
  watch(() => reasonType(application), (type) => {
    // Clears the old reasons at once, because they belong to another kind of refund.
    forget()
    void load(type)
  }, { immediate: true })

  const chooseReason = (reasonId: Id) => {
    marked.value = reasons.value.findIndex((reason) => reason.reasonId === reasonId)
    application.reason = reasons.value[marked.value]
  }
  const chooseGoodsState = (goodsState: 0 | 1) => {
    Object.assign(application, { goodsState, reason: undefined, returnAmount: String(application.refundDetail?.maxReturnMoney ?? '') })
    marked.value = -1
  }
  return { reasons, marked, chooseReason, chooseGoodsState }
}
