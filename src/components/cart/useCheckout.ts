import { OrderType, type CartStoreGroup, type OrderCheckException, DeliverMethod } from '@/api/business'
import { AnswerState } from '@/api/codes/answer'
import { useBusy } from '@/composables/useBusy'
import { useConfirmation, useOrderCheck } from '@/composables/useOrderCheck'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { askLogin } from './askLogin'
import { cartLines, isOrdered, keyOf, storeLines } from './lines'
import type { CartModel } from './useCart'

/** Checks the goods of a cart and opens the page that confirms the order. */
export const useCheckout = (cart: CartModel) => {
  const { run } = useBusy('')
  const { checkOut } = useOrderCheck()
  const openConfirmation = useConfirmation()

  /** Sends all changes that are still waiting, then checks whether any goods are selected. */
  const isReady = async (lines = cartLines(cart.data)) => {
    if (!await cart.flush()) return false
    const keys = lines.map(keyOf)
    const isFilled = cart.lines.some((line) => keys.includes(keyOf(line)) && isOrdered(line))
    if (!isFilled) msg(L('您还没有选中商品'))
    return isFilled
  }

  const start = (work: () => Promise<unknown>) => cart.isMember
    ? run(work)
    : askLogin({ content: L('需要先登录才能下单哦~'), confirmText: L('去登录'), cancelText: L('我再看看') })

  /** Checks out the ordinary cart. `showException` shows goods that can't be ordered. */
  const checkOutAll = (showException: (exception: OrderCheckException) => void) => start(async () => {
    if (!await isReady()) return
    const answer = await checkOut({ isCart: true, cartScene: 'normal' }, { orderType: OrderType.Ordinary, ifcart: 1, cartScene: 'normal' })
    if (answer?.state === AnswerState.OrderException) showException(answer.data)
    else if (answer && answer.state !== 200) {
      msg(answer.msg)
      // The goods may have been removed on another phone.
      await cart.load()
    }
  })

  /** Checks out the cart of one same-city store, with delivery or pickup. */
  const checkOutStore = (store: CartStoreGroup, deliverMethod: DeliverMethod) => start(async () => {
    if (!await isReady(storeLines(store))) return
    if (!store.storeId) return msg(L('请选择一个门店结算'))
    openConfirmation({ orderType: OrderType.Ordinary, ifcart: 1, mType: deliverMethod === DeliverMethod.Pickup ? 2 : 1, cartScene: 'o2o', storeId: store.storeId })
  })
  return { checkOutAll, checkOutStore }
}
