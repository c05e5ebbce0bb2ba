import type { Coupon, MemberCoupon } from '../records'
import { categoryNamed } from './categories'
import { moving } from './moving'
import { specialGoods } from './specialGoods'

type Row = [name: string, storeId: number, couponType: Coupon['couponType'], value: number, limit: number, more?: Partial<Coupon>]

const rules = '每单限用一张，不与其他店铺优惠券同享；退款后券不退回。'
const gone = { issued: 200, remain: 0 }
const forTops = (...names: string[]) => ({ categoryIds: names.map((name) => categoryNamed(name).categoryId) })

/** Each row: name, store id (0 for the mall), type, value, minimum sum, and other fields. */
const rows = {
  // Coupons of the mall.
  mall: ['全场通用券', 0, 1, 10, 100, { rules }],
  mallDiscount: ['全场九折券', 0, 2, 9, 200, { rules }],
  mallRandom: ['手气红包', 0, 3, 1, 0, { randomMax: 20 }],
  /** Covers the whole freight. */
  mallFreight: ['免运费券', 0, 4, 0, 59],
  mallFreightAmount: ['运费立减券', 0, 4, 5, 0],
  /** Added to the member's coupons at the checkout. */
  automatic: ['新人见面礼', 0, 1, 5, 30, { isAutomatic: true }],
  mallGone: ['周末大额券', 0, 1, 100, 999, gone],
  forCategory: ['家电专享券', 0, 1, 50, 500, forTops('家用电器')],
  forGoods: ['爆款直降券', 0, 1, 30, 0, { goodsIds: [specialGoods.withReviews.goodsId, specialGoods.withVideo.goodsId] }],

  // Twelve coupons of one store, of which the goods page shows ten.
  store: ['店铺满减券', 1001, 1, 20, 199, { rules }],
  storeDiscount: ['店铺折扣券', 1001, 2, 8.5, 99, { rules }],
  storeRandom: ['店铺随机红包', 1001, 3, 1, 0, { randomMax: 8.8 }],
  storeFreight: ['店铺免运费券', 1001, 4, 0, 39],
  storeReceived: ['老客回馈券', 1001, 1, 15, 150],
  storeGone: ['限量秒抢券', 1001, 1, 60, 299, gone],
  /** Listed, but can't be claimed. */
  refused: ['会员日专享券', 1001, 1, 12.5, 100, { refusal: '该优惠券仅限会员日领取' }],
  storeMore1: ['满 300 减 30', 1001, 1, 30, 300],
  storeMore2: ['满 500 减 60', 1001, 1, 60, 500],
  storeMore3: ['满 800 减 100', 1001, 1, 100, 800],
  storeMore4: ['满 1500 减 200', 1001, 1, 200, 1500],
  storeMore5: ['满 3000 减 400', 1001, 1, 400, 3000],
  other: ['换季券', 1003, 1, 30, 299, { rules }],

  // Coupons of same-city stores, more than fit in a row.
  nearby: ['满 39 减 5', 790002, 1, 5, 39],
  nearbyReceived: ['到店常客券', 790002, 1, 3, 0],
  nearbyGone: ['开业大额券', 790002, 1, 20, 59, gone],
  nearbyDiscount: ['水果九折', 790002, 2, 9, 49, { rules }],
  nearbyRandom: ['手气红包', 790002, 3, 0.5, 0, { randomMax: 6 }],
  nearbyFreight: ['免配送费', 790002, 4, 0, 49],
  nearbyRefused: ['店庆券', 790003, 1, 8, 30, { refusal: '活动太火爆，请稍后再试' }],
  /** No limit per member. */
  nearbyMeal: ['工作餐立减', 790003, 1, 2, 20, { perMember: 0 }],

  // Free goods with an order at a same-city store. Member 1 already has the second coupon.
  freeDrink: ['免费气泡水券', 0, 1, 6, 0, { issued: 0, freeFor: 790012, goodsIds: [specialGoods.freeDrink.goodsId] }],
  freeSideDish: ['免费小菜券', 0, 1, 5, 0, { issued: 0, freeFor: 790014, goodsIds: [specialGoods.freeSideDish.goodsId] }],

  // No longer available. Only members who claimed these coupons earlier have them.
  used: ['五月券', 0, 1, 8, 80, { issued: 0 }],
  expired: ['春季券', 1001, 1, 18, 180, { issued: 0 }],

  // Coupons for other tabs of the coupon centre. Some tabs stay empty.
  forWear: ['换季焕新券', 0, 1, 20, 199, forTops('服饰鞋包', '美妆个护', '运动户外')],
  forHome: ['好好生活券', 0, 1, 15, 129, forTops('食品酒饮', '家居家纺', '母婴玩具')],
} satisfies Record<string, Row>

export type CouponName = keyof typeof rows
export const couponNames = Object.keys(rows) as CouponName[]
export const couponId = (name: CouponName) => 801 + couponNames.indexOf(name)

/** All coupons. Their start and end are computed from the current time. */
export const seedCoupons = (now: () => number): Coupon[] => couponNames.map((key) => {
  const [name, storeId, couponType, value, limit, more] = rows[key] as Row
  const days = key === 'expired' ? [-60, -10] : [-5, 25]
  const record = { couponId: couponId(key), name, storeId, couponType, value, limit, issued: 1000, remain: 640, perMember: 1, ...more }
  return moving(now, days[0] * 24, days[1] * 24, record)
})

/** Coupons that the member already has, at least one in each state. */
export const seedMemberCoupons = (now: number, memberId: number): MemberCoupon[] => {
  const copy = (name: CouponName, more: Partial<MemberCoupon> = {}): MemberCoupon =>
    ({ couponCode: `C${couponId(name)}${memberId}`, couponId: couponId(name), memberId, receivedAt: now - 86_400_000, ...more })
  return [copy('mall'), copy('storeReceived'), copy('nearbyReceived'), copy('mallFreight'), copy('automatic'), copy('freeSideDish'), copy('used', { usedAt: now - 3_600_000 }), copy('expired')]
}
