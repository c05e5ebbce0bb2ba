import { watch } from 'vue'
import { DeliverMethod, orderDetail } from '@/api/business'
import { ShopType } from '@/api/goods'
import { storeDetail, type StoreDetail } from '@/api/seller'
import { sameCityChoices } from '@/components/checkout/sameCityChoices'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { onHide, onUnload } from '@/shell'
import { useStore } from '@/store'
import { isMobile, mallNow } from '@/utils/common'
import type { OrderGroup, SameCityMethod } from './order'
import { firstMethod } from './sameCity'
import { bookedTime, bookingDays, keptTime, timeText } from './times'
import type { useAddress } from './useAddress'
import type { OrderDesk } from './useOrder'

/** An order from a same-city store, with delivery or pickup. */
export const useSameCity = ({ order, renew }: OrderDesk, { chooseAddress, getAddressList }: ReturnType<typeof useAddress>) => {
  const { storeId, mType, receiverMobile, orderSn } = order.route
  const choices = sameCityChoices(storeId ?? 0, order.isVG)
  /** The deposit order whose final payment the buyer is making. Its time stays chosen while it is free. */
  const { data: deposit, load: readDeposit } = useAnswer(orderDetail, { isExtra: true })

  const daysOf = (method: SameCityMethod) => bookingDays(order.storeInfo!, method, new Date(mallNow()), order.allData?.verifyInfo)
  const take = (method: SameCityMethod) => {
    order.o2o_methodType = method
    const days = daysOf(method)
    const before = choices.get()
    const booked = orderSn ? deposit.value?.pickupTime : before.method === method ? before.time : undefined
    order.storeTime = keptTime(days, bookedTime(days, booked))
  }
  const keepChoices = () => {
    const { o2o_methodType: method, storeTime, pickupMobile, goodsData, sent } = order
    if (!method) return
    // Without a pay number, nobody knows yet whether the order was placed: the buyer may have to repeat it.
    if (sent?.paySn) return choices.forget()
    const first = keptTime(daysOf(method))
    const isChosen = Boolean(storeTime?.startTime && first && timeText(storeTime) !== timeText(first))
    const isOther = isMobile(pickupMobile) && pickupMobile !== useStore().userCenterData.memberMobile
    choices.keep({
      method, time: isChosen ? timeText(storeTime!) : undefined, mobile: isOther ? pickupMobile : undefined, remark: goodsData[0]?.remark,
    })
  }
  if (!orderSn) {
    // Only changes are kept: the buyer can open the store from this page, order there, and pass this page again on the way back.
    watch([() => order.o2o_methodType, () => order.storeTime, () => order.pickupMobile, () => order.goodsData[0]?.remark, () => order.sent?.paySn], keepChoices)
    // Until the store is loaded, the kept choices may belong to an order that was abandoned hours ago.
    const renewChoices = () => order.o2o_methodType && choices.renew()
    onHide(renewChoices)
    onUnload(renewChoices)
  }

  const begin = (store: StoreDetail) => {
    order.storeInfo = store
    const { method, mobile, remark } = choices.get()
    order.pickupMobile = receiverMobile || mobile || useStore().userCenterData.memberMobile || ''
    const wanted = method === DeliverMethod.Pickup ? '2' : '1'
    take(firstMethod(store, order.isVG, method && !orderSn ? wanted : mType))
    // Only the store and the buyer's remark are known until the server has calculated the order.
    order.goodsData = [{ storeId: store.storeId, shopType: ShopType.SameCity, remark: orderSn ? '' : remark } as OrderGroup]
    chooseAddress()
  }
  const { hasFailed, load } = useAnswer(storeDetail, { onData: begin })
  if (storeId) void renew(orderSn ? readDeposit({ orderSn }).then(() => load(storeId)) : load(storeId))

  // Selects the time again as soon as it is known when a service can be used: only the calculated order tells that.
  watch(() => order.allData?.verifyInfo, () => order.o2o_methodType && take(order.o2o_methodType), { once: true })

  // The store's days are named "today" and "tomorrow". After a night, a checkout that is still open needs the new names.
  const { load: readDays } = useAnswer(storeDetail, { isExtra: true, onData: (store) => void (order.storeInfo = store) })
  useChange([], () => order.storeInfo && readDays(storeId!), { onReturn: true })

  const selectO2oMethod = (method: SameCityMethod) => {
    if (method === order.o2o_methodType) return
    take(method)
    void getAddressList()
  }
  return { hasFailed, selectO2oMethod }
}
