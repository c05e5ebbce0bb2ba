import { checkOrder, type OrderCheckException, type OrderCheckPass } from '@/api/business'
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
  if (state === 255) return (text ?? '').includes('请选择要购买的商品')
  const rows = data?.adjustmentList ?? []
  return state === 267 && Number(data.state) === 6 && Boolean(data.limitAdjusted)
    && rows.length > 0 && rows.every(({ effectiveNum }) => effectiveNum !== undefined && Number(effectiveNum) <= 0)
}

interface CheckOptions {
  /** No order follows: exceptions are a message then. */
  checkOnly?: boolean
  /** Lowers what is above a purchase limit. */
  autoAdjustLimitQuantity?: boolean
}

/** The mall's check just before the order: whether all can still be had as it is shown. */
export const useCheck = ({ order, whenCalculated }: OrderDesk, showException: (data: OrderCheckException, text?: string) => void) => {
  const leave = useLeave()
  const isLeft = useIsLeft()

  /** Gives the answer when all is well; else the buyer has been told why not. */
  const testConfirmOrder = async ({ checkOnly = false, autoAdjustLimitQuantity = false }: CheckOptions = {}): Promise<OrderCheckPass | undefined> => {
    // Each check is good for one order.
    order.checkId = undefined
    const obstacle = obstacleTo(order)
    const body = obstacle ?? checkBody(order, autoAdjustLimitQuantity)
    if (isRefusal(body)) return void msg(L(body))
    // To calculate a balance is to check it.
    if (order.route.orderSn) return {}

    const answer = await checkOrder(body) as CheckAnswer
    // Whatever there is to decide, the page behind it shows the newest sum.
    await whenCalculated()
    if (isLeft()) return undefined
    const { state, data, msg: text } = answer
    if (state === 200) {
      order.checkId = data?.checkId
      if (autoAdjustLimitQuantity && data?.effectiveNumber) order.route.numbers = Number(data.effectiveNumber)
      return data ?? {}
    }
    if (isNothingLeft(answer)) {
      msg(data?.stateValue || text)
      void leave(1500)
    } else if (state !== 267) msg(text)
    else if (checkOnly) msg(data?.stateValue || text, 'error')
    else showException(data, text)
    return undefined
  }
  return { testConfirmOrder }
}
