/** A page that can show recommended goods. */
export interface Position {
  /** Name of the mall's setting for the page, and the page's code in requests. */
  setting: string
  code: string
  /** Shows general recommendations if those for this page are switched off. */
  isAlwaysShown: boolean
  isCompact?: boolean
  /** Parameters that the recommendations depend on, such as the current goods. */
  subject?: (query: Record<string, string | undefined>) => Record<string, string | undefined>
}

const cart: Position = { setting: 'recommend_position_cart', code: 'cart', isAlwaysShown: true, isCompact: true }

export const positions: Record<string, Position> = {
  '/pages/index/index': { setting: 'recommend_position_index', code: 'index', isAlwaysShown: false, isCompact: true },
  '/standard/product/detail': { setting: 'recommend_position_goods', code: 'goods', isAlwaysShown: false, subject: ({ goodsId }) => ({ goodsId }) },
  '/pages/cart/cart': cart,
  '/standard/product/cart': cart,
  '/subcontracting/order/tradeSuccess': {
    setting: 'recommend_position_pay', code: 'pay', isAlwaysShown: true, subject: ({ orderSn }) => ({ paySn: orderSn }),
  },
  '/subcontracting/order/list': { setting: 'recommend_position_order_list', code: 'order_list', isAlwaysShown: true },
  '/subcontracting/order/detail': {
    setting: 'recommend_position_order_detail', code: 'order_detail', isAlwaysShown: true, subject: ({ orderSn }) => ({ orderSn }),
  },
  '/standard/member/collect': { setting: 'recommend_position_collect', code: 'collect', isAlwaysShown: true },
  '/standard/store/attentionStore': { setting: 'recommend_position_follow', code: 'follow', isAlwaysShown: true },
  '/pages/user/user': { setting: 'recommend_position_member', code: 'member', isAlwaysShown: true, isCompact: true },
  '/standard/member/history': { setting: 'recommend_position_look', code: 'look', isAlwaysShown: true },
}
