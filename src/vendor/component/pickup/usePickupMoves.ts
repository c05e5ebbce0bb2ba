import { OrderState } from '@/api/business'
import { pickupDeliver, pickupOrder, type PickupGoods } from '@/api/pickup'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { foundIn, useOnce, type Deed } from '@/composables/useOnce'
import { useIsLeft } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { askAbout } from '@/utils/nameWithSpecs'
import { askSeller } from '../askSeller'
import { tellRefusal } from './tellRefusal'

/** Actions of a pickup point's staff on an order. `onClosedPoint` runs when the server reports that the point was closed. */
export const usePickupMoves = (onClosedPoint: () => void) => {
  const { run } = useOnce('')
  const isLeft = useIsLeft()

  /**
   * Asks for confirmation, runs the action, and shows the server's message. The question names the refunds of the goods: a buyer who has
   * asked for the money back could otherwise get the goods, too.
   */
  const move = async (question: string, goods: PickupGoods[], deed: Deed, shownFor?: number) => {
    const afterSales = goods.map(({ afsStateValue }) => afsStateValue).filter(Boolean).join()
    if (!await askSeller({ title: afterSales && `${L('售后')}：${afterSales}`, content: question })) return
    const done = await run({ refused: tellRefusal(onClosedPoint), change: 'sellerOrderChanged', ...deed })
    if (done) msg(done.msg, undefined, shownFor)
  }

  const { data: latest, load } = useAnswer(pickupOrder, { isExtra: true })
  // The overlay keeps the staff from opening another order, which the question would then seem to mean.
  const { run: runLoading } = useBusy('')
  /** The question contains the buyer's remark, which the order list doesn't show, and the latest refunds. `goods`: used if the order can't be loaded. */
  const deliver = (orderSn: string, goods: PickupGoods[]) => runLoading(async () => {
    const order = await load({ orderSn }) ? latest.value : undefined
    if (isLeft()) return
    const remark = order?.orderRemark
    void move(askAbout(goods, (remark ? `${L('订单备注')}：${remark}\n` : '') + L('备货后买家可提货，确认备货完成？')), order?.orderProductList ?? goods, {
      row: orderSn,
      send: () => pickupDeliver(orderSn),
      find: () => foundIn(pickupOrder({ orderSn }), ({ orderState }) => orderState === OrderState.Shipped || orderState === OrderState.Completed, L('备货成功')),
    }, 700)
  })
  return { move, deliver }
}
