import { AnswerState } from '@/api/codes/answer'
import { paged, refuse, told, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { memberNews, memberTemplates } from '../rules/notices'
import { known } from '../seed/known'
import { hour, timeText } from '../time'
import { bearer } from '../tokens'
import { markRead } from './chat'

interface Notice { receiveId: number, memberId: number, tplTypeCode: string, tplName: string, msgContent: string, link: object, time: number, isRead: boolean }

declare module '../mall' {
  interface Mall {
    notices: Notice[]
    /** Codes of the notifications that members have switched off, by member id. */
    refusedNotices: Record<number, string[]>
  }
}

type Row = [tplTypeCode: string, tplName: string, msgContent: string, link: object]

const rows = (): Row[] => [
  ['order_news', '商品已发货', '您的订单已经发出，请留意查收。', { type: 'order_news', orderSn: known.orders.shipped }],
  ['assets_news', '余额变动', '您的账户余额增加 100.00 元。', { type: 'balance_change' }],
  ['assets_news', '优惠券到账', '一张满减优惠券已经放入您的卡包。', { type: 'coupon_news' }],
  ['assets_news', '领券中心上新', '今日好券限量领取，先到先得。', { type: 'coupon_center' }],
  ['assets_news', '积分变动', '签到获得 10 积分。', { type: 'integral_change' }],
  ['after_sale_news', '退款进度', '您的退款申请已通过，款项将原路退回。', { type: 'refund_news' }],
  ['after_sale_news', '退货进度', '商家已同意退货，请尽快寄回商品。', { type: 'return_news' }],
  ['appointment_news', '预约商品开售', '您预约的商品即将开售，快去看看吧。', { type: 'appointment_news', ...known.goods.plain }],
  ['system_news', '服务协议更新', '我们更新了用户服务协议，欢迎了解。', {}],
  // Older notifications, so that the list has several pages.
  ...Array.from({ length: 24 }, (): Row => ['order_news', '订单付款成功', '您的订单已付款，商家正在备货。', { type: 'order_news', orderSn: known.orders.toShip }]),
]

export const seed = (mall: Mall) => {
  const now = mall.clock.now()
  mall.refusedNotices = {}
  mall.notices = rows().map(([tplTypeCode, tplName, msgContent, link], index) => ({
    receiveId: index + 1, memberId: 1, tplTypeCode, tplName, msgContent, link, time: now - (index * 7 + 1) * hour, isRead: index > 5,
  }))
}

const ownOf = ({ notices }: Mall, { memberId }: { memberId: number }) => notices.filter((row) => row.memberId === memberId)

export const endpoints: Endpoints = {
  // Sellers also use this endpoint, with their own token.
  'GET v3/msg/front/msg/msgListNum': ({ mall, headers }) => {
    const member = bearer(mall, headers.authorization) ?? refuse('请先登录', AnswerState.LoginEnded)
    return Object.entries(memberNews).map(([tplTypeCode, msgName]) => ({
      tplTypeCode, msgName, msgNum: ownOf(mall, member).filter((row) => row.tplTypeCode === tplTypeCode && !row.isRead).length,
    }))
  },
  'GET v3/msg/front/msg/msgList': ({ mall, member, data }) =>
    paged(ownOf(mall, member).filter(({ tplTypeCode }) => !data.tplType || tplTypeCode === data.tplType), data, ({ link, time, isRead, ...row }) =>
      ({ ...row, msgSendTime: timeText(time), msgState: isRead ? 1 : 0, msgLinkInfo: JSON.stringify(link) })),
  'POST v3/msg/front/msg/read': ({ mall, member, data }) => {
    const isAll = data.isAllRead === 'true'
    const ids = (data.receiveIds ?? '').split(',')
    for (const row of ownOf(mall, member)) row.isRead ||= isAll || ids.includes(String(row.receiveId))
    const stores = new Set(mall.chatMessages.filter(({ memberId }) => isAll && memberId === member.memberId).map(({ storeId }) => storeId))
    for (const storeId of stores) markRead(mall, { memberId: member.memberId, storeId }, 1)
    return told('已全部标记为已读')
  },
  'GET v3/msg/front/msg/setting/list': ({ mall, member }) => Object.entries(memberTemplates).map(([tplName, rows]) => ({
    tplName,
    memberTplList: rows.map(([name, tplCode]) => ({ tplName: name, tplCode, isReceive: mall.refusedNotices[member.memberId]?.includes(tplCode) ? 0 : 1 })),
  })),
  'POST v3/msg/front/msg/setting/isReceive': ({ mall, member, data }) => {
    if (!Object.values(memberTemplates).flat().some(([, tplCode]) => tplCode === data.tplCode)) refuse('消息模板不存在')
    const others = (mall.refusedNotices[member.memberId] ?? []).filter((code) => code !== data.tplCode)
    mall.refusedNotices[member.memberId] = data.isReceive === '1' ? others : [...others, data.tplCode!]
    return told('设置成功')
  },
}
