/** Types of notifications for members and stores, and the notifications that can be switched off. */
import type { Mall } from '../mall'

type Templates = Record<string, [tplName: string, tplCode: string][]>

export const memberNews: Record<string, string> = { system_news: '系统消息', order_news: '订单消息', assets_news: '资产消息', appointment_news: '预约消息', after_sale_news: '售后消息' }
export const memberTemplates: Templates = {
  订单消息: [['订单付款成功', 'order_payment'], ['商品已发货', 'order_deliver'], ['订单自动收货提醒', 'order_receive']],
  资产消息: [['余额变动', 'balance_change'], ['优惠券即将到期', 'coupon_expire'], ['积分变动', 'integral_change']],
  售后消息: [['退款进度', 'refund_news'], ['退货进度', 'return_news']],
}

export const storeNews: Record<string, string> = {
  seller_system_news: '系统消息', seller_order_news: '订单消息', goods_news: '商品消息', bill_news: '结算消息', seller_after_sale_news: '售后消息', consignment_news: '代销消息',
}
export const storeTemplates: Templates = {
  订单消息: [['新订单提醒', 'seller_new_order'], ['买家取消订单', 'seller_cancel_order'], ['买家确认收货', 'seller_receive_order']],
  商品消息: [['商品审核结果', 'seller_goods_audit'], ['商品违规下架', 'seller_goods_lower'], ['库存预警', 'seller_goods_stock']],
  售后消息: [['新的退款申请', 'seller_refund'], ['新的退货申请', 'seller_return']],
  结算消息: [['结算单已生成', 'seller_bill_new'], ['结算完成', 'seller_bill_done']],
}

const messageOf = (news: Record<string, string>, templates: Templates, code: string) => {
  const [kind, rows] = Object.entries(templates).find(([, group]) => group.some(([, tplCode]) => tplCode === code))!
  return { tplTypeCode: Object.keys(news).find((name) => news[name] === kind)!, tplName: rows.find(([, tplCode]) => tplCode === code)![0] }
}

/** Notifies a member, unless the member has switched this notification off. */
export const tellMember = (mall: Mall, memberId: number, tplCode: string, msgContent: string, link: object) => {
  if (mall.refusedNotices[memberId]?.includes(tplCode)) return
  mall.notices.unshift({ receiveId: mall.notices.length + 1, memberId, ...messageOf(memberNews, memberTemplates, tplCode), msgContent, link, time: mall.clock.now(), isRead: false })
}

/** Notifies a store, unless it has switched this notification off. */
export const tellStore = (mall: Mall, storeId: number, tplCode: string, msgContent: string, link: object) => {
  if (mall.refusedStoreNotices[storeId]?.includes(tplCode)) return
  const { tplTypeCode } = messageOf(storeNews, storeTemplates, tplCode)
  mall.storeNotices.unshift({ receiveId: mall.storeNotices.length + 1, storeId, tplTypeCode, msgContent, link, time: mall.clock.now(), isRead: false })
}
