import { ActivityState } from '@/api/codes/promotion'
import { refuse, told, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { changePoints } from '../rules/payments'
import { day, dayText, timeText } from '../time'

interface SignActivity {
  /** Midnight of the first day. */
  startTime: number
  days: number
  isShared: boolean
}

declare module '../mall' {
  interface Mall {
    /** The daily check-in; undefined if there is none at the moment. */
    signActivity?: SignActivity
    /** Daily check-ins of members. */
    signs: { memberId: number, time: number }[]
    /** Ids of the members who have joined the event that takes place offline. */
    offlineVisitors: Set<number>
  }
}

/** The daily check-in began six days ago. Since then, all members have checked in every day. Only member 4 hasn't checked in today, and therefore sees the reminder. */
export const seed = (mall: Mall) => {
  const now = mall.clock.now()
  mall.signActivity = { startTime: new Date(now).setHours(0, 0, 0, 0) - 6 * day, days: 14, isShared: true }
  mall.signs = mall.members.flatMap(({ memberId }) =>
    [0, 1, 2, 3, 4, 5, 6].filter((ago) => ago || memberId !== 4).map((ago) => ({ memberId, time: now - ago * day })))
  mall.offlineVisitors = new Set()
}

const perSign = 10
const bonus = { continueNum: 7, bonusIntegral: 50 }

const signedDays = (mall: Mall, member: number) =>
  new Set(mall.signs.filter(({ memberId }) => memberId === member).map(({ time }) => dayText(time)))

const stateOf = ({ startTime, days }: SignActivity, now: number) =>
  now < startTime ? ActivityState.Upcoming : now < startTime + days * day ? ActivityState.Running : ActivityState.Over

export const endpoints: Endpoints = {
  'GET v3/promotion/front/sign/activity/detail': ({ mall, member, now }) => {
    const activity = mall.signActivity ?? refuse('暂无签到活动')
    const signed = signedDays(mall, member.memberId)
    const { startTime, days, isShared } = activity
    return {
      signActivityId: 1,
      activityState: stateOf(activity, now),
      startTime: timeText(startTime),
      endTime: timeText(startTime + days * day),
      integralPerSign: perSign,
      ...bonus,
      bonusVoucher: 0,
      bonusRules: '活动期间每天可签到一次，获得 10 积分。\n连续签到 7 天，额外奖励 50 积分。\n中断后重新计算连续天数。',
      isRemind: 1,
      isSign: signed.has(dayText(now)) ? 2 : 1,
      notice: { imgPath: '' },
      memberSignInfoList: Array.from({ length: days }, (_, index) => dayText(startTime + index * day))
        .map((date) => ({ date, signRecordState: signed.has(date) ? 2 : 1 })),
      ...isShared && { share: { shareTitle: '每日签到领积分', shareDesc: '和我一起签到吧', shareImgUrl: '/images/logo.png' } },
    }
  },

  'POST v3/promotion/front/sign/activity/doSign': ({ mall, member, now }) => {
    if (!mall.signActivity || stateOf(mall.signActivity, now) !== ActivityState.Running) refuse('签到活动未开始或已结束')
    const signed = signedDays(mall, member.memberId)
    if (signed.has(dayText(now))) refuse('今日已签到')
    mall.signs.push({ memberId: member.memberId, time: now })
    changePoints(mall, member, perSign, '每日签到', '签到赠送积分')
    let run = 1
    while (signed.has(dayText(now - run * day))) run += 1
    if (run % bonus.continueNum === 0) changePoints(mall, member, bonus.bonusIntegral, '连续签到', `连续签到 ${bonus.continueNum} 天奖励`)
    return told('签到成功')
  },

  'GET v3/promotion/front/offlineActivity/display': ({ mall, visitor, data }) => {
    if (visitor && data.triggerJoin === 'true') mall.offlineVisitors.add(visitor.memberId)
    return visitor && mall.offlineVisitors.has(visitor.memberId) ? { activityImage: '' } : undefined
  },
}
