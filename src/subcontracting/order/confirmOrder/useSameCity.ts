import { watch } from 'vue'
import { DeliverMethod, orderDetail } from '@/api/business'
import { ShopType } from '@/api/goods'
import { storeDetail, type StoreDetail } from '@/api/seller'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { events, onHide, onUnload, stack, useOpenPage } from '@/shell'
import { useStore } from '@/store'
import { isMobile, mallNow } from '@/utils/common'
import type { OrderGroup, SameCityMethod } from './order'
import { firstMethod } from './sameCity'
import { bookedTime, bookingDays, keptTime, timeText, visitDays } from './times'
import type { useAddress } from './useAddress'
import type { OrderDesk } from './useOrder'

interface LeftChoices {
  method: SameCityMethod
  /** Stays chosen while it is free. */
  time?: string
  /** Phone number for the pickup, unless it is the member's own. */
  mobile?: string
  /** Id of the page that the checkout was opened from. */
  from?: number
  leftAt: number
}
/** Choices in checkouts that were left without an order, for example to add goods, by member and store. The store's next checkout begins with them. */
const leftChoices = new Map<string, LeftChoices>()
/** Time in ms after which a new checkout counts as another order: dinner shouldn't come at the time that was chosen for an abandoned lunch. */
const keptFor = 1_800_000

/** An order from a same-city store, with delivery or pickup. */
export const useSameCity = ({ order, renew }: OrderDesk, { chooseAddress, getAddressList }: ReturnType<typeof useAddress>) => {
  const { storeId, mType, receiverMobile, orderSn, isCart } = order.route
  const key = `${String(useOpenPage().owner)} ${storeId}`
  const from = stack.at(-2)?.id
  /** The deposit order whose final payment the buyer is making. Its time stays chosen while it is free. */
  const { data: deposit, load: readDeposit } = useAnswer(orderDetail, { isExtra: true })

  const leftBefore = () => {
    const left = leftChoices.get(key)
    return left && mallNow() - left.leftAt < keptFor ? left : undefined
  }
  const daysOf = (method: SameCityMethod) => bookingDays(order.storeInfo!, method, new Date(mallNow()))
  const take = (method: SameCityMethod) => {
    order.o2o_methodType = method
    const days = daysOf(method)
    const left = leftBefore()
    const booked = orderSn ? deposit.value?.pickupTime : left?.method === method ? left.time : undefined
    order.storeTime = keptTime(days, bookedTime(days, booked))
  }
  const keepChoices = () => {
    const { o2o_methodType: method, storeTime, pickupMobile, sent } = order
    if (!method || orderSn) return
    if (sent) return void leftChoices.delete(key)
    const first = keptTime(daysOf(method))
    const isChosen = Boolean(storeTime?.startTime && first && timeText(storeTime) !== timeText(first))
    const isOwn = pickupMobile === useStore().userCenterData.memberMobile
    leftChoices.set(key, { method, time: isChosen ? timeText(storeTime!) : undefined, mobile: isOwn || !isMobile(pickupMobile) ? undefined : pickupMobile, from, leftAt: mallNow() })
  }
  // The buyer can also open the store from this page, and check out there.
  onHide(keepChoices)
  onUnload(() => {
    keepChoices()
    const { o2o_methodType: method, sent } = order
    if (isCart && method && !sent) events.emit('checkoutLeft', { storeId: storeId!, method })
  })
  const begin = (store: StoreDetail) => {
    order.storeInfo = store
    const left = leftBefore()
    order.pickupMobile = receiverMobile || left?.mobile || useStore().userCenterData.memberMobile || ''
    // A cart sends the method that the buyer has chosen. A goods page has no choice, so the method of its previous checkout counts.
    const before = !isCart && left?.from === from ? left?.method : undefined
    take(firstMethod(store, order.isVG, before ? before === DeliverMethod.SameCity ? '1' : '2' : mType))
    // Only the delivery method is known until the server has calculated the order.
    order.goodsData = [{ storeId: store.storeId, shopType: ShopType.SameCity, deliverMethod: order.o2o_methodType } as OrderGroup]
    chooseAddress()
  }
  const { hasFailed, load } = useAnswer(storeDetail, { onData: begin })
  if (storeId) void renew(orderSn ? readDeposit({ orderSn }).then(() => load(storeId)) : load(storeId))

  /** Removes the times at which a service can't be used. Its rules are known only once the server has calculated the order. */
  const keepVisitDays = () => {
    const { storeInfo, allData } = order
    if (allData?.verifyInfo && storeInfo?.selfDayList) storeInfo.selfDayList = visitDays(storeInfo.selfDayList, allData.verifyInfo)
  }
  watch(() => order.allData?.verifyInfo, (rules) => {
    if (!rules || !order.storeInfo?.selfDayList) return
    keepVisitDays()
    if (order.o2o_methodType) take(order.o2o_methodType)
  }, { once: true })

  // The store's days are named "today" and "tomorrow". After a night, a checkout that is still open needs the new names.
  const { load: readDays } = useAnswer(storeDetail, { isExtra: true, onData: (store) => {
    order.storeInfo = store
    keepVisitDays()
  } })
  useChange([], () => order.storeInfo && readDays(storeId!), { onReturn: true })

  const selectO2oMethod = (method: SameCityMethod) => {
    if (method === order.o2o_methodType) return
    take(method)
    for (const group of order.goodsData) group.deliverMethod = method
    void getAddressList()
  }
  return { hasFailed, selectO2oMethod }
}
