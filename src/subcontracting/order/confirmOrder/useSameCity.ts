import { watch } from 'vue'
import { orderDetail } from '@/api/business'
import { ShopType } from '@/api/goods'
import { storeDetail, type StoreDetail } from '@/api/seller'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { events, onUnload } from '@/shell'
import { useStore } from '@/store'
import { mallNow } from '@/utils/common'
import type { OrderGroup, SameCityMethod } from './order'
import { firstMethod } from './sameCity'
import { bookedTime, bookingDays, keptTime, timeText, visitDays } from './times'
import type { useAddress } from './useAddress'
import type { OrderDesk } from './useOrder'

/** Times chosen in checkouts that were left without an order, for example to add goods, by store id. They stay chosen while they are free. */
const leftTimes = new Map<number, { method: SameCityMethod, text: string }>()

/** An order from a same-city store, with delivery or pickup. */
export const useSameCity = ({ order, renew }: OrderDesk, { chooseAddress, getAddressList }: ReturnType<typeof useAddress>) => {
  const { storeId, mType, receiverMobile, orderSn } = order.route
  /** The deposit order whose final payment the buyer is making. Its time stays chosen while it is free. */
  const { data: deposit, load: readDeposit } = useAnswer(orderDetail, { isExtra: true })

  const daysOf = (method: SameCityMethod) => bookingDays(order.storeInfo!, method, new Date(mallNow()))
  const take = (method: SameCityMethod) => {
    order.o2o_methodType = method
    const days = daysOf(method)
    const left = leftTimes.get(storeId!)
    const booked = orderSn ? deposit.value?.pickupTime : left?.method === method ? left.text : undefined
    order.storeTime = keptTime(days, bookedTime(days, booked))
  }
  onUnload(() => {
    const { o2o_methodType: method, storeTime, sent } = order
    if (!method || orderSn) return
    const first = keptTime(daysOf(method))
    const isChosen = Boolean(storeTime?.startTime && first && timeText(storeTime) !== timeText(first))
    if (isChosen && !sent) leftTimes.set(storeId!, { method, text: timeText(storeTime!) })
    else leftTimes.delete(storeId!)
    if (order.route.isCart && !sent) events.emit('checkoutLeft', { storeId: storeId!, method })
  })
  const begin = (store: StoreDetail) => {
    order.storeInfo = store
    order.pickupMobile = receiverMobile || useStore().userCenterData.memberMobile || ''
    take(firstMethod(store, order.isVG, mType))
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
