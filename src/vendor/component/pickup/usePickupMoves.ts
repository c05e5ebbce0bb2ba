import { pickupDeliver, pickupOrder } from '@/api/pickup'
import { foundIn, useOnce, type Deed } from '@/composables/useOnce'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { askSeller } from '../askSeller'
import { tellRefusal } from './tellRefusal'

/** What the staff of a pickup point does with an order. The mall may answer that the point has been closed. */
export const usePickupMoves = (onClosedPoint: () => void) => {
  const { run } = useOnce('')

  /** Asks, does it, and tells what the mall says to it. */
  const move = async (question: string, deed: Deed, shownFor?: number) => {
    if (!await askSeller({ content: L(question) })) return
    const done = await run({ refused: tellRefusal(onClosedPoint), change: 'sellerOrderChanged', ...deed })
    if (done) msg(done.msg, undefined, shownFor)
  }

  const deliver = (orderSn: string) => move('备货后买家可提货，确认备货完成？', {
    row: orderSn,
    send: () => pickupDeliver(orderSn),
    find: () => foundIn(pickupOrder({ orderSn }), ({ orderState }) => [30, 40].includes(orderState), L('备货成功')),
  }, 700)
  return { move, deliver }
}
