import type { SessionUser } from './session'

/**
 * What the app's parts announce to each other. Whoever changes a record that other pages show says so with `events.emit`;
 * they read it again with `useChange`.
 */
declare module '@/shell/events' {
  interface AppEvents {
    /** A buyer's order: paid, cancelled, received, evaluated, sent to another address. */
    'orderChanged': undefined
    /** A buyer's refund or return. */
    'afterSaleChanged': undefined
    /** An order of the points mall. */
    'pointsOrderChanged': undefined
    /** An order or after-sales case, as the seller's side shows it. */
    'sellerOrderChanged': undefined
    /** An agent of the store has left a talk to a colleague. */
    'talkHandedOver': undefined
    /** What the mall owes the store: confirmed. */
    'billChanged': undefined
    /** A goods of the seller's own. */
    'sellerGoodsChanged': undefined
    'addressChanged': undefined
    /** The member's own data: name, picture, points, paid membership, being a promoter. */
    'memberChanged': undefined
    'couponReceived': undefined
    /** Whether the member is told of a seckill's start. */
    'reminderChanged': undefined
    /** What a promoter has put into the own shop. */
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
    /** The home's carousel of lives comes into sight, or goes. */
    'swiperLiveVisibilityChange': boolean
    'closeSwiperLivePopup': undefined
  }
}
