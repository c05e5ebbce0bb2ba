import { watch } from 'vue'
import { ShopType } from '@/api/goods'
import { storeDetail, type StoreDetail } from '@/api/seller'
import { useAnswer } from '@/composables/useAnswer'
import { useStore } from '@/store'
import { mallNow } from '@/utils/common'
import type { OrderGroup, SameCityMethod } from './order'
import { firstMethod } from './sameCity'
import { bookingDays, keptTime, visitDays } from './times'
import type { useAddress } from './useAddress'
import type { OrderDesk } from './useOrder'

/** An order from a same-city store, with delivery or pickup. */
export const useSameCity = ({ order, renew }: OrderDesk, { chooseAddress, getAddressList }: ReturnType<typeof useAddress>) => {
  const { storeId, mType } = order.route

  const take = (method: SameCityMethod) => {
    order.o2o_methodType = method
    order.storeTime = keptTime(bookingDays(order.storeInfo!, method, new Date(mallNow())))
  }
  const begin = (store: StoreDetail) => {
    order.storeInfo = store
    order.pickupMobile = useStore().userCenterData.memberMobile ?? ''
    take(firstMethod(store, order.isVG, mType))
    // Only the delivery method is known until the server has calculated the order.
    order.goodsData = [{ storeId: store.storeId, shopType: ShopType.SameCity, deliverMethod: order.o2o_methodType } as OrderGroup]
    chooseAddress()
  }
  const { hasFailed, load } = useAnswer(storeDetail, { onData: begin })
  if (storeId) void renew(load(storeId))

  // The rules of a service are known only once the server has calculated the order.
  watch(() => order.allData?.verifyInfo, (rules) => {
    if (!rules || !order.storeInfo?.selfDayList) return
    order.storeInfo.selfDayList = visitDays(order.storeInfo.selfDayList, rules)
    if (order.o2o_methodType) take(order.o2o_methodType)
  }, { once: true })

  const selectO2oMethod = (method: SameCityMethod) => {
    if (method === order.o2o_methodType) return
    take(method)
    for (const group of order.goodsData) group.deliverMethod = method
    void getAddressList()
  }
  return { hasFailed, selectO2oMethod }
}
