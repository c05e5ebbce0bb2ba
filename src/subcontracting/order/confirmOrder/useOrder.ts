import { computed, onScopeDispose, reactive, ref } from 'vue'
import { AnswerState, Calculation, confirmOrder as calculate, type OrderCheckException, type OrderConfirmResult, type ReserveField } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { onHide } from '@/shell'
import { msg } from '@/utils/common'
import { checkedCodes, groupsOf, marked } from './groups'
import { newOrder, type Order, type OrderGroup } from './order'
import { confirmBody } from './requests'
import { useKeptRemarks } from './useKeptRemarks'

/** Shows for three seconds that a coupon was received automatically. */
const useCouponTip = () => {
  const hasNewCoupon = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  const tell = (isNew = false) => {
    clearTimeout(timer)
    hasNewCoupon.value = isNew
    if (isNew) timer = setTimeout(tell, 3000)
  }
  onHide(() => tell())
  onScopeDispose(() => clearTimeout(timer))
  return { hasNewCoupon, tell }
}

/** The order: the buyer's choices, and the goods and prices that the server has calculated for them. */
export const useOrder = (query: Record<string, string | undefined>, showException: (data: OrderCheckException, text?: string) => void) => {
  const order = reactive(newOrder(query))
  /** Remarks from an earlier opening of this checkout. */
  const remarks = useKeptRemarks(order, query)
  const { hasNewCoupon, tell } = useCouponTip()

  /** Fields for the buyer of virtual goods, with the texts typed so far. For the final payment of a deposit order, the fields contain the texts that were entered with the deposit. */
  const fieldsOf = ({ orderReserveList = [], reserveNameList = [] }: OrderConfirmResult): ReserveField[] => {
    if (order.route.orderSn) return orderReserveList
    const before = order.virtualPre
    // A field may have a new id: the seller may have saved the goods in the meantime.
    const typedInto = ({ reserveNameId, reserveName }: ReserveField, index: number) =>
      before.find((field, place) => field.reserveName === reserveName && (field.reserveNameId === reserveNameId || place === index))?.reserveValue
    return reserveNameList.map((field, index) => ({ ...field, reserveValue: typedInto(field, index) ?? '' }))
  }

  /** Points that the server has accepted. */
  let integral = 0
  /** Replaces the buyer's choice of coupons and points by those that the server has actually applied. */
  const takeChoices = (answer: OrderConfirmResult) => {
    order.goodsData = groupsOf(answer, [...order.goodsData, ...remarks])
    if (!order.additionalProductId) order.platformCouponCode = checkedCodes(answer.availableCouponList)
    order.couponFreightCode = order.o2o_methodType ? '' : checkedCodes(answer.availableFreightCouponList)
    order.integral = integral
  }
  const take = (answer: OrderConfirmResult) => {
    order.isVG = answer.isVirtualGoods === GoodsKind.Virtual ? GoodsKind.Virtual : GoodsKind.Physical
    order.virtualPre = fieldsOf(answer)
    // With another coupon, fewer points may be allowed.
    integral = Math.min(order.integral, Math.max(0, ...answer.integralList ?? []))
    takeChoices(answer)
    order.allData = { ...answer, availableCouponList: marked(answer.availableCouponList, order.platformCouponCode) }
    tell(Boolean(answer.autoReceivePlatformCoupon))
  }

  const { hasFailed, load, forget } = useAnswer(calculate, {
    onData: take,
    onRefused({ state, data, msg: text }) {
      const exception = state === AnswerState.OrderException ? data as Partial<OrderCheckException> : undefined
      if (!order.allData) return msg(exception?.stateValue || text)
      if (exception) showException(exception as OrderCheckException, text)
      else msg(text)
      // The order stays as it was last calculated.
      forget()
      takeChoices(order.allData)
    },
  })

  const waiting = ref(0)
  /** Whether the amount on the page is out of date. */
  const isConfirming = computed(() => waiting.value > 0 || hasFailed.value)
  let newest: Promise<unknown> = Promise.resolve()
  /** Tracks a request that changes the price of the order. */
  const renew = <T>(work: Promise<T>) => {
    waiting.value += 1
    newest = work
    return work.finally(() => void (waiting.value -= 1))
  }
  /** Waits until the order is calculated with the buyer's latest choices. */
  const whenCalculated = async () => {
    for (let seen; seen !== newest;) await (seen = newest)
  }

  /** Lets the server calculate the order, from scratch or with the buyer's changes. Returns whether this has succeeded. Only the latest response counts. */
  const confirmOrder = (calculation: Calculation) => renew(load(confirmBody(order, calculation)))
  /** Calculates the order with the current cart and coupons. The server selects the coupons again, unless the buyer has changed its selection. */
  const takeCart = () => {
    if (order.couponChoices || order.additionalProductId) return confirmOrder(Calculation.Update)
    // The order keeps its coupons until the response: the buyer may change something else in the meantime.
    const goodsData = order.goodsData.map((group) => ({ ...group, storeCouponCode: '' }))
    return renew(load(confirmBody({ ...order, goodsData, platformCouponCode: '', couponFreightCode: '' }, Calculation.Fresh)))
  }
  // The buyer can open the store from this page, and add goods or claim a coupon for this order there.
  useChange(['cartChanged', 'couponReceived'], () => {
    if (!order.allData || order.sent?.paySn) return
    // If a submission got no response, the next tap places the changed order instead of repeating it.
    if (order.sent) order.sent.choices = ''
    void takeCart()
  })

  const chooseCoupon = (codes: Partial<Pick<Order, 'platformCouponCode' | 'couponFreightCode'>> = {}) => {
    Object.assign(order, codes)
    order.couponChoices += 1
    return confirmOrder(Calculation.Update)
  }
  const store_red = (code: string, group: OrderGroup) => {
    group.storeCouponCode = code
    return chooseCoupon()
  }
  const platform_red = (platformCouponCode: string) => chooseCoupon({ platformCouponCode })
  const freight_red = (couponFreightCode: string) => chooseCoupon({ couponFreightCode })
  const selectIntegral = (points: number) => {
    order.integral = points
    return confirmOrder(Calculation.Update)
  }

  return { order, hasFailed, isConfirming, hasNewCoupon, renew, whenCalculated, confirmOrder, store_red, platform_red, freight_red, selectIntegral }
}

export type OrderDesk = ReturnType<typeof useOrder>
