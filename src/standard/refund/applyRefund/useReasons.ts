import { ref, watch } from 'vue'
import { reasonList } from '@/api/system'
import { msg } from '@/utils/common'
import { reasonType, type Application, type Reason } from './application'

/** The reasons to choose from; they follow the kind of application and what has become of the goods. */
export const useReasons = (application: Application) => {
  const reasons = ref<Reason[]>([])
  /** The row that is marked; -1 for none. */
  const marked = ref(0)

  let question = 0
  const load = async () => {
    const mine = ++question
    const answer = await reasonList(reasonType(application)).catch(() => undefined)
    if (mine !== question) return
    if (answer?.state !== 200) return msg(answer?.msg)
    reasons.value = answer.data ?? []
    const place = reasons.value.findIndex(({ reasonId }) => reasonId === application.reason?.reasonId)
    if (place >= 0) marked.value = place
  }
  watch(() => reasonType(application), load, { immediate: true })

  const chooseReason = (reasonId: Reason['reasonId']) => {
    marked.value = reasons.value.findIndex((reason) => reason.reasonId === reasonId)
    application.reason = reasons.value[marked.value]
  }
  const chooseGoodsState = (goodsState: 0 | 1) => {
    Object.assign(application, { goodsState, reason: undefined, returnAmount: String(application.refundDetail?.maxReturnMoney ?? '') })
    marked.value = -1
  }
  /** Once more after a call that was lost. */
  const retry = () => void (reasons.value.length || load())
  return { reasons, marked, chooseReason, chooseGoodsState, retry }
}
