import { storeDetail } from '@/api/seller'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { OrderGroup } from './order'
import type { Source } from './requests'
import { firstMethod } from './sameCity'
import { bookingDays, keptTime } from './times'
import type { OrderDesk } from './useOrder'

/** An order from a same-city store: brought to its buyer, or fetched there. */
export const useSameCity = ({ order }: OrderDesk, getAddressList: (source: Source) => unknown) => {
  const take = (method: 2 | 3) => {
    order.o2o_methodType = method
    order.storeTime = keptTime(bookingDays(order.storeInfo!, method, new Date()))
  }

  const readStore = async () => {
    const { storeId, mType } = order.route
    if (!storeId) return true
    const answer = await storeDetail(storeId).catch(() => undefined)
    if (answer?.state !== 200) {
      msg(answer ? answer.msg : L('网络异常，请稍后重试'))
      return false
    }
    order.storeInfo = answer.data
    order.pickupMobile = useStore().userCenterData.memberMobile ?? ''
    take(firstMethod(answer.data, order.isVG, mType))
    // Names the way before the mall has told the store's part.
    order.goodsData = [{ storeId, shopType: 2, deliverMethod: order.o2o_methodType } as OrderGroup]
    return true
  }

  const selectO2oMethod = (method: 2 | 3) => {
    if (method === order.o2o_methodType) return
    take(method)
    for (const group of order.goodsData) group.deliverMethod = method
    void getAddressList(2)
  }
  return { readStore, selectO2oMethod }
}
