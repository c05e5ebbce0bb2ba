import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { storeNews, storeTemplates } from '../rules/notices'
import { known } from '../seed/known'
import { hour, timeText } from '../time'
import { currentBills } from './bills'
import { markRead } from './chat'

interface StoreNotice { receiveId: number, storeId: number, tplTypeCode: string, msgContent: string, link: object, time: number, isRead: boolean }

declare module '../mall' {
  interface Mall {
    storeNotices: StoreNotice[]
    /** Codes of the notifications that stores have switched off, by store id. */
    refusedStoreNotices: Record<number, string[]>
  }
}

type Row = [tplTypeCode: string, msgContent: string, link: object]

const { toShip, toShipInParts } = known.sellerOrders

/** Notifications for the store that sells phones: every type except consignment. */
const rowsFor = (mall: Mall, storeId: number): Row[] => {
  const bill = mall.bills.find((row) => row.storeId === storeId)
  return [
    ['seller_order_news', '您有一笔新订单，请尽快发货。', { orderSn: toShip }],
    ['bill_news', `结算单 ${bill?.billSn} 已生成，请核对并确认。`, { billSn: bill?.billSn }],
    ['seller_after_sale_news', '买家申请退货退款，请在三天内处理。', { afsSn: known.sellerAfterSales.returnToHandle }],
    ['goods_news', '您的商品库存不足，请及时补货。', { goodsId: mall.goods.find((row) => row.storeId === storeId)?.goodsId }],
    ['seller_system_news', '平台将于周日凌晨升级，届时暂停提现。', {}],
    ...Array.from({ length: 24 }, (_, index): Row => ['seller_order_news', `买家已付款，订单等待发货（第 ${24 - index} 笔）。`, { orderSn: toShipInParts }]),
  ]
}

export const seed = (mall: Mall) => {
  const now = mall.clock.now()
  mall.refusedStoreNotices = {}
  mall.storeNotices = rowsFor(mall, 1002).map(([tplTypeCode, msgContent, link], index) =>
    ({ receiveId: index + 1, storeId: 1002, tplTypeCode, msgContent, link, time: now - (index * 5 + 1) * hour, isRead: index > 7 }))
}

const ownOf = ({ mall, seller }: Context) => {
  currentBills(mall)
  return mall.storeNotices.filter(({ storeId }) => storeId === seller.storeId)
}

export const endpoints: Endpoints = {
  'GET v3/msg/seller/msg/msgListNum': (context) => Object.entries(storeNews).map(([tplTypeCode, msgName]) =>
    ({ tplTypeCode, msgName, msgNum: ownOf(context).filter((row) => row.tplTypeCode === tplTypeCode && !row.isRead).length })),
  'GET v3/msg/seller/msg/list': (context) => {
    const { data } = context
    return paged(ownOf(context).filter(({ tplTypeCode }) => !data.tplType || tplTypeCode === data.tplType), data, ({ link, time, isRead, storeId: _, ...row }) =>
      ({ ...row, tplTypeName: storeNews[row.tplTypeCode], msgSendTime: timeText(time), msgState: isRead ? 1 : 0, msgLinkInfo: JSON.stringify(link) }))
  },
  'POST v3/msg/seller/msg/read': (context) => {
    const { mall, seller, data } = context
    const isAll = data.isAllRead === 'true'
    const ids = (data.receiveIds ?? '').split(',')
    for (const row of ownOf(context)) row.isRead ||= isAll || ids.includes(String(row.receiveId))
    const members = new Set(mall.chatMessages.filter(({ storeId }) => isAll && storeId === seller.storeId).map(({ memberId }) => memberId))
    for (const memberId of members) markRead(mall, { memberId, storeId: seller.storeId }, 2)
    return told('已全部标记为已读')
  },
  'GET v3/msg/seller/msg/setting/mobileList': ({ mall, seller }) => Object.entries(storeTemplates).map(([tplName, rows]) => ({
    tplName,
    storeTplList: rows.map(([name, tplCode]) => ({ tplName: name, tplCode, isReceive: mall.refusedStoreNotices[seller.storeId]?.includes(tplCode) ? 0 : 1 })),
  })),
  'POST v3/msg/seller/msg/setting/isReceive': ({ mall, seller, data }) => {
    if (!Object.values(storeTemplates).flat().some(([, tplCode]) => tplCode === data.tplCode)) refuse('消息模板不存在')
    const others = (mall.refusedStoreNotices[seller.storeId] ?? []).filter((code) => code !== data.tplCode)
    mall.refusedStoreNotices[seller.storeId] = data.isReceive === '1' ? others : [...others, data.tplCode]
    return told('设置成功')
  },
}
