import type { SuperFigures } from '@/api/membership'
import { L } from '@/utils/base'

export type Settings = Partial<Record<string, string>>

/** Settings for the benefits of the paid membership. */
export const rightSettings = [
  'super_discount_enabled', 'super_discount', 'super_integral_multiple_enabled', 'super_integral_multiple',
  'super_coupon_enabled', 'super_birthday_coupon_enabled', 'super_freight_coupon_enabled',
]

export const isOn = (value: unknown) => Number(value) === 1

export const superName = ({ super_custom_name }: Settings) => super_custom_name || L('超级会员')

/** Short texts for all benefits that are switched on. `picture` is the number of the icon: 1 stands for the files `super/tips1.png` and `super/tips1_1.png`. */
export const rightsOf = (settings: Settings) => [
  { isOn: settings.super_discount_enabled, picture: 1, text: `${L('购物打')}${settings.super_discount}${L('折')}`, figure: settings.super_discount },
  { isOn: settings.super_integral_multiple_enabled, picture: 2, text: `${settings.super_integral_multiple}${L('倍领积分')}`, figure: settings.super_integral_multiple },
  { isOn: settings.super_coupon_enabled, picture: 3, text: L('专属优惠券') },
  { isOn: settings.super_birthday_coupon_enabled, picture: 4, text: L('生日大礼包') },
  { isOn: settings.super_freight_coupon_enabled, picture: 5, text: L('运费优惠券') },
].filter((right) => isOn(right.isOn))

/** A benefit of the paid membership, with the texts and the picture that explain it. */
export interface MainRight {
  type: 'super_discount' | 'super_integral_multiple' | 'super_coupon' | 'super_birthday_coupon' | 'super_freight_coupon'
  title: string
  tip: string
  img: string
  /** Value of the benefit's coupons; 0 for free delivery. */
  value?: number
}

export const mainList = (settings: Settings, { superAmount, freightAmount }: SuperFigures = {}): MainRight[] => {
  const name = superName(settings)
  const { super_discount: discount, super_integral_multiple: multiple } = settings
  const rights: (MainRight | false)[] = [
    { type: 'super_discount', title: `${L('购物打')}${discount}${L('折')}`, tip: `${L('自营商品全场')}${discount}${L('折')}，${L('同享其他优惠')}`, img: 'super/main1_1.png' },
    { type: 'super_integral_multiple', title: `${multiple}${L('倍领积分')}`, tip: L('购物下单、订单评价赠送积分翻倍'), img: 'super/main2_1.png' },
    Number(superAmount) > 0 && {
      type: 'super_coupon', title: L('专属优惠券'), tip: `${L('赠送')}${name}${L('专属优惠券礼包')}`, img: 'super/main3_1.png', value: Number(superAmount),
    },
    { type: 'super_birthday_coupon', title: L('生日大礼包'), tip: `${name}${L('生日专享大礼包')}`, img: 'super/main4.png' },
    Boolean(freightAmount) && Number(freightAmount) !== 0 && {
      type: 'super_freight_coupon', title: L('运费优惠券'), tip: L('运费不用愁'), img: 'super/main5_1.png', value: Number(freightAmount) || 0,
    },
  ]
  return rights.filter((right): right is MainRight => right !== false && isOn(settings[`${right.type}_enabled`]))
}
