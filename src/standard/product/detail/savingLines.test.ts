import { expect, it } from 'vitest'
import { savingLines } from './savingLines'

it.each([
  [{ discountAmount: 3, superPriceAmount: 0 }, { super_discount: '9.5', super_discount_enabled: '1' }, ['会员购物享9.5折优惠 3']],
  [{ superPriceAmount: 2, freightCouponAmount: 10 }, { super_freight_coupon_enabled: '0' }, ['会员专享商品优惠价 2']],
  [{ freightCouponAmount: 10, exclusiveCouponAmount: 5 }, { super_freight_coupon_enabled: '1', super_coupon_enabled: '1' }, ['运费券 10', '会员专属优惠券 5']],
])('lists the savings in %o', (amount, settings, lines) => {
  expect(savingLines(amount, settings).map(({ label, value }) => `${label} ${value}`)).toEqual(lines)
})
