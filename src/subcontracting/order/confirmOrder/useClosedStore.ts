import { computed, ref, watch } from 'vue'
import type { ClosedInfo } from '@/api/business'
import { closedInfoOf, isClosed, takesOrders } from './closedStore'
import type { OrderDesk } from './useOrder'

/** When a same-city store is closed, asks whether the buyer wants to order all the same. */
export const useClosedStore = ({ order }: OrderDesk, open: () => void) => {
  const told = ref<ClosedInfo>({})
  /** Data from the store's record, overwritten by newer data from responses. */
  const o2oClosedInfo = computed<ClosedInfo>(() => ({ ...closedInfoOf(order.storeInfo), ...told.value }))
  const canContinue = computed(() => takesOrders(o2oClosedInfo.value))
  let isAccepted = false
  let answer: ((goesOn: boolean) => void) | undefined

  const syncO2oClosedInfo = (data: object | undefined) => {
    told.value = { ...told.value, ...closedInfoOf(data) }
  }
  watch(() => order.allData, syncO2oClosedInfo)

  const shouldShowO2oClosedNotice = () =>
    order.o2o_methodType > 0 && isClosed(o2oClosedInfo.value, order.storeInfo) && !(canContinue.value && isAccepted)

  /** Shows the notice; resolves to whether the buyer continues. */
  const ask = () => new Promise<boolean>((resolve) => {
    answer = resolve
    open()
  })
  const continueO2oClosedOrder = () => {
    isAccepted = true
    answer?.(true)
  }
  const cancelO2oClosedOrder = () => answer?.(false)

  return { o2oClosedInfo, canContinue, syncO2oClosedInfo, shouldShowO2oClosedNotice, ask, continueO2oClosedOrder, cancelO2oClosedOrder }
}

export type ClosedStore = ReturnType<typeof useClosedStore>
