import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { orderDetail, type OrderDetail } from '@/api/business'
import { afterSaleTrace, orderTrace, unsentProducts, type LogisticsTrace, type PackedGoods } from '@/api/delivery'
import { hideLoading, showLoading } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { traceSteps, type TraceStep } from './traceSteps'

interface Query { orderSn?: string, deliverId?: string, type?: string, afsSn?: string }

/** The parcels of an order, or the one parcel of an after-sale, and where the chosen one is. */
export const useLogistics = ({ orderSn, deliverId, type, afsSn }: Query) => {
  const order = shallowRef<OrderDetail>()
  const packages = computed(() => order.value?.orderDeliverList ?? [])
  const unsent = shallowRef<PackedGoods[]>([])
  /** The chosen parcel's place; the one after the last stands for what is still to be sent. */
  const index = ref(0)
  const trace = shallowRef<LogisticsTrace>({})
  const steps = shallowRef<TraceStep[]>([])
  const isLoaded = ref(false)

  let question = 0
  onScopeDispose(() => void question++)

  const readTrace = async (ask: () => ReturnType<typeof orderTrace>, isChosen = false) => {
    const mine = ++question
    const answer = await ask().catch(() => undefined)
    if (mine !== question) return
    isLoaded.value = true
    if (answer?.state !== 200) return msg(answer?.msg)
    trace.value = answer.data ?? {}
    steps.value = traceSteps(trace.value, isChosen)
  }

  const readUnsent = async (sn: string) => {
    const answer = await unsentProducts(sn).catch(() => undefined)
    if (answer?.state === 200) unsent.value = answer.data ?? []
  }

  const readOrder = async (sn: string) => {
    showLoading(L('加载中'))
    const answer = await orderDetail({ orderSn: sn }).catch(() => undefined)
    hideLoading()
    order.value = answer?.state === 200 ? answer.data : undefined
    if (order.value && deliverId) index.value = packages.value.findIndex((row) => String(row.deliverId) === deliverId)
    const shown = deliverId || order.value?.orderDeliver?.deliverId || packages.value[0]?.deliverId
    if (!order.value || !shown) return void (isLoaded.value = true)
    void readUnsent(sn)
    void readTrace(() => orderTrace(shown))
  }

  const choose = (next: number) => {
    if (next === index.value) return
    index.value = next
    const parcel = packages.value[next]
    if (parcel) void readTrace(() => orderTrace(parcel.deliverId), true)
  }

  if (orderSn) void readOrder(orderSn)
  else if (type === 'afs' && afsSn) void readTrace(() => afterSaleTrace(afsSn))
  else msg(L('查询信息有误'))

  return { order, packages, unsent, index, trace, steps, isLoaded, choose }
}
