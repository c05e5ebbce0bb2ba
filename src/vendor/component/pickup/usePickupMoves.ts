import { isPointClosed, pickupDeliver } from '@/api/pickup'
import { useBusy } from '@/composables/useBusy'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { askSeller } from '../askSeller'

/** What the staff of a pickup point does with an order. The mall may answer that the point has been closed. */
export const usePickupMoves = (onClosedPoint: () => void) => {
  const { run } = useBusy()

  /** Asks, does it, and tells what the mall says to it; true when it is done, false when it can't be, undefined when the mall said nothing. */
  const move = (question: string, act: () => Promise<Answer>, shownFor?: number) => run(async () => {
    if (!await askSeller({ content: L(question) })) return undefined
    const answer = await act()
    if (isPointClosed(answer)) onClosedPoint()
    else msg(answer.msg, undefined, answer.state === 200 ? shownFor : undefined)
    return answer.state === 200
  })
  const deliver = (orderSn: string) => move('备货后买家可提货，确认备货完成？', () => pickupDeliver(orderSn), 700)
  return { move, deliver }
}
