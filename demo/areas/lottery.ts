import { PrizeType, RuleType } from '@/api/codes/lottery'
import { CouponType } from '@/api/codes/promotion'
import type { DrawResult } from '@/api/lottery'
import { paged, refuse, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member } from '../records'
import { changePoints } from '../rules/payments'
import { couponId } from '../seed/coupons'
import { seedDraws, type Draw, type DrawPrize } from '../seed/draws'
import { dayText, timeText } from '../time'

interface Drawn { drawId: number, memberId: number, prize?: DrawPrize, time: number }

declare module '../mall' {
  interface Mall {
    draws: Draw[]
    /** Results of all draws, the newest first. */
    drawn: Drawn[]
    /** Random number from 0 to 1 that decides the next draw: below 0.8 it wins, and the value selects the prize. */
    luck: () => number
  }
}

export const seed = (mall: Mall) => {
  mall.draws = seedDraws(mall.clock.now())
  mall.drawn = []
  mall.luck = Math.random
}

const drawOf = ({ mall, data }: Context) => mall.draws.find(({ drawId }) => drawId === Number(data.drawId)) ?? refuse('抽奖活动不存在')

const remaining = (mall: Mall, { drawId, isDaily, ruleNum }: Draw, member: Member) => {
  const today = dayText(mall.clock.now())
  return ruleNum - mall.drawn.filter((row) => row.drawId === drawId && row.memberId === member.memberId && (!isDaily || dayText(row.time) === today)).length
}

/** Invented winners: a new one every twelve seconds since the draw's start. */
const winners = ({ prizes, startTime }: Draw, now: number) => {
  const count = Math.floor((now - startTime) / 12_000)
  return Array.from({ length: Math.max(0, Math.min(count, 4)) }, (_, index) => {
    const winId = count - index
    return { winId, memberNameHide: `${'林陈苏周许何唐'[winId % 7]}**`, prizeName: prizes[winId % prizes.length].prizeName }
  })
}

const grant = (mall: Mall, member: Member, { points, coupon, prizeName }: DrawPrize): Partial<DrawResult> => {
  if (points) {
    changePoints(mall, member, points, '抽奖', '抽奖获得积分')
    return { prizeType: PrizeType.Points, description: `${points}积分` }
  }
  const { couponType, value, randomMax } = mall.coupons.find((row) => row.couponId === couponId(coupon!))!
  const drawn = couponType === CouponType.RandomAmount ? Math.ceil(mall.luck() * (randomMax ?? value)) : undefined
  mall.memberCoupons.unshift({ couponCode: `D${mall.drawn.length}${member.memberId}`, couponId: couponId(coupon!), memberId: member.memberId, receivedAt: mall.clock.now(), value: drawn })
  return { prizeType: 2, couponType, publishValue: couponType === CouponType.Discount ? value * 10 : value, description: `${drawn ?? value}元${prizeName}` }
}

export const endpoints: Endpoints = {
  'GET v3/promotion/front/draw/detail': (context) => {
    const { drawId, drawType, name, startTime, endTime, isDaily, ruleNum, integralUse, prizes } = drawOf(context)
    return {
      drawId,
      drawType,
      drawTypeValue: name,
      startTime: timeText(startTime),
      endTime: timeText(endTime),
      ruleType: isDaily ? RuleType.Day : 2,
      ruleNum,
      integralUse,
      drawDescription: '奖品以实际到账为准，积分和优惠券在中奖后立即发放。',
      backgroundImageUrl: '',
      availableButtonImageUrl: '',
      chanceOutButtonImageUrl: '',
      losePrizeImageUrl: '',
      losePrizeDescription: '',
      drawPrizeVOList: prizes.map(({ prizeId, prizeName, points }) => ({ prizeId, prizeName, prizeImageUrl: '', prizeType: points ? PrizeType.Points : 2 })),
    }
  },
  'GET v3/promotion/front/draw/integral': (context) =>
    ({ integral: context.member.integral, remainNum: Math.max(0, remaining(context.mall, drawOf(context), context.member)) }),
  'GET v3/promotion/front/draw/winList': (context) => winners(drawOf(context), context.now),

  'POST v3/promotion/front/draw/doDraw': (context) => {
    const { mall, member, now } = context
    const draw = drawOf(context)
    if (now < draw.startTime || now > draw.endTime) refuse('活动未开始或已结束')
    if (remaining(mall, draw, member) <= 0) refuse('您的抽奖次数已用完')
    if (member.integral < draw.integralUse) refuse('您的抽奖积分不足')
    if (draw.integralUse) changePoints(mall, member, -draw.integralUse, '抽奖', '抽奖消耗积分')
    const luck = mall.luck()
    const prize = luck < 0.8 ? draw.prizes[Math.floor(luck / 0.8 * draw.prizes.length)] : undefined
    mall.drawn.unshift({ drawId: draw.drawId, memberId: member.memberId, prize, time: now })
    if (!prize) return { isPrize: 0, prizeName: '谢谢参与' }
    return { isPrize: 1, prizeId: prize.prizeId, prizeName: prize.prizeName, ...grant(mall, member, prize) }
  },

  'GET v3/promotion/front/draw/drawRecordList': ({ mall, member, data }) => paged(
    mall.drawn.filter((row) => row.prize && row.memberId === member.memberId && row.drawId === Number(data.drawId)),
    data,
    ({ prize, time }) => ({ prizeType: prize!.points ? PrizeType.Points : 2, description: prize!.prizeName, recordTime: timeText(time) }),
  ),
}
