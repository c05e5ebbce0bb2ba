import { shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { receiveCoupon, storeCouponList, type DrawnCoupon, type ReceivableCoupon } from '@/api/promotion'
import { useBusy } from '@/composables/useBusy'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { dataOf, msg } from '@/utils/common'

/** The coupons of a store that fit a goods, and taking them. */
export const useCoupons = (query: { storeId: Id, goodsId: Id }, askLogin: () => void) => {
  const couponList = shallowRef<ReceivableCoupon[]>([])
  /** What chance has given. */
  const rondomDes = shallowRef<DrawnCoupon>()

  const load = async () => {
    const data = await dataOf(storeCouponList({ ...query, current: 1, pageSize: 10 }))
    if (data) couponList.value = data.list
  }
  void load()

  const { run } = useBusy()
  const receive = ({ couponId, couponType }: ReceivableCoupon) => run(async () => {
    if (!useStore().hasLogin) return askLogin()
    const { state, data, msg: text } = await receiveCoupon(couponId)
    msg(state === 200 ? L('领取成功!') : text)
    if (state === 200 && Number(couponType) === 3) rondomDes.value = data
    await load()
  })
  return { couponList, rondomDes, receive }
}
