import { AnswerState } from '@/api/codes/answer'
import { OrderState, PayState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import { CouponType } from '@/api/codes/promotion'
import type { LevelCoupon, LevelRow, SavedGoods } from '@/api/membership'
import { refuse, told, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member, Payment } from '../records'
import { yuan } from '../rules/money'
import { closedWhy, findPayment, openPayment, pay } from '../rules/payments'
import { day, dayText, timeText } from '../time'

interface SuperOrder { memberId: number, planType: number, payment: Payment }

declare module '../mall' {
  interface Mall { superOrders: SuperOrder[] }
}

export const seed = (mall: Mall) => {
  mall.superOrders = []
  mall.memberFigures.totalSaveAmount = (member) => savingsOf(mall, member).totalSaveAmount
}

const plans = [
  { payType: 1, payTypeValue: '月卡', needPay: 15, unit: '月', saveAmount: 0, days: 30 },
  { payType: 2, payTypeValue: '季卡', needPay: 39, unit: '季', saveAmount: 6, days: 90 },
  { payType: 3, payTypeValue: '年卡', needPay: 128, unit: '年', saveAmount: 52, days: 365 },
]
const planOf = (payType: unknown) => plans.find((plan) => plan.payType === Number(payType)) ?? refuse('套餐不存在')

const levelsAt = (now: number): LevelRow[] => {
  const coupon = (couponType: CouponType, couponTypeValue: string, publishValue: number, couponName: string): LevelCoupon => ({
    couponType,
    couponTypeValue,
    publishValue,
    couponName,
    couponContent: couponType === CouponType.Freight ? '全场可用' : '满 99 元可用',
    description: '升级当月发放',
    effectiveStart: timeText(now),
    effectiveEnd: timeText(now + 30 * day),
  })
  const level = (rank: number, levelName: string, growthValue: number, amount: number, freight: number, multiple: number): LevelRow => ({
    level: rank,
    levelName,
    growthValue,
    couponEnable: amount ? 1 : 0,
    couponList: amount ? [coupon(1, '满减券', amount, '升级礼券'), coupon(2, '折扣券', 90, '升级折扣'), coupon(1, '满减券', 5, '升级小券')] : [],
    freightCouponEnable: freight ? 1 : 0,
    freightCouponList: Array.from({ length: freight }, () => coupon(4, '运费券', 0, '免运费')),
    integralMultipleEnable: multiple > 1 ? 1 : 0,
    integralMultipleValue: multiple,
  })
  return [
    level(3, '黄金会员', 2000, 30, 2, 1.5),
    level(1, '注册会员', 0, 0, 0, 1),
    level(2, '白银会员', 500, 10, 1, 1.2),
    level(4, '铂金会员', 5000, 50, 4, 2),
    level(5, '钻石会员', 20000, 100, 8, 3),
  ]
}

/** Amount that a paid membership has saved on shipped and completed orders. */
const savingsOf = (mall: Mall, member: Member) => {
  const months = new Map<string, SavedGoods[]>()
  const orders = mall.orders.filter((order) => member.superUntil && order.memberId === member.memberId && isAmong(order.state, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Completed))
  for (const { createdAt, lines } of orders.sort((one, other) => other.createdAt - one.createdAt)) {
    const [year, month] = dayText(createdAt).split('-')
    const rows = lines.filter(({ isGift }) => !isGift).map(({ productImage, goodsName, specValues, num, price }) =>
      ({ productImage, goodsName, specValues, productNum: num, productSaveAmount: yuan(price * num * 0.05) }))
    months.set(`${year}年${month}月`, [...months.get(`${year}年${month}月`) ?? [], ...rows])
  }
  const sum = (rows: SavedGoods[]) => yuan(rows.reduce((all, row) => all + Number(row.productSaveAmount), 0))
  const record = (rows: SavedGoods[]) => ({ monthTotalSaveAmount: sum(rows), monthSaveProductVO: rows })
  const [year, month] = dayText(mall.clock.now()).split('-')
  const current = months.get(`${year}年${month}月`)
  return {
    totalSaveAmount: sum([...months.values()].flat()),
    currentMonthSaveAmount: sum(current ?? []),
    totalSaveRecord: Object.fromEntries([...months].map(([label, rows]) => [label, record(rows)])),
    currentMonthSaveRecord: current ? record(current) : {},
  }
}

const openOrderOf = (mall: Mall, { memberId }: Member) =>
  mall.superOrders.find((order) => order.memberId === memberId && !closedWhy(mall, order.payment))

const payInfoOf = (member: Member, { planType, payment: { paySn, amount } }: SuperOrder) =>
  ({ paySn, needPay: amount, balanceAvailable: member.balance, payType: planType, payTypeValue: planOf(planType).payTypeValue })

const ownPayment = (mall: Mall, { memberId }: Member, paySn: string) => {
  const payment = findPayment(mall, paySn)
  return payment.memberId === memberId ? payment : refuse('支付单不存在')
}

export const endpoints: Endpoints = {
  'GET v3/member/front/memberLevel/levelList': ({ now }) => levelsAt(now),
  'GET v3/member/front/memberLevel/getInfo': ({ mall, member, now }) => {
    const memberLevelList = levelsAt(now)
    const reached = memberLevelList.filter(({ growthValue }) => growthValue <= member.growth)
    return {
      memberAvatar: member.memberAvatar,
      memberGrowthValue: member.growth,
      memberLevelList,
      currentLevel: reached.sort((one, other) => other.growthValue - one.growthValue)[0],
      isInfoCompleted: Boolean(member.memberTrueName && member.memberBirthday && member.gender),
      isSignCompleted: mall.signs.some((sign) => sign.memberId === member.memberId && dayText(sign.time) === dayText(now)),
    }
  },

  'GET v3/member/front/memberSetting/rights': () => ({ superAmount: 188, freightAmount: 24 }),
  'POST v3/member/front/memberSuper/saveRecord': ({ mall, member }) => savingsOf(mall, member),

  'GET v3/member/front/memberSuper/pay/superPayInfo': () => plans,
  'POST v3/member/front/memberSuper/pay/buySuper': ({ mall, member, data, now }) => {
    const { needPay, payType, days } = planOf(data.payType)
    const open = openOrderOf(mall, member)
    if (open) refuse('您有待支付的会员订单', AnswerState.UnpaidMembership, payInfoOf(member, open))
    const payment = openPayment(mall, member, needPay, {}, () => void (member.superUntil = Math.max(member.superUntil ?? 0, now) + days * day))
    const order = { memberId: member.memberId, planType: payType, payment }
    mall.superOrders.push(order)
    return payInfoOf(member, order)
  },
  'POST v3/member/front/memberSuper/pay/cancelPay': ({ mall, member, data }) => {
    const payment = ownPayment(mall, member, data.paySn)
    if (payment.state === PayState.Paid) refuse('订单已支付，无法取消')
    payment.state = PayState.Failed
    return told('取消成功')
  },
  'POST v3/member/front/memberSuper/pay/doPay': ({ mall, member, data }) => pay(mall, member, ownPayment(mall, member, data.paySn), data),
  'GET v3/member/front/memberSuper/pay/superPaySuccess': ({ mall, member, data }) => {
    if (ownPayment(mall, member, data.paySn).state !== PayState.Paid) refuse('订单未支付')
    const { planType } = mall.superOrders.find(({ payment }) => payment.paySn === data.paySn) ?? refuse('会员订单不存在')
    return { payTypeValue: planOf(planType).payTypeValue, superExpirationTime: timeText(member.superUntil!) }
  },
}
