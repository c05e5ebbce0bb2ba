import type { SessionUser } from './session'

/**
 * Events between the app's parts. Code that changes a record shown on other pages reports it with `events.emit`;
 * those pages reload the record with `useChange`.
 */
declare module '@/shell/events' {
  interface AppEvents {
    /** A buyer has placed, paid, cancelled, received, reviewed or deleted an order, or changed its address. */
    'orderChanged': undefined
    /** A buyer's refund or return. */
    'afterSaleChanged': undefined
    'pointsOrderChanged': undefined
    /** An order or after-sales case on the sellers' pages. */
    'sellerOrderChanged': undefined
    /** The store's agent has handed a chat over to a colleague. */
    'talkHandedOver': undefined
    /** The seller has confirmed a settlement bill. */
    'billChanged': undefined
    'sellerGoodsChanged': undefined
    'addressChanged': undefined
    /** The member's own data, such as name, picture, points or paid membership. */
    'memberChanged': undefined
    /** The server has received a change of one of the member's carts. `by`: the `useCart` that has made it, which needn't load the cart again. */
    'cartChanged': { scene: 'normal' | 'o2o', by?: unknown }
    'couponReceived': undefined
    /** The member has set or removed a reminder of a seckill's start. */
    'reminderChanged': undefined
    /** Goods were added to the promoter's own shop, or removed from it. */
    'promoterShopChanged': undefined
    /** An author has published, edited or deleted a work or a live room. */
    'workChanged': undefined
    /** The member has followed or unfollowed an author. */
    'authorFollowed': { authorId: number | string, isFollow: boolean, fansNum?: number }

    'session:started': SessionUser
    'session:switched': SessionUser
    /** Contains the user who was logged in. */
    'session:ended': SessionUser

    /** The floating cart on home and topic pages is out of date. */
    'refreshFloatingSubCart': undefined
    /** Number of recommended goods that show below the page's own content. */
    'recommendGoods': { recommendLen: number }
    /** The home page with its live-room carousel is shown (true) or hidden (false). */
    'swiperLiveVisibilityChange': boolean
    'closeSwiperLivePopup': undefined
  }
}
