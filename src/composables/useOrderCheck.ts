import { computed, shallowRef, type Ref } from 'vue'
import { checkOrder, OrderProblem, type OrderCheckBody, type OrderCheckException } from '@/api/business'
import { AnswerState } from '@/api/codes/answer'
import { isAmong } from '@/api/codes/code'
import type { GoodsKind } from '@/api/goods'
import { useBusy } from '@/composables/useBusy'
import { openPage, useIsLeft, useMove, type ToastIcon } from '@/shell'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Query of the order confirmation page. */
export interface ConfirmQuery {
  orderType?: 1
  /** 1: a cart's checked lines, 2: one product bought now. */
  ifcart: 1 | 2
  goodsId?: number | string
  productId?: number | string
  numbers?: number | string
  isVG?: GoodsKind
  /** 1: delivery, 2: pickup. */
  mType?: number | string
  isAloneBuy?: boolean
  spellTeamId?: number | string
  cartScene?: 'normal' | 'o2o'
  storeId?: number | string
  liveId?: number | string
  /** Number of the deposit order whose final payment the buyer is making. */
  orderSn?: string
}

const openConfirmation = (query: ConfirmQuery) => openPage('/subcontracting/order/confirmOrder', { ...query })

/** Opens the order confirmation page, unless the buyer has left the current page meanwhile. */
export const useConfirmation = () => {
  const move = useMove()
  return (query: ConfirmQuery) => move(() => openConfirmation(query))
}

/**
 * `checkOut` checks the goods, and opens the order confirmation when the server finds no problem. The caller shows any other response.
 * Returns undefined when no response came, the buyer has left, or another check runs.
 */
export const useOrderCheck = (overlay?: string) => {
  const { run } = useBusy(overlay)
  const isLeft = useIsLeft()
  const moveOn = useConfirmation()
  const checkOut = (body: OrderCheckBody, query: ConfirmQuery) => run(async () => {
    const answer = await checkOrder(body)
    if (isLeft()) return undefined
    if (answer.state === 200) moveOn(query)
    return answer
  })
  return { checkOut }
}

type Popup = { open: () => void } | null

/**
 * Problems that a check found, for `purchasePop`: `<purchasePop ref="pop" v-bind="found" />`.
 * Changed promotions and the problems in `inPopup` open the popup. All others show a message.
 */
export const useOrderException = (popup: Readonly<Ref<Popup>>, inPopup: OrderProblem[], icon?: ToastIcon) => {
  const exception = shallowRef<Partial<OrderCheckException>>({})
  const found = computed(() => ({
    exList: exception.value.productList ?? [],
    exState: exception.value.state,
    exStateTxt: exception.value.stateValue ?? '',
  }))

  const showException = (data: OrderCheckException | undefined, text?: string) => {
    exception.value = data ?? {}
    const { exState, exStateTxt } = found.value
    if (isAmong(exState, OrderProblem.PromotionChanged, ...inPopup)) popup.value?.open()
    else msg(exStateTxt || text, icon)
  }
  return { exception, found, showException }
}

/**
 * "Buy now" of a goods page: `<purchasePop ref="pop" v-bind="found" is-detail @go-next="goNext" />`.
 * `buyNow` checks the goods and opens the order confirmation. If the price has changed, the popup asks the buyer first,
 * and `goNext` opens the confirmation without a new check.
 */
export const useBuyNow = (popup: Readonly<Ref<Popup>>) => {
  const { checkOut } = useOrderCheck('')
  const { found, showException } = useOrderException(popup, [OrderProblem.PriceChanged])
  let query: ConfirmQuery | undefined

  const show = ({ state, data, msg: text }: Answer<OrderCheckException>) => {
    if (state === AnswerState.OrderException) showException(data, text)
    else if (state !== 200) msg(text)
  }
  const buyNow = async (body: OrderCheckBody, confirmQuery: ConfirmQuery) => {
    query = confirmQuery
    const answer = await checkOut(body, confirmQuery)
    if (answer) show(answer)
  }
  const goNext = () => query && openConfirmation(query)
  return { found, buyNow, goNext }
}
