import { computed, ref } from 'vue'
import { OrderState } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import type { LogisticsTrace } from '@/api/delivery'
import type { Id } from '@/api/goods'
import { hideLoading, showLoading } from '@/shell'
import type { Answer } from '@/utils/answer'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { goOnWith, useAnswer } from './useAnswer'

interface Query { orderSn?: string, deliverId?: string, type?: string, afsSn?: string }

interface Parcel<Goods> { deliverId: Id, productInfoList?: Goods[] }
interface Order<Goods> { orderState?: number, orderDeliverList?: Parcel<Goods>[], orderDeliver?: { deliverId?: Id } }

/** Functions that request an order and its tracking. Buyers and stores use different URLs. */
interface Doors<Goods, Detail> {
  order: (orderSn: string) => Promise<Answer<Detail>>
  unsent: (orderSn: string) => Promise<Answer<Goods[]>>
  trace: (deliverId: Id) => Promise<Answer<LogisticsTrace>>
  returnTrace: (afsSn: string) => Promise<Answer<LogisticsTrace>>
}

/**
 * Tracking steps of a parcel, the latest first. The server describes a step by `remark` and `acceptStation`, and one of them may be missing.
 * If both exist, `remark` shows after the user has chosen a parcel (`isChosen`), and `acceptStation` before.
 */
const traceSteps = ({ routeList }: LogisticsTrace, isChosen: boolean) =>
  (routeList ?? []).map(({ acceptTime, acceptStation = '', remark = '' }) => ({
    title: acceptTime,
    text: isChosen ? remark || acceptStation : acceptStation || remark,
  }))

/** Parcels of an order, or the single parcel of an after-sales case, with the tracking of the selected parcel. Without a query, nothing is loaded. */
export const useLogistics = <Goods, Detail extends Order<Goods> = Order<Goods>>(query: Query | undefined, doors: Doors<Goods, Detail>) => {
  const { orderSn, deliverId, type, afsSn } = query ?? {}

  const { data: order, load: readOrder, hasFailed: isOrderMissing } = useAnswer(doors.order, {
    onData: () => {
      if (!first.value) return
      if (deliverId) index.value = packages.value.findIndex((row) => String(row.deliverId) === deliverId)
      void readRest(orderSn!)
      void readTrace(first.value)
    },
  })
  const packages = computed(() => order.value?.orderDeliverList ?? [])
  /** Id of the parcel that is selected when the page opens. */
  const first = computed(() => deliverId || order.value?.orderDeliver?.deliverId || packages.value[0]?.deliverId)
  const { data: rest, load: readRest } = useAnswer(doors.unsent)
  const unsent = computed(() => rest.value ?? [])
  // If the carrier has no data yet, the server returns an error. The page then shows the error message and an empty tracking.
  const { data: trace, load: readTrace, hasFailed: isTraceMissing, forget } = useAnswer((id: Id) => orderSn ? doors.trace(id) : doors.returnTrace(String(id)), { onRefused: goOnWith({}) })

  /** A single parcel needs no tabs once the whole order has been sent. */
  const hasTabs = computed(() => packages.value.length > 1 || packages.value.length === 1 && !isAmong(order.value!.orderState, OrderState.Shipped, OrderState.Completed))
  /** Index of the selected tab. Each parcel has a tab. One more tab at the end shows the goods that haven't been sent yet. */
  const index = ref(0)
  const isRest = computed(() => hasTabs.value && unsent.value.length > 0 && index.value === packages.value.length)

  const isChosen = ref(false)
  const choose = (next: number) => {
    if (next === index.value) return
    index.value = next
    isChosen.value = true
    // Removes the tracking of the previously selected parcel.
    forget()
    const parcel = packages.value[next]
    if (parcel) void readTrace(parcel.deliverId)
  }

  if (orderSn) {
    showLoading(L('加载中'))
    void readOrder(orderSn).finally(hideLoading)
  } else if (type === 'afs' && afsSn) void readTrace(afsSn)
  else if (query) msg(L('查询信息有误'))

  return {
    order, packages, hasTabs, unsent, isRest, index, choose,
    trace: computed(() => trace.value ?? {}),
    steps: computed(() => traceSteps(trace.value ?? {}, isChosen.value)),
    isLoaded: computed(() => Boolean(trace.value ?? (order.value && !first.value))),
    hasFailed: computed(() => isOrderMissing.value || isTraceMissing.value),
  }
}
