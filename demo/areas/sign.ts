import type { Endpoints } from '../answer'
import type { Mall } from '../mall'
import { day, dayText, timeText } from '../time'

declare module '../mall' {
  interface Mall {
    /** Who signed in for points, and when. */
    signs: { memberId: number, time: number }[]
    /** Who takes part in the activity at the shop. */
    offlineVisitors: Set<number>
  }
}

/** Of the seeded members only the fourth has yet to sign in today, and is reminded of it. */
export const seed = (mall: Mall) => {
  mall.signs = mall.members.filter(({ memberId }) => memberId !== 4).map(({ memberId }) => ({ memberId, time: mall.clock.now() }))
  mall.offlineVisitors = new Set()
}

export const endpoints: Endpoints = {
  'GET v3/promotion/front/sign/activity/detail': ({ mall, member, now, origin }) => {
    const days = mall.signs.filter(({ memberId }) => memberId === member.memberId).map(({ time }) => dayText(time))
    return {
      signActivityId: 1,
      activityState: 2,
      startTime: timeText(now - 10 * day),
      endTime: timeText(now + 20 * day),
      integralPerSign: 10,
      continueNum: 7,
      bonusIntegral: 50,
      bonusVoucher: 0,
      bonusRules: '连续签到 7 天，额外奖励 50 积分。',
      isRemind: 1,
      isSign: days.includes(dayText(now)) ? 2 : 1,
      notice: { imgPath: '' },
      memberSignInfoList: days.map((date) => ({ date, signRecordState: 2 })),
      share: { shareTitle: '每日签到领积分', shareDesc: '和我一起签到吧', shareImgUrl: `${origin}/images/logo.png` },
    }
  },

  'GET v3/promotion/front/offlineActivity/display': ({ mall, visitor, data }) => {
    if (visitor && data.triggerJoin === 'true') mall.offlineVisitors.add(visitor.memberId)
    return visitor && mall.offlineVisitors.has(visitor.memberId) ? { activityImage: '' } : undefined
  },
}
