import { shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { receiveCoupon, type DrawnCoupon, type ReceivableCoupon, CouponType } from '@/api/promotion'
import { events } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { useBusy } from './useBusy'

type AnyCoupon = Pick<ReceivableCoupon, 'couponId'> & { couponType?: Id }

/**
 * Receives the coupons that a member taps, several at the same time if needed. `settle` updates the page afterwards. Its parameter
 * `isReceived` is undefined if no response came: the coupon may have been received all the same.
 */
export const useReceiveCoupon = <Coupon extends AnyCoupon>(settle: (coupon: Coupon, isReceived?: boolean) => unknown, askLogin?: () => unknown) => {
  /** The received coupon, if its amount was drawn at random. */
  const drawn = shallowRef<DrawnCoupon>()
  const { run } = useBusy()

  const receive = (coupon: Coupon) => run(async () => {
    if (askLogin && !useStore().hasLogin) return askLogin()
    let isReceived: boolean | undefined
    try {
      const { state, data, msg: text } = await receiveCoupon(coupon.couponId)
      isReceived = state === 200
      msg(isReceived ? L('领取成功!') : text)
      if (isReceived && coupon.couponType === CouponType.RandomAmount) drawn.value = data
    } finally {
      events.emit('couponReceived')
      await settle(coupon, isReceived)
    }
  }, coupon.couponId)
  return { drawn, receive }
}
