import { computed, onScopeDispose, reactive, ref } from 'vue'
import { confirmOrder as calculate, type OrderCheckException, type OrderConfirmResult, type ReserveField } from '@/api/business'
import { useAnswer } from '@/composables/useAnswer'
import { onHide } from '@/shell'
import { msg } from '@/utils/common'
import { checkedCodes, groupsOf, marked } from './groups'
import { newOrder, type Order, type OrderGroup } from './order'
import { confirmBody, type Source } from './requests'

/** Shows for three seconds that a coupon has come by itself. */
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

/** The order as the buyer puts it together, with what the mall says that it holds and costs. */
export const useOrder = (query: Record<string, string | undefined>, showException: (data: OrderCheckException, text?: string) => void) => {
  const order = reactive(newOrder(query))
  const { hasNewCoupon, tell } = useCouponTip()

  /** The fields to fill in; what has been typed stays. A balance shows those of its deposit order. */
  const fieldsOf = ({ orderReserveList = [], reserveNameList = [] }: OrderConfirmResult): ReserveField[] => {
    if (order.route.orderSn) return orderReserveList
    const typed = new Map(order.virtualPre.map((field) => [field.reserveNameId, field.reserveValue]))
    return reserveNameList.map((field) => ({ ...field, reserveValue: typed.get(field.reserveNameId) ?? '' }))
  }

  /** The points that the mall has agreed to. */
  let integral = 0
  /** What the mall takes off, and no other choice, is what is ordered. */
  const takeChoices = (answer: OrderConfirmResult) => {
    order.goodsData = groupsOf(answer, order)
    if (!order.additionalProductId) order.platformCouponCode = checkedCodes(answer.availableCouponList)
    order.couponFreightCode = order.o2o_methodType ? '' : checkedCodes(answer.availableFreightCouponList)
    order.integral = integral
  }
  const take = (answer: OrderConfirmResult) => {
    order.isVG = answer.isVirtualGoods === 2 ? 2 : 1
    order.virtualPre = fieldsOf(answer)
    // With a coupon more, fewer points may be used.
    integral = Math.min(order.integral, Math.max(0, ...answer.integralList ?? []))
    takeChoices(answer)
    order.allData = { ...answer, availableCouponList: marked(answer.availableCouponList, order.platformCouponCode) }
    tell(Boolean(answer.autoReceivePlatformCoupon))
  }

  const { hasFailed, load, forget } = useAnswer(calculate, {
    onData: take,
    onRefused({ state, data, msg: text }) {
      const exception = state === 267 ? data as Partial<OrderCheckException> : undefined
      if (!order.allData) return msg(exception?.stateValue || text)
      if (exception) showException(exception as OrderCheckException, text)
      else msg(text)
      // All stands as before.
      forget()
      takeChoices(order.allData)
    },
  })

  const waiting = ref(0)
  /** Whether the sum on the screen isn't the order's as it stands. */
  const isConfirming = computed(() => waiting.value > 0 || hasFailed.value)
  let newest: Promise<unknown> = Promise.resolve()
  /** Work that changes what the order costs. */
  const renew = <T>(work: Promise<T>) => {
    waiting.value += 1
    newest = work
    return work.finally(() => void (waiting.value -= 1))
  }
  /** Waits until the order is calculated with all that was chosen. */
  const whenCalculated = async () => {
    for (let seen; seen !== newest;) await (seen = newest)
  }

  /** Has the mall calculate the order: from the start, or with the buyer's changes. Tells whether it did; only the latest answer counts. */
  const confirmOrder = (source: Source) => renew(load(confirmBody(order, source)))

  const chooseCoupon = (codes: Partial<Pick<Order, 'platformCouponCode' | 'couponFreightCode'>> = {}) => {
    Object.assign(order, codes)
    order.couponChoices += 1
    return confirmOrder(2)
  }
  const store_red = (code: string, group: OrderGroup) => {
    group.storeCouponCode = code
    return chooseCoupon()
  }
  const platform_red = (platformCouponCode: string) => chooseCoupon({ platformCouponCode })
  const freight_red = (couponFreightCode: string) => chooseCoupon({ couponFreightCode })
  const selectIntegral = (points: number) => {
    order.integral = points
    return confirmOrder(2)
  }

  return { order, hasFailed, isConfirming, hasNewCoupon, renew, whenCalculated, confirmOrder, store_red, platform_red, freight_red, selectIntegral }
}

export type OrderDesk = ReturnType<typeof useOrder>
