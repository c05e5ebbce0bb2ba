import type { CheckoutCoupon, OrderConfirmResult, StoreGroup } from '@/api/business'
import type { OrderGroup, SameCityMethod } from './order'

/** The coupons in use: the mall's marks say it, not the buyer's tap. */
export const checkedCodes = (coupons: CheckoutCoupon[] = []) => coupons.filter(({ checked }) => checked).map(({ couponCode }) => couponCode).join()

const isSameCity = ({ shopType }: StoreGroup) => Number(shopType) === 2

/** The stores' parts as the mall tells them the first time. */
export const firstGroups = ({ storeGroupList = [] }: OrderConfirmResult, method: SameCityMethod, remarks: string[]): OrderGroup[] =>
  storeGroupList.map((group, index) => ({
    ...group,
    availableCouponList: group.availableCouponList ?? [],
    storeCouponCode: checkedCodes(group.availableCouponList),
    deliverMethod: isSameCity(group) ? method || 3 : Number(group.defaultDeliveryMethod) || 1,
    remark: remarks[index] ?? '',
  }))

/** The offer of coupons with this one in use. */
export const marked = (coupons: CheckoutCoupon[] = [], code: string) => coupons.map((coupon) => ({ ...coupon, checked: coupon.couponCode === code }))

/**
 * The same parts with new sums. The goods stay as they were first shown, but for a free one that comes or goes:
 * should a price have changed, the check before the order tells it.
 */
export const recalculated = (groups: OrderGroup[], { storeGroupList = [] }: OrderConfirmResult, method: SameCityMethod, hasNewGoods = false): OrderGroup[] =>
  groups.map((group, index) => {
    const fresh = storeGroupList[index]
    if (!fresh) return group
    const { totalAmount, expressFee, originalExpressFee, totalDiscount, availableCouponList = [] } = fresh
    return {
      ...group,
      ...hasNewGoods && { productList: fresh.productList, goodsAmount: fresh.goodsAmount },
      totalAmount, expressFee, originalExpressFee, totalDiscount, availableCouponList,
      storeCouponCode: checkedCodes(availableCouponList),
      deliverMethod: isSameCity(group) ? method || 3 : group.deliverMethod,
    }
  })
