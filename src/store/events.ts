import type { SessionUser } from './session'

/**
 * Events between the app's parts. Code that changes a record shown on other pages reports it with `events.emit`;
 * those pages reload the record with `useChange`.
 */
declare module '@/shell/events' {
  interface AppEvents {
    /** A buyer's order: paid, cancelled, received, evaluated, sent to another address. */
    'orderChanged': undefined
    /** A buyer's refund or return. */
    'afterSaleChanged': undefined
    /** An order of the points mall. */
    'pointsOrderChanged': undefined
    /** An order or after-sales case on the sellers' pages. */
    'sellerOrderChanged': undefined
    /** The store's agent has handed a chat over to a colleague. */
    'talkHandedOver': undefined
    /** The seller has confirmed a settlement bill. */
    'billChanged': undefined
    /** Goods of the seller's own store. */
    'sellerGoodsChanged': undefined
    'addressChanged': undefined
    /** The member's own data: name, picture, points, paid membership, being a promoter. */
    'memberChanged': undefined
    'couponReceived': undefined
    /** The member has set or removed a reminder of a seckill's start. */
    'reminderChanged': undefined
    /** The products in a promoter's own shop. */
    'promoterShopChanged': undefined
    /** An author's own work or live: published, edited, deleted. */
    'workChanged': undefined
    /** The member follows an author, or no longer. */
    'authorFollowed': { authorId: number | string, isFollow: boolean, fansNum?: number }

    'session:started': SessionUser
    'session:switched': SessionUser
    'session:ended': undefined

    /** The small cart on the home and on topic pages is out of date. */
    'refreshFloatingSubCart': undefined
    /** How many goods are recommended below a list. */
    'recommendGoods': { recommendLen: number }
    /** The home page with its live-room carousel is shown (true) or hidden (false). */
    'swiperLiveVisibilityChange': boolean
    'closeSwiperLivePopup': undefined
  }
}
