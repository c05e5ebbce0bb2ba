import type { Endpoints } from '../answer'

/** Endpoints for WeChat notifications that members can subscribe to. */
export const endpoints: Endpoints = {
  'GET v3/member/front/MPSubscribeMsg/getActiveTpl': () => ['order_payment_success', 'order_deliver_success', 'refund_return_notice'].map((priTmplId) => ({ priTmplId })),
  'POST v3/member/front/subscriptionsMpMsg/subscriptions': () => undefined,
}
