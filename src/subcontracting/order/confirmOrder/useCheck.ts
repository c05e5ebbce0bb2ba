import { AnswerState, checkOrder, OrderProblem, type OrderCheckException, type OrderCheckPass } from '@/api/business'
import { useIsLeft, useLeave } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { obstacleTo } from './obstacle'
import { checkBody, isRefusal } from './requests'
import type { OrderDesk } from './useOrder'

type CheckAnswer = Answer<OrderCheckPass & OrderCheckException>

/** Whether a check has found that nothing of the order can be bought. */
export const isNothingLeft = ({ state, data, msg: text }: CheckAnswer) => {
  if (state === AnswerState.Refused) return (text ?? '').includes('请选择要购买的商品')
  const rows = data?.adjustmentList ?? []
  return state === AnswerState.OrderException && data?.state === OrderProblem.LimitExceeded && Boolean(data.limitAdjusted)
    && rows.length > 0 && rows.every(({ effectiveNum }) => effectiveNum <= 0)
}

interface CheckOptions {
  /** True if the order won't be submitted after the check. Problems are then shown as a message instead of a dialog. */
  checkOnly?: boolean
  /** Lowers quantities that are above a purchase limit. */
  autoAdjustLimitQuantity?: boolean
}

/** The server's check just before the order is submitted: whether everything is still available as shown. */
export const useCheck = ({ order, whenCalculated }: OrderDesk, showException: (data: OrderCheckException, text?: string) => void) => {
  const leave = useLeave()
  const isLeft = useIsLeft()

  /** Returns the response's data when the check succeeds, or undefined after an error message. */
  const testConfirmOrder = async ({ checkOnly = false, autoAdjustLimitQuantity = false }: CheckOptions = {}): Promise<OrderCheckPass | undefined> => {
    // A `checkId` is valid for one order only.
    order.checkId = undefined
    const obstacle = obstacleTo(order)
    const body = obstacle ?? checkBody(order, autoAdjustLimitQuantity)
    if (isRefusal(body)) return void msg(L(body))
    // The final payment of a deposit order needs no check: its calculation includes one.
    if (order.route.orderSn) return {}

    const answer = await checkOrder(body) as CheckAnswer
    // Wait for the new price: the page is visible behind the dialog that may open now.
    await whenCalculated()
    if (isLeft()) return undefined
    const { state, data, msg: text } = answer
    if (state === 200) {
      order.checkId = data?.checkId
      if (autoAdjustLimitQuantity && data?.effectiveNumber) order.route.numbers = data.effectiveNumber
      return data ?? {}
    }
    if (isNothingLeft(answer)) {
      msg(data?.stateValue || text)
      void leave(1500)
    } else if (state !== AnswerState.OrderException) msg(text)
    else if (order.route.isCart && data?.limitAdjusted) {
      // The server reports the excess once more, although it has just lowered the quantities in the cart.
      msg(data.stateValue || text)
      return {}
    } else if (checkOnly) msg(data?.stateValue || text, 'error')
    else showException(data, text)
    return undefined
  }
  return { testConfirmOrder }
}
