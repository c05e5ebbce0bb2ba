import { Calculation, checkedCarts, emptyInvalid, OrderProblem } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import type { useOrderException } from '@/composables/useOrderCheck'
import { useMove } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { getCartSceneParams } from './requests'
import type { useCheck } from './useCheck'
import type { OrderDesk } from './useOrder'

interface Helpers {
  exception: ReturnType<typeof useOrderException>['exception']
  testConfirmOrder: ReturnType<typeof useCheck>['testConfirmOrder']
  /** Submits the order without a new check. */
  submit: () => unknown
}

/** Ways to continue when a check has found a problem: buy fewer pieces, or remove goods from the order. */
export const useDecision = ({ order, confirmOrder }: OrderDesk, { exception, testConfirmOrder, submit }: Helpers) => {
  const { run } = useBusy(L('加载中'))
  const move = useMove()

  const buyLess = async () => {
    if (await testConfirmOrder({ checkOnly: true, autoAdjustLimitQuantity: true })) await confirmOrder(Calculation.Fresh)
  }
  const takeOut = async (calculation: Calculation, call: Promise<Answer>) => {
    const { state, msg: text } = await call
    if (state !== 200) msg(text, 'error')
    return state === 200 && confirmOrder(calculation)
  }
  const leaveOut = () => {
    const cartIds = (exception.value.productList ?? []).map(({ cartId }) => cartId).join()
    return takeOut(Calculation.Fresh, checkedCarts({ cartIds, checked: 0, ...getCartSceneParams(order) }))
  }
  const dropInvalid = () => takeOut(Calculation.Update, emptyInvalid(getCartSceneParams(order)))

  const delNext = async (problem: OrderProblem) => {
    if (problem === OrderProblem.LimitExceeded) await run(buyLess)
    else if (problem === OrderProblem.NotDelivered) await run(leaveOut)
    else {
      const shown = Number(order.allData?.totalAmount)
      if (!await run(dropInvalid)) return
      // Without the removed goods, the rest may miss the amount for a discount, and cost more than the whole order did.
      if (Number(order.allData?.totalAmount) > shown) msg(L('订单金额已更新，请确认后再提交'))
      else move(submit)
    }
  }
  return { delNext }
}
