import type { SaveAmount } from '@/api/goods'
import { L } from '@/utils/base'

/** Settings that decide which kinds of savings a paid member has. */
export const savingSettings = ['super_discount', 'super_discount_enabled', 'super_freight_coupon_enabled', 'super_coupon_enabled'] as const
type Settings = Partial<Record<typeof savingSettings[number], string>>

/** A paid member's savings on a purchase, one line for each kind. */
export const savingLines = (amount: Partial<SaveAmount>, settings: Settings) => {
  const { discountAmount = 0, superPriceAmount = 0, freightCouponAmount = 0, exclusiveCouponAmount = 0 } = amount
  const isOn = (name: keyof Settings) => Number(settings[name]) === 1
  return [
    { label: `${L('会员购物享')}${settings.super_discount}${L('折优惠')}`, value: discountAmount, isShown: isOn('super_discount_enabled') },
    { label: L('会员专享商品优惠价'), value: superPriceAmount, isShown: true },
    { label: L('运费券'), value: freightCouponAmount, isShown: isOn('super_freight_coupon_enabled') },
    { label: L('会员专属优惠券'), value: exclusiveCouponAmount, isShown: isOn('super_coupon_enabled') },
  ].filter(({ value, isShown }) => isShown && value > 0)
}
