import { computed, type Ref } from 'vue'
import { isAmong, OrderProblem } from '@/api/business'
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

type Popup = Readonly<Ref<{ open: () => void } | null>>

/** The whole checkout, from the order confirmation to the opening of the payment page. */
export const useCheckout = (query: Record<string, string | undefined>, exceptionPop: Popup, closedNotice: Popup) => {
  const { exception, found: foundAll, showException } = useOrderException(exceptionPop, Object.values(OrderProblem), 'error')
  const desk = useOrder(query, showException)
  const { order } = desk
  // A single product can't be removed from its order: the buyer can only go back.
  const found = computed(() => !order.route.isCart && isAmong(foundAll.value.exState, OrderProblem.InvalidGoods, OrderProblem.InvalidProducts)
    ? { ...foundAll.value, exState: OrderProblem.BlockedGoods }
    : foundAll.value)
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
