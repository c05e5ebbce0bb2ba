import { computed, type Ref } from 'vue'
import { useOrderException } from '@/composables/useOrderCheck'
import { submitStateVar } from './order'
import { useAddress } from './useAddress'
import { useCheck } from './useCheck'
import { useClosedStore } from './useClosedStore'
import { useDecision } from './useDecision'
import { useFreeGoods } from './useFreeGoods'
import { useOrder } from './useOrder'
import { useSaleArea } from './useSaleArea'
import { useSameCity } from './useSameCity'
import { useSubmit } from './useSubmit'

type Popup<View extends unknown[] = []> = Readonly<Ref<{ open: (...view: View) => void } | null>>

/** The whole checkout, from opening the page to opening the cashier. */
export const useCheckout = (query: Record<string, string | undefined>, exceptionPop: Popup<[view?: 0 | 1]>, closedNotice: Popup) => {
  const { exception, found: foundAll, showException } = useOrderException(exceptionPop, [1, 2, 3, 4, 6, 7, 15], 'error')
  const desk = useOrder(query, showException)
  const { order } = desk
  // A single product can't be removed from its order: state 3 only offers to go back.
  const found = computed(() => !order.route.isCart && [2, 4].includes(foundAll.value.exState) ? { ...foundAll.value, exState: 3 } : foundAll.value)
  const address = useAddress(desk)
  const sameCity = useSameCity(desk, address)
  const saleArea = useSaleArea(desk, showException)
  const closedStore = useClosedStore(desk, () => closedNotice.value?.open())
  const { testConfirmOrder } = useCheck(desk, showException)
  const freeGoods = useFreeGoods(desk, testConfirmOrder)
  const { submitOrder, goNext } = useSubmit(desk, { closedStore, testConfirmOrder, isServed: saleArea.isServed, address })
  const { delNext } = useDecision(desk, { exception, testConfirmOrder, submit: goNext })

  void address.getAddressList()
  const hasFailed = computed(() => [desk, address, sameCity].some((part) => part.hasFailed.value))

  const submitState = computed(() =>
    !saleArea.restrictFlag.value && Boolean(order.allData) && submitStateVar(order).submitState)

  return { desk, found, hasFailed, address, sameCity, saleArea, closedStore, freeGoods, submitState, submitOrder, goNext, delNext }
}
