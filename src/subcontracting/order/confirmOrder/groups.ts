import type { CheckoutCoupon, OrderConfirmResult, StoreGroup } from '@/api/business'
import type { Order, OrderGroup } from './order'

/** The coupons in use: the mall's marks say it, not the buyer's tap. */
export const checkedCodes = (coupons: CheckoutCoupon[] = []) => coupons.filter(({ checked }) => checked).map(({ couponCode }) => couponCode).join()

const isSameCity = ({ shopType }: StoreGroup) => shopType === 2

/** The offer of coupons with this one in use. */
export const marked = (coupons: CheckoutCoupon[] = [], code: string) => coupons.map((coupon) => ({ ...coupon, checked: coupon.couponCode === code }))

/** The stores' parts as the mall tells them now. A remark stays with its store. */
export const groupsOf = ({ storeGroupList = [] }: OrderConfirmResult, { o2o_methodType, goodsData }: Pick<Order, 'o2o_methodType' | 'goodsData'>): OrderGroup[] =>
  storeGroupList.map((group) => ({
    ...group,
    availableCouponList: group.availableCouponList ?? [],
    storeCouponCode: checkedCodes(group.availableCouponList),
    deliverMethod: isSameCity(group) ? o2o_methodType || 3 : Number(group.defaultDeliveryMethod) || 1,
    remark: goodsData.find(({ storeId }) => String(storeId) === String(group.storeId))?.remark ?? '',
  }))

const seenOf = ({ goodsName, specValues, buyNum, price }: StoreGroup['productList'][number]) => [goodsName, specValues, buyNum, price]

/** What the buyer sees that he orders, and for how much. */
export const shownOf = ({ allData, goodsData }: Pick<Order, 'allData' | 'goodsData'>) =>
  JSON.stringify([allData?.totalAmount, goodsData.map(({ productList, sendProductList }) => [productList.map(seenOf), sendProductList])])
