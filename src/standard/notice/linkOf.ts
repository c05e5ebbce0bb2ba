import { readBody } from '@/utils/chat/bodies'

interface Link { type: string, orderSn: string, orderType: string, productId: number | string, goodsId: number | string }
interface Target { path: string, query?: Record<string, unknown> }

const order = ({ orderSn, orderType }: Partial<Link>): Target =>
  ({ path: orderType === 'integral_order' ? '/standard/point/order/detail' : '/subcontracting/order/detail', query: { orderSn } })

const targets: Record<string, (link: Partial<Link>) => Target> = {
  order_new: order,
  order_news: order,
  balance_change: () => ({ path: '/pages/balance/list' }),
  coupon_news: () => ({ path: '/standard/coupon/myCoupon' }),
  coupon_center: () => ({ path: '/standard/coupon/couponCenter' }),
  refund_news: () => ({ path: '/standard/refund/returnAndRefundList', query: { state: 0 } }),
  return_news: () => ({ path: '/standard/refund/returnAndRefundList', query: { state: 1 } }),
  integral_change: () => ({ path: '/pages/user/myIntegral' }),
  appointment_news: ({ productId, goodsId }) => ({ path: '/standard/product/detail', query: { productId, goodsId } }),
}

/** Returns the page that a notification links to, if any. `msgLinkInfo` is a JSON text. */
export const linkOf = (msgLinkInfo: string | undefined): Target | undefined => {
  const link = readBody<Link>(msgLinkInfo)
  return link.type && Object.hasOwn(targets, link.type) ? targets[link.type]!(link) : undefined
}
