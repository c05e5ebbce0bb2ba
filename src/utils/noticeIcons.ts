import { asset } from './imageUrl'

const icons: Record<string, string> = {
  system_news: 'member/icon60', order_news: 'member/icon20', assets_news: 'member/icon10', appointment_news: 'member/icon70', after_sale_news: 'member/icon30',
  seller_system_news: 'member/icon60', seller_order_news: 'pickup/msg_order_icon', goods_news: 'pickup/msg_goods_icon', bill_news: 'pickup/msg_settlement_icon',
  seller_after_sale_news: 'member/icon30', consignment_news: 'pickup/msg_consignment_icon',
}

/** Icon for a category of notifications to members or sellers; undefined for an unknown category. */
export const noticeIcon = (tplTypeCode: string) =>
  Object.hasOwn(icons, tplTypeCode) ? asset(`${icons[tplTypeCode]}.png`) : undefined
