import { shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { receiveCoupon, type DrawnCoupon, type ReceivableCoupon } from '@/api/promotion'
import { events } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { useBusy } from './useBusy'

type AnyCoupon = Pick<ReceivableCoupon, 'couponId'> & { couponType?: Id }

/**
 * Receives the coupons that a member taps, several in a row too. `settle` then shows what has become of one: it is told whether the
 * mall gave the coupon, and nothing after a lost answer, which may have brought it as well.
 */
export const useReceiveCoupon = <Coupon extends AnyCoupon>(settle: (coupon: Coupon, isReceived?: boolean) => unknown, askLogin?: () => unknown) => {
  /** What chance has given. */
  const drawn = shallowRef<DrawnCoupon>()
  const { run } = useBusy()

  const receive = (coupon: Coupon) => run(async () => {
    if (askLogin && !useStore().hasLogin) return askLogin()
    let isReceived: boolean | undefined
    try {
      const { state, data, msg: text } = await receiveCoupon(coupon.couponId)
      isReceived = state === 200
      msg(isReceived ? L('领取成功!') : text)
      if (isReceived && Number(coupon.couponType) === 3) drawn.value = data
    } finally {
      events.emit('couponReceived')
      await settle(coupon, isReceived)
    }
  }, coupon.couponId)
  return { drawn, receive }
}
