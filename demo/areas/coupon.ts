import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Coupon, Member, MemberCoupon } from '../records'
import { categories } from '../seed/categories'
import { seedCoupons, seedMemberCoupons } from '../seed/coupons'
import { timeText } from '../time'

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

const held = (mall: Mall, { couponId }: Coupon, member?: Member) =>
  mall.memberCoupons.filter((copy) => copy.couponId === couponId && copy.memberId === member?.memberId).length

/** 1 can be received, 2 received, 3 none left. */
export const receiveState = (mall: Mall, coupon: Coupon, member?: Member) =>
  coupon.perMember && held(mall, coupon, member) >= coupon.perMember ? 2 : coupon.remain ? 1 : 3

const kinds = { 1: '满减券', 2: '折扣券', 3: '随机金额券', 4: '运费券' }

export const couponContent = ({ limit }: Coupon) => limit ? `满${limit}元可用` : '无门槛'

const scope = ({ goodsIds, categoryIds, storeId }: Coupon) =>
  goodsIds ? '限指定商品可用' : categoryIds ? '限指定分类可用' : storeId ? '店铺通用' : '全平台通用'

/** A coupon as every list of coupons reads it. */
export const couponRow = (mall: Mall, coupon: Coupon, member?: Member) => {
  const { couponType, storeId, randomMax, value, issued, remain, startTime, endTime } = coupon
  const state = receiveState(mall, coupon, member)
  const percent = Math.round((1 - remain / (issued || 1)) * 100)
  const sameCity = mall.stores.find((row) => row.storeId === storeId)?.shopType === 2
  return {
    couponId: coupon.couponId,
    couponCode: `K${coupon.couponId}`,
    couponName: coupon.name,
    storeId,
    couponType,
    couponTypeValue: kinds[couponType],
    publishValue: couponType === 4 && !value ? 0 : (randomMax ?? value).toFixed(2),
    randomMax,
    couponContent: couponContent(coupon),
    description: coupon.rules ?? '',
    effectiveStart: timeText(startTime),
    effectiveEnd: timeText(endTime),
    publishStartTime: timeText(startTime),
    publishEndTime: timeText(endTime),
    useType: coupon.goodsIds ? 2 : coupon.categoryIds ? 3 : 1,
    useTypeValue: scope(coupon),
    goodsIds: coupon.goodsIds?.join(','),
    cateIds: coupon.categoryIds?.join(','),
    useRange: sameCity ? 2 : 1,
    useRangeValue: sameCity ? '外卖券' : '购物券',
    // Every list has its own names for who has it and how many are gone.
    isReceive: state,
    receivedState: state,
    state: 3,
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

/** What is still given out. */
const offered = (mall: Mall) => mall.coupons.filter((row) => row.issued && !row.isAutomatic)
export const storeCoupons = (mall: Mall, storeId: number) => offered(mall).filter((row) => row.storeId === storeId)

const useState = (mall: Mall, { couponId, usedAt }: MemberCoupon) =>
  usedAt ? 2 : mall.coupons.find((row) => row.couponId === couponId)!.endTime < mall.clock.now() ? 3 : 1

const receive = ({ mall, data, member }: Context) => {
  const coupon = mall.coupons.find((row) => row.couponId === Number(data.couponId)) ?? refuse('优惠券不存在')
  if (coupon.refusal) refuse(coupon.refusal)
  const state = receiveState(mall, coupon, member)
  if (state !== 1) refuse(state === 2 ? '您已领取过该优惠券' : '优惠券已被领完')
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
    const categoryList = categories.filter((row) => row.grade === 1 && row.shopType === 1).map(({ categoryName, ...row }) => ({ categoryId: row.categoryId, categoryName }))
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
