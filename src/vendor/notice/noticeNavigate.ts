import type { SellerMessage } from '@/api/sellerMsg'
import { openPage } from '@/shell'
import { readJson } from '@/utils/attempt'

interface Links { orderSn?: string, goodsId?: number, billSn?: string, afsSn?: string }

/** Page that opens for each message type: its path, the name of its query parameter, and the field of `Links` with the parameter's value. Messages of other types open no page. */
const targets = new Map<string, [path: string, query: string, link: keyof Links]>([
  ['seller_order_news', ['/vendor/order/orderDetail', 'orderSn', 'orderSn']],
  ['goods_news', ['/vendor/goods/add', 'id', 'goodsId']],
  ['bill_news', ['/vendor/bill/detail', 'billSn', 'billSn']],
  ['seller_after_sale_news', ['/vendor/order/afSaleDetail', 'afsSn', 'afsSn']],
])

/** Page and query that a message leads to; undefined when it has no link. */
export const noticeTarget = ({ tplTypeCode, msgLinkInfo }: Pick<SellerMessage, 'tplTypeCode' | 'msgLinkInfo'>) => {
  const [path, query, link] = targets.get(tplTypeCode) ?? []
  const value = link && readJson<Links | null>(msgLinkInfo)?.[link]
  return path && query && value ? { path, query: { [query]: value } } : undefined
}

export const noticeNavigate = (message: Parameters<typeof noticeTarget>[0]) => {
  const target = noticeTarget(message)
  if (target) openPage(target.path, target.query)
}
