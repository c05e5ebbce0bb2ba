import { ShopType } from '@/api/codes/goods'
import { ReceivedState } from '@/api/codes/promotion'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Coupon, MemberCoupon } from '../records'
import { couponContent, couponRow, offered, receiveState, storeCoupons } from '../rules/coupons'
import { categories } from '../seed/categories'
import { seedCoupons, seedMemberCoupons } from '../seed/coupons'

declare module '../mall' {
  interface Mall {
    coupons: Coupon[]
    memberCoupons: MemberCoupon[]
  }
}

export const seed = (mall: Mall) => {
  mall.coupons = seedCoupons(mall.clock.now)
  mall.memberCoupons = seedMemberCoupons(mall.clock.now(), 1)
  mall.memberFigures.couponNum = (member) => mall.memberCoupons.filter((copy) => copy.memberId === member.memberId && useState(mall, copy) === 1).length
}

const useState = (mall: Mall, { couponId, usedAt }: MemberCoupon) =>
  usedAt ? 2 : mall.coupons.find((row) => row.couponId === couponId)!.endTime < mall.clock.now() ? 3 : 1

const receive = ({ mall, data, member }: Context) => {
  const coupon = mall.coupons.find((row) => row.couponId === Number(data.couponId)) ?? refuse('优惠券不存在')
  if (coupon.refusal) refuse(coupon.refusal)
  const state = receiveState(mall, coupon, member)
  if (state !== ReceivedState.Claimable) refuse(state === ReceivedState.Claimed ? '您已领取过该优惠券' : '优惠券已被领完')
  coupon.remain--
  const value = coupon.randomMax && +(coupon.value + Math.random() * (coupon.randomMax - coupon.value)).toFixed(2)
  mall.memberCoupons.unshift({
    couponCode: `C${coupon.couponId}-${member.memberId}-${mall.memberCoupons.length}`,
    couponId: coupon.couponId,
    memberId: member.memberId,
    receivedAt: mall.clock.now(),
    value,
  })
  return told('领取成功', { publishValue: value ?? coupon.value, couponContent: couponContent(coupon) })
}

export const endpoints: Endpoints = {
  'GET v3/promotion/front/coupon/storeCouponList': ({ mall, data, visitor }) =>
    paged(storeCoupons(mall, Number(data.storeId)), data, (coupon) => couponRow(mall, coupon, visitor)),

  'GET v3/promotion/front/coupon/receiveCoupon': receive,

  'GET v3/promotion/front/coupon/couponCenter': ({ mall, data, visitor }) => {
    const categoryId = Number(data.categoryId)
    const rows = offered(mall).filter((row) =>
      categoryId ? row.categoryIds?.includes(categoryId) : data.isSelected !== 'true' || !row.storeId)
    const { list: couponList, pagination } = paged(rows, data, (coupon) => couponRow(mall, coupon, visitor))
    const categoryList = categories.filter((row) => row.grade === 1 && row.shopType === ShopType.Ordinary).map(({ categoryName, ...row }) => ({ categoryId: row.categoryId, categoryName }))
    return { categoryList, couponList, pagination }
  },

  'GET v3/promotion/front/coupon/list': ({ mall, data, member }) => {
    const copies = mall.memberCoupons.filter((copy) => copy.memberId === member.memberId && useState(mall, copy) === Number(data.useState || 1))
    return paged(copies, data, (copy) => ({
      ...couponRow(mall, mall.coupons.find((row) => row.couponId === copy.couponId)!, member),
      ...copy.value && { publishValue: copy.value.toFixed(2) },
      couponMemberId: copy.couponCode,
      useState: useState(mall, copy),
    }))
  },
}
