import { emptyInvalid } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import type { useOrderException } from '@/composables/useOrderCheck'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { unCheckCartId } from '../actions'
import { getCartSceneParams } from './requests'
import type { useCheck } from './useCheck'
import type { OrderDesk } from './useOrder'
import type { useSaleArea } from './useSaleArea'

interface Helpers {
  exception: ReturnType<typeof useOrderException>['exception']
  testConfirmOrder: ReturnType<typeof useCheck>['testConfirmOrder']
  checkSaleAreaRetrict: ReturnType<typeof useSaleArea>['checkSaleAreaRetrict']
  /** Orders without a new check. */
  submit: () => unknown
}

/** The ways on that the buyer is offered when something stands against the order. */
export const useDecision = ({ order, confirmOrder }: OrderDesk, { exception, testConfirmOrder, checkSaleAreaRetrict, submit }: Helpers) => {
  const { run } = useBusy(L('加载中'))

  const buyLess = async () => {
    if (await testConfirmOrder({ checkOnly: true, autoAdjustLimitQuantity: true })) await confirmOrder(1)
  }
  const leaveOut = async () => {
    const cartIds = (exception.value.productList ?? []).map(({ cartId }) => cartId).join()
    if (await unCheckCartId(cartIds, getCartSceneParams(order)) && await checkSaleAreaRetrict()) await confirmOrder(1)
  }
  const dropInvalid = async () => {
    const { state, msg: text } = await emptyInvalid(getCartSceneParams(order))
    if (state !== 200) msg(text)
    return state === 200
  }

  const delNext = async (state: number) => {
    if (state === 6) await run(buyLess)
    else if (state === 15) await run(leaveOut)
    else if (await run(dropInvalid)) submit()
  }
  return { delNext }
}
