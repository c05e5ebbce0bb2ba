import { beforeEach, expect, it, vi } from 'vitest'

const openPage = vi.hoisted(() => vi.fn())
vi.mock('@/shell', () => ({ openPage }))
const { noticeNavigate } = await import('./noticeNavigate')

beforeEach(() => void openPage.mockClear())

it.each([
  ['seller_order_news', '{"orderSn":"77"}', ['/vendor/order/orderDetail', { orderSn: '77' }]],
  ['goods_news', '{"goodsId":5}', ['/vendor/goods/add', { id: 5 }]],
  ['bill_news', '{"billSn":"JS1"}', ['/vendor/bill/detail', { billSn: 'JS1' }]],
  ['seller_after_sale_news', '{"afsSn":"8"}', ['/vendor/order/afSaleDetail', { afsSn: '8' }]],
])('%s opens the page of its record', (tplTypeCode, msgLinkInfo, call) => {
  noticeNavigate({ tplTypeCode, msgLinkInfo })
  expect(openPage.mock.calls).toEqual([call])
})

it.each([['seller_system_news', '{"orderSn":"77"}'], ['seller_order_news', 'none'], ['seller_order_news', 'null'], ['seller_order_news', '{}'], ['toString', '{}']])('opens no page for %s and %s', (tplTypeCode, msgLinkInfo) => {
  noticeNavigate({ tplTypeCode, msgLinkInfo })
  expect(openPage).not.toHaveBeenCalled()
})
