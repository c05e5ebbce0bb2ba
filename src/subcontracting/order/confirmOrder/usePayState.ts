import { AnswerState, DealState, readPayInfo } from '@/api/business'
import { hideLoading, modal, replacePage, useIsLeft, useMove } from '@/shell'
import { L } from '@/utils/base'
import { msg, pause } from '@/utils/common'
import { kvrStatEvent } from '@/utils/stat'
import type { Order } from './order'

const pollPause = 200

/** Waits until a submitted order can be paid, and opens the payment page. */
export const usePayState = (order: Order, operateAddress: () => void) => {
  const move = useMove()
  const isLeft = useIsLeft()

  /** Replaces the order confirmation by another order page. */
  const moveOn = (name: string, query: Record<string, unknown>) => move(() => replacePage(`/subcontracting/order/${name}`, query))

  const fail = async (text: string) => {
    hideLoading()
    await pause(500)
    msg(text, 'error')
  }

  const offerAddresses = async (text: string) => {
    hideLoading()
    const isConfirmed = await modal({ title: L('提示'), content: text || L('该地区暂不支持配送'), confirmText: L('选择地址'), cancelText: L('关闭') })
    if (isConfirmed) operateAddress()
  }

  const getPayInfo = (paySn: string) => readPayInfo({ paySn, payFrom: 1 })

  /** Returns "failed" when the server couldn't create the order after all. */
  const queryPayState = async (paySn: string): Promise<'failed' | void> => {
    const answer = await getPayInfo(paySn)
    if (isLeft()) return
    if (answer.state === AnswerState.NothingToPay) return moveOn('tradeSuccess', { orderSn: paySn, sourceType: 'tradeSuccess', shopType: order.goodsData[0]?.shopType })
    if (answer.state === AnswerState.RegionNotServed) {
      await offerAddresses(answer.msg)
      return 'failed'
    }
    if (answer.state !== 200 || !answer.data) return fail(answer.msg)

    const { dealState, failReason } = answer.data
    if (dealState === DealState.Failed) {
      await fail(failReason || L('提交订单失败，请稍后重试'))
      return 'failed'
    }
    if (dealState === DealState.Done) {
      if (!order.route.orderSn) void kvrStatEvent({ behaviorType: 'buy', paySn })
      return moveOn('pay', { paySn, payMethodType: 'create', liveId: order.route.liveId, balanceOf: order.route.orderSn, shopType: order.goodsData[0]?.shopType })
    }
    await pause(pollPause)
    return isLeft() ? undefined : queryPayState(paySn)
  }

  /** Whether the server couldn't create the submitted order, for example because the mall doesn't deliver to the address (`RegionNotServed`). */
  const hasFailed = async (paySn: string) => {
    const { state, data } = await getPayInfo(paySn)
    return state === AnswerState.RegionNotServed || state === 200 && data?.dealState === DealState.Failed
  }

  return { queryPayState, hasFailed }
}
