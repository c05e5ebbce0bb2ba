import { DeliverMethod, type CheckoutCoupon, type OrderConfirmResult, type StoreGroup } from '@/api/business'
import { ShopType } from '@/api/goods'
import type { Order, OrderGroup } from './order'
import type { Remark } from './useKeptRemarks'

/** Codes of the coupons that the server applies to the order. They may differ from the buyer's choice. */
export const checkedCodes = (coupons: CheckoutCoupon[] = []) => coupons.filter(({ checked }) => checked).map(({ couponCode }) => couponCode).join()

const isSameCity = ({ shopType }: StoreGroup) => shopType === ShopType.SameCity

/** Marks only the coupon with this code as in use. */
export const marked = (coupons: CheckoutCoupon[] = [], code: string) => coupons.map((coupon) => ({ ...coupon, checked: coupon.couponCode === code }))

/** The stores' parts of the order from the latest response. Each store keeps the buyer's remark. `before`: remarks from an earlier opening of the checkout. */
export const groupsOf = ({ storeGroupList = [] }: OrderConfirmResult, { o2o_methodType, goodsData }: Pick<Order, 'o2o_methodType' | 'goodsData'>, before: Remark[] = []): OrderGroup[] =>
  storeGroupList.map((group) => ({
    ...group,
    availableCouponList: group.availableCouponList ?? [],
    storeCouponCode: checkedCodes(group.availableCouponList),
    // An ordinary store sends parcels even if it presets pickup: the page has no choice of pickup points.
    deliverMethod: isSameCity(group) ? o2o_methodType || DeliverMethod.SameCity : DeliverMethod.Express,
    remark: [...goodsData, ...before].find(({ storeId }) => String(storeId) === String(group.storeId))?.remark ?? '',
  }))

const seenOf = ({ goodsName, specValues, buyNum, price }: StoreGroup['productList'][number]) => [goodsName, specValues, buyNum, price]

/** Goods and prices that the buyer sees, as JSON, to detect changes. */
export const shownOf = ({ allData, goodsData }: Pick<Order, 'allData' | 'goodsData'>) =>
  JSON.stringify([allData?.totalAmount, goodsData.map(({ productList, sendProductList }) => [productList.map(seenOf), sendProductList])])
