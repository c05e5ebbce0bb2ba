import { submitOrder as send, type OrderCheckPass } from '@/api/business'
import { hideLoading, modal, showLoading } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { isRefusal, submitBody } from './requests'
import type { ClosedStore } from './useClosedStore'
import type { OrderDesk } from './useOrder'
import { usePayState } from './usePayState'

interface Helpers {
  closedStore: ClosedStore
  testConfirmOrder: () => Promise<OrderCheckPass | undefined>
  operateAddress: () => void
}

/**
 * From the button to the cashier, with one order at most: who submits twice has ordered twice. An order that the mall
 * has accepted is only followed until the buyer changes it, and one whose answer was lost is never sent again.
 */
export const useSubmit = ({ order }: OrderDesk, { closedStore, testConfirmOrder, operateAddress }: Helpers) => {
  const { isLeft, moveOn, queryPayState, hasFailed } = usePayState(order, operateAddress)
  let submitted: { paySn: string, content: string } | undefined
  let isLost = false

  const contentOf = () => JSON.stringify(submitBody({ ...order, checkId: undefined }))

  /** The overlay makes room for a question. */
  const ask = async (question: () => Promise<boolean>) => {
    hideLoading()
    const goesOn = await question()
    if (goesOn) showLoading(L('正在提交订单'), true)
    return goesOn
  }

  const leadToOrders = async () => {
    const isConfirmed = await ask(() => modal({
      title: L('提示'), content: L('网络异常，订单可能已提交。请先到订单列表查看，以免重复下单。'), confirmText: L('查看订单'), cancelText: L('关闭'),
    }))
    if (isConfirmed) moveOn('list', { state: 0 })
  }

  const passClosedStore = async () => !closedStore.shouldShowO2oClosedNotice() || ask(closedStore.ask)

  const check = async () => {
    const pass = await testConfirmOrder()
    closedStore.syncO2oClosedInfo(pass)
    return Boolean(pass) && !isLeft() && passClosedStore()
  }

  const follow = async ({ paySn }: { paySn: string }) => {
    if (await queryPayState(paySn) === 'failed') submitted = undefined
  }

  const submit = async (isRetry = false): Promise<void> => {
    const body = submitBody(order)
    if (isRefusal(body)) return msg(L(body))
    const content = contentOf()
    // Each check is good for one order: it lets the mall know a call that the phone has sent again by itself.
    order.checkId = undefined
    const answer = await send(body).catch(() => undefined)
    if (isLeft()) return
    if (answer?.state === 200 && answer.data?.paySn) {
      submitted = { paySn: answer.data.paySn, content }
      closedStore.syncO2oClosedInfo(answer.data)
      if (await passClosedStore()) await follow(submitted)
      return
    }
    // Without the mall's own word nobody knows whether the order was made.
    isLost = !answer?.state || answer.state === 200 || Boolean(answer.isLost)
    if (isLost) return leadToOrders()

    const isStale = order.o2o_methodType > 0 && Boolean(body.checkId) && answer!.msg?.includes('无权访问')
    if (!isStale || isRetry) return msg(answer!.msg)
    if (await check()) await submit(true)
  }

  /** When an earlier order stands, the buyer says whether he wants one more. */
  const mayOrderAnew = async () => !submitted || await hasFailed(submitted.paySn) || ask(() => modal({
    title: L('提示'), content: L('修改前的订单已提交。重新下单会再生成一笔订单，确定重新下单吗？'), confirmText: L('重新下单'),
  }))

  /** Orders; `isChecked` when the buyer has just decided on what a check has found. */
  const placeOrder = async (isChecked = false) => {
    if (isLeft()) return
    if (isLost) return leadToOrders()
    if (!await passClosedStore()) return
    if (submitted?.content === contentOf()) return follow(submitted)
    if (!await mayOrderAnew()) return
    submitted = undefined
    if (isChecked || await check()) await submit()
  }
  return { placeOrder }
}
