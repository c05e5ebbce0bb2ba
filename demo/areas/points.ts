import { paged, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { day, timeText } from '../time'

interface PointsChange { memberId: number, value: number, typeDesc: string, description: string, time: number }

declare module '../mall' {
  interface Mall {
    /** Changes of the members' points, the newest first. Negative values are spent points. */
    pointsLog: PointsChange[]
  }
}

/** Member 1 has earned points on 25 days and spent none. */
export const seed = (mall: Mall) => {
  mall.pointsLog = Array.from({ length: 25 }, (_, index) => ({
    memberId: 1,
    ...index % 5 ? { value: 10, typeDesc: '每日签到', description: '签到赠送积分' } : { value: 68 + index, typeDesc: '购物赠送', description: '订单完成赠送积分' },
    time: mall.clock.now() - (index + 1) * day,
  }))
}

export const endpoints: Endpoints = {
  'GET v3/member/front/integralLog/getMemberIntegral': ({ member }) => ({ memberIntegral: member.integral }),
  'POST v3/member/front/integralLog/list': ({ mall, member, data }) => paged(
    mall.pointsLog.filter(({ memberId, value }) => memberId === member.memberId && value > 0 === (data.type === '1')),
    data,
    ({ value, typeDesc, description, time }) => ({ value: Math.abs(value), typeDesc, description, createTime: timeText(time) }),
  ),
}
