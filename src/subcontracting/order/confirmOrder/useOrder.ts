import { computed, onScopeDispose, reactive, ref } from 'vue'
import { confirmOrder as calculate, type OrderConfirmResult, type ReserveField } from '@/api/business'
import { onHide, storage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { checkedCodes, firstGroups, marked, recalculated } from './groups'
import { newOrder, type Order, type OrderGroup } from './order'
import { confirmBody, type Source } from './requests'

const remarks = () => JSON.parse(storage.get<string>('goodsRemark') ?? '[]') as string[]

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

/** The order as the buyer puts it together, with what the mall says that it costs. */
export const useOrder = (query: Record<string, string | undefined>) => {
  // What another order may have left.
  storage.remove('goodsRemark')

  const order = reactive(newOrder(query))
  const { hasNewCoupon, tell } = useCouponTip()
  const waiting = ref(0)
  const isConfirming = computed(() => waiting.value > 0)
  const followers: (() => unknown)[] = []
  /** Runs after each good calculation. */
  const onConfirmed = (follower: () => unknown) => void followers.push(follower)

  /** The fields to fill in; what has been typed stays. A balance shows those of its deposit order. */
  const fieldsOf = ({ orderReserveList = [], reserveNameList = [] }: OrderConfirmResult): ReserveField[] => {
    if (order.route.orderSn) return orderReserveList
    const typed = new Map(order.virtualPre.map((field) => [field.reserveNameId, field.reserveValue]))
    return reserveNameList.map((field) => ({ ...field, reserveValue: typed.get(field.reserveNameId) ?? '' }))
  }

  let isNew = true
  let hadFreeGoods = false
  const take = (answer: OrderConfirmResult) => {
    const hasFreeGoods = Boolean(order.additionalProductId)
    if (isNew) {
      order.isVG = Number(answer.isVirtualGoods) === 2 ? 2 : 1
      order.virtualPre = fieldsOf(answer)
      order.goodsData = firstGroups(answer, order.o2o_methodType, remarks())
    } else {
      order.goodsData = recalculated(order.goodsData, answer, order.o2o_methodType, hasFreeGoods || hadFreeGoods)
    }
    isNew = false
    hadFreeGoods = hasFreeGoods
    order.allData = hasFreeGoods ? { ...answer, availableCouponList: marked(answer.availableCouponList, order.platformCouponCode) } : answer
    if (!hasFreeGoods) order.platformCouponCode = answer.availableCouponList?.find(({ checked }) => checked)?.couponCode ?? ''
    order.couponFreightCode = order.o2o_methodType ? '' : checkedCodes(answer.availableFreightCouponList)
    tell(Boolean(answer.autoReceivePlatformCoupon))
  }

  let lastCall = 0
  let lastTaken = 0

  const ask = async (source: Source) => {
    const call = ++lastCall
    isNew ||= source === 1
    waiting.value += 1
    const answer = await calculate(confirmBody(order, source)).catch(() => undefined)
    waiting.value -= 1
    // A later change has been answered before.
    if (call < lastTaken) return true
    if (answer?.state !== 200) {
      msg(answer ? answer.msg : L('网络异常，请稍后重试'))
      return false
    }
    lastTaken = call
    take(answer.data)
    for (const follow of followers) follow()
    return true
  }

  /** The newest calculation, with what has to be read for it. */
  let calculation = Promise.resolve(false)
  const renew = (work: () => Promise<boolean>) => calculation = work()

  /** Has the mall calculate the order: from the start, or with the buyer's changes. Tells whether it did. */
  const confirmOrder = (source: Source) => renew(() => ask(source))

  /** Whether the screen shows what the order costs as it stands. Waits for a calculation, and makes up for one that failed. */
  const isCalculated = async () => await calculation || confirmOrder(2)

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

  const inputRemark = (index: number, text: string) => {
    order.goodsData[index]!.remark = text
    storage.set('goodsRemark', JSON.stringify(order.goodsData.map(({ remark }) => remark)))
  }

  return { order, isConfirming, isCalculated, hasNewCoupon, onConfirmed, renew, confirmOrder, store_red, platform_red, freight_red, selectIntegral, inputRemark }
}

export type OrderDesk = ReturnType<typeof useOrder>
