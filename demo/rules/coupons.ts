import { ShopType } from '@/api/codes/goods'
import { CouponState, CouponType, ReceivedState } from '@/api/codes/promotion'
import type { Mall } from '../mall'
import type { Coupon, Member } from '../records'
import { day, timeText } from '../time'

const held = (mall: Mall, { couponId }: Coupon, member?: Member) =>
  mall.memberCoupons.filter((copy) => copy.couponId === couponId && copy.memberId === member?.memberId).length

/** Whether the member can claim the coupon. */
export const receiveState = (mall: Mall, coupon: Coupon, member?: Member) =>
  coupon.perMember && held(mall, coupon, member) >= coupon.perMember ? ReceivedState.Claimed : coupon.remain ? ReceivedState.Claimable : ReceivedState.NoneLeft

const kinds = { 1: '满减券', 2: '折扣券', 3: '随机金额券', 4: '运费券' }

export const couponContent = ({ limit }: Coupon) => limit ? `满${limit}元可用` : '无门槛'

const scope = ({ goodsIds, categoryIds, storeId }: Coupon) =>
  goodsIds ? '限指定商品可用' : categoryIds ? '限指定分类可用' : storeId ? '店铺通用' : '全平台通用'

/** A coupon with all fields that any list of coupons contains. */
export const couponRow = (mall: Mall, coupon: Coupon, member?: Member) => {
  const { couponType, storeId, randomMax, value, issued, remain, startTime, endTime } = coupon
  const state = receiveState(mall, coupon, member)
  const percent = Math.round((1 - remain / (issued || 1)) * 100)
  const sameCity = mall.stores.find((row) => row.storeId === storeId)?.shopType === ShopType.SameCity
  return {
    couponId: coupon.couponId,
    couponCode: `K${coupon.couponId}`,
    couponName: coupon.name,
    storeId,
    couponType,
    couponTypeValue: kinds[couponType],
    publishValue: couponType === CouponType.Freight && !value ? 0 : (randomMax ?? value).toFixed(2),
    randomMax,
    couponContent: couponContent(coupon),
    description: coupon.rules ?? '',
    effectiveStart: timeText(startTime),
    effectiveEnd: timeText(endTime),
    // Members can claim a coupon until five days before it expires.
    publishStartTime: timeText(startTime),
    publishEndTime: timeText(endTime - 5 * day),
    useType: coupon.goodsIds ? 2 : coupon.categoryIds ? 3 : 1,
    useTypeValue: scope(coupon),
    goodsIds: coupon.goodsIds?.join(','),
    cateIds: coupon.categoryIds?.join(','),
    useRange: sameCity ? 2 : 1,
    useRangeValue: sameCity ? '外卖券' : '购物券',
    // The coupon lists use different names for the same two values.
    isReceive: state,
    receivedState: state,
    state: CouponState.Receivable,
    remainNum: remain,
    publishNum: issued,
    receivedNum: held(mall, coupon, member),
    limitReceive: coupon.perMember ? 1 : 0,
    receivePercent: percent,
    robbedRate: percent,
    per: percent,
    have: percent,
    red_rach_max: 100,
  }
}

/** Coupons that members can claim. */
export const offered = (mall: Mall) => mall.coupons.filter((row) => row.issued && !row.isAutomatic)
export const storeCoupons = (mall: Mall, storeId: number) => offered(mall).filter((row) => row.storeId === storeId)
