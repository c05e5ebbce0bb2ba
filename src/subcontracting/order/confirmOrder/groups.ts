import type { CheckoutCoupon, OrderConfirmResult, StoreGroup } from '@/api/business'
import type { Order, OrderGroup } from './order'
import type { Remark } from './useKeptRemarks'

/** Codes of the coupons that the server applies to the order. They may differ from the buyer's choice. */
export const checkedCodes = (coupons: CheckoutCoupon[] = []) => coupons.filter(({ checked }) => checked).map(({ couponCode }) => couponCode).join()

/** Marks only the coupon with this code as in use. */
export const marked = (coupons: CheckoutCoupon[] = [], code: string) => coupons.map((coupon) => ({ ...coupon, checked: coupon.couponCode === code }))

/** The stores' parts of the order from the latest response, each with the buyer's remark for this store. */
export const groupsOf = ({ storeGroupList = [] }: OrderConfirmResult, remarks: Remark[]): OrderGroup[] =>
  storeGroupList.map((group) => ({
    ...group,
    availableCouponList: group.availableCouponList ?? [],
    storeCouponCode: checkedCodes(group.availableCouponList),
    remark: remarks.find(({ storeId }) => String(storeId) === String(group.storeId))?.remark ?? '',
  }))

const seenOf = ({ goodsName, specValues, buyNum, price }: StoreGroup['productList'][number]) => [goodsName, specValues, buyNum, price]

/** Goods and prices that the buyer sees, as JSON, to detect changes. */
export const shownOf = ({ allData, goodsData }: Pick<Order, 'allData' | 'goodsData'>) =>
  JSON.stringify([allData?.totalAmount, goodsData.map(({ productList, sendProductList }) => [productList.map(seenOf), sendProductList])])
