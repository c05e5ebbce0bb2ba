import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import type { LogisticsTrace } from '@/api/delivery'
import type { Id } from '@/api/goods'
import { hideLoading, showLoading } from '@/shell'
import type { Answer } from '@/utils/answer'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { traceSteps, type TraceStep } from './traceSteps'

interface Query { orderSn?: string, deliverId?: string, type?: string, afsSn?: string }

interface Parcel<Goods> { deliverId: Id, productInfoList?: Goods[] }

/** Buyers and stores ask for the same, each at doors of their own. */
interface Doors<Goods> {
  order: (orderSn: string) => Promise<Answer<{ orderState?: number, orderDeliverList?: Parcel<Goods>[], orderDeliver?: { deliverId?: Id } } | undefined>>
  unsent: (orderSn: string) => Promise<Answer<Goods[]>>
  trace: (deliverId: Id) => Promise<Answer<LogisticsTrace | undefined>>
  returnTrace: (afsSn: string) => Promise<Answer<LogisticsTrace | undefined>>
}

/** The parcels of an order, or the one parcel of an after-sale, and where the chosen one is. Without a query nothing is asked. */
export const useLogistics = <Goods>(query: Query | undefined, doors: Doors<Goods>) => {
  const { orderSn, deliverId, type, afsSn } = query ?? {}
  const order = shallowRef<Awaited<ReturnType<typeof doors.order>>['data']>()
  const packages = computed(() => order.value?.orderDeliverList ?? [])
  /** One parcel of an order that is all on its way needs no choice. */
  const hasTabs = computed(() => packages.value.length > 1 || packages.value.length === 1 && ![30, 40].includes(order.value!.orderState!))
  const unsent = shallowRef<Goods[]>([])
  /** The chosen parcel's place; the one after the last stands for what is still to be sent. */
  const index = ref(0)
  const isRest = computed(() => hasTabs.value && unsent.value.length > 0 && index.value === packages.value.length)
  const trace = shallowRef<LogisticsTrace>({})
  const steps = shallowRef<TraceStep[]>([])
  const isLoaded = ref(false)
  const hasFailed = ref(false)
  /** Asks once more for what was asked for last. */
  let retry = () => {}

  let question = 0
  onScopeDispose(() => void question++)

  const readTrace = async (ask: () => ReturnType<typeof doors.trace>, isChosen = false) => {
    retry = () => void readTrace(ask, isChosen)
    const mine = ++question
    hasFailed.value = false
    const answer = await ask().catch(() => undefined)
    if (mine !== question) return
    if (!answer) return void (hasFailed.value = true)
    if (answer.state !== 200) return msg(answer.msg)
    isLoaded.value = true
    trace.value = answer.data ?? {}
    steps.value = traceSteps(trace.value, isChosen)
  }

  const readUnsent = async (sn: string) => {
    const answer = await doors.unsent(sn).catch(() => undefined)
    if (answer?.state === 200) unsent.value = answer.data ?? []
  }

  const readOrder = async (sn: string) => {
    retry = () => void readOrder(sn)
    hasFailed.value = false
    showLoading(L('加载中'))
    const answer = await doors.order(sn).catch(() => undefined)
    hideLoading()
    if (answer?.state !== 200) return void (hasFailed.value = true)
    order.value = answer.data
    if (order.value && deliverId) index.value = packages.value.findIndex((row) => String(row.deliverId) === deliverId)
    const shown = deliverId || order.value?.orderDeliver?.deliverId || packages.value[0]?.deliverId
    if (!order.value || !shown) return void (isLoaded.value = true)
    void readUnsent(sn)
    void readTrace(() => doors.trace(shown))
  }

  const choose = (next: number) => {
    if (next === index.value) return
    index.value = next
    const parcel = packages.value[next]
    // Where another one is says nothing of it.
    isLoaded.value = false
    trace.value = {}
    steps.value = []
    if (parcel) void readTrace(() => doors.trace(parcel.deliverId), true)
  }

  if (orderSn) void readOrder(orderSn)
  else if (type === 'afs' && afsSn) void readTrace(() => doors.returnTrace(afsSn))
  else if (query) msg(L('查询信息有误'))

  return { packages, hasTabs, unsent, isRest, index, trace, steps, isLoaded, hasFailed, retry: () => retry(), choose }
}
