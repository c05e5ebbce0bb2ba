import { computed, ref, type Ref } from 'vue'
import { getSettings } from '@/api/system'
import { useOrderException } from '@/composables/useOrderCheck'
import { onUnload, storage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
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

/** An order from the first look at it to its cashier. */
export const useCheckout = (query: Record<string, string | undefined>, exceptionPop: Popup<[view?: 0 | 1]>, closedNotice: Popup) => {
  const desk = useOrder(query)
  const { order, confirmOrder } = desk
  const { exception, found: foundAll, showException } = useOrderException(exceptionPop, [1, 2, 3, 4, 6, 7, 15], 'error')
  // Of one product nothing can be taken out: state 3 offers only the way back.
  const found = computed(() => !order.route.isCart && [2, 4].includes(foundAll.value.exState) ? { ...foundAll.value, exState: 3 } : foundAll.value)
  const address = useAddress(desk)
  const sameCity = useSameCity(desk, address.getAddressList)
  const saleArea = useSaleArea(desk, showException)
  const closedStore = useClosedStore(desk, () => closedNotice.value?.open())
  const { isOver, testConfirmOrder } = useCheck(desk, showException)
  const freeGoods = useFreeGoods(desk, testConfirmOrder)
  const { submitOrder, goNext } = useSubmit(desk, { closedStore, testConfirmOrder, isServed: saleArea.isServed, operateAddress: address.operateAddress })
  const { delNext } = useDecision(desk, { exception, testConfirmOrder, checkSaleAreaRetrict: saleArea.checkSaleAreaRetrict, submit: goNext })

  const hasFailed = ref(false)
  const getSetting = async () => {
    const answer = await getSettings('o2o_is_enable').catch(() => undefined)
    if (answer?.state !== 200) msg(answer ? L('获取配置错误') : L('网络异常，请稍后重试'), 'error')
    return answer?.state === 200
  }
  const load = async () => {
    hasFailed.value = false
    const parts = await Promise.all([getSetting(), sameCity.readStore(), address.readAddresses()])
    if (parts.every(Boolean)) address.chooseAddress()
    hasFailed.value = !parts.every(Boolean) || !await confirmOrder(1)
  }
  void load()

  const submitState = computed(() =>
    !isOver.value && !saleArea.restrictFlag.value && Boolean(order.allData) && submitStateVar(order).submitState)

  onUnload(() => {
    for (const draft of ['goodsRemark', 'invoice_info', 'is_need_invoice']) storage.remove(draft)
  })

  return { desk, found, address, sameCity, saleArea, closedStore, freeGoods, hasFailed, load, submitState, submitOrder, goNext, delNext }
}
