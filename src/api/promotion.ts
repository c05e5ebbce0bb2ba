import type { Id } from '@/api/goods'
import { request } from '@/utils/request'

export const receiveCoupon = (couponId: Id) =>
  request({ url: 'v3/promotion/front/coupon/receiveCoupon', data: { couponId } })
