/** Ids of seed data, named by their situation. For example, `known.goods.soldOut` is the query that opens goods that are sold out. */
import { afsSn, afterSaleNames } from './afterSales'
import { couponId, couponNames } from './coupons'
import { drawIds } from './draws'
import { specialLives, specialWorks } from './media'
import { orderNames, orderSn } from './orders'
import { pickupOrderSn } from './pickupOrders'
import { pointsId, pointsOrderSn, specialPoints } from './points'
import { sellerAfsSn, sellerAfterSaleNames, sellerOrderNames, sellerOrderSn } from './sellerOrders'
import { specialGoods } from './specialGoods'

type GoodsName = keyof typeof specialGoods

const named = <Name extends string, T>(names: Name[], find: (name: Name) => T) =>
  Object.fromEntries(names.map((name) => [name, find(name)])) as Record<Name, T>

export const known = {
  goods: named(Object.keys(specialGoods) as GoodsName[], (name) => {
    const { goodsId, products, storeId } = specialGoods[name]
    return { goodsId, productId: products[0].productId, ...storeId > 790000 ? { shopType: 2 } : {} }
  }),
  stores: {
    /** The mall's own store, with express delivery, pickup and twelve coupons. */
    own: 1001,
    liveNow: 1002,
    liveAnnounced: 1003,
    withFiveGoods: 1010,
    withoutGoods: 1025,
    /** Same-city store with subcategories, a notice, opening hours by weekday, and reductions. */
    nearby: 790002,
    /** Same-city store at the city's centre, with free delivery, always open. */
    atTheCentre: 790001,
    pickupOnly: 790004,
    deliveryOnly: 790005,
    closedWithOrders: 790006,
    closed: 790007,
    withoutPickupTime: 790008,
    nearbyWithoutGoods: 790013,
    /** Two stores that give free goods to buyers with a coupon. Member 1 has received the coupon only from the second store. */
    withFreeGoods: 790012,
    withReceivedFreeGoods: 790014,
    /** Same-city store that delivers only within 500 m. */
    shortRange: 790025,
    /** Id without a store: requests for this id fail. */
    gone: 999999,
  },
  coupons: named(couponNames, couponId),
  /** `orderSn` of member 1's orders. */
  orders: named(orderNames, orderSn),
  /** Goods of the points mall, each with the query of its page. */
  points: named(Object.keys(specialPoints) as (keyof typeof specialPoints)[], (name) => {
    const { goodsId, products } = Object.values(specialGoods).find((goods) => goods.goodsId === specialPoints[name].goodsId)!
    return { productId: pointsId(products[0].productId), goodsId: pointsId(goodsId) }
  }),
  /** `orderSn` of member 1's orders in the points mall. The last two contain virtual goods. */
  pointsOrders: named(['toPay', 'toShip', 'toReceive', 'completed', 'cancelled', 'virtualToPay', 'virtualToReceive'], (name) =>
    pointsOrderSn({ toPay: 0, toShip: 1, toReceive: 2, completed: 3, cancelled: 4, virtualToPay: 5, virtualToReceive: 7 }[name])),
  /** `afsSn` of member 1's refund and return requests. */
  afterSales: named(afterSaleNames, afsSn),
  /** `orderSn` and `afsSn` of other buyers' orders and refund requests, for the sellers' pages. */
  sellerOrders: named(sellerOrderNames, sellerOrderSn),
  sellerAfterSales: named(sellerAfterSaleNames, sellerAfsSn),
  /** `orderSn` of orders that the staff of a pickup point or same-city store hands out. */
  pickupOrders: pickupOrderSn,
  /** Ids of live rooms and works. The first works belong to member 7. */
  lives: specialLives,
  works: specialWorks,
  /** Ids of lotteries. */
  draws: drawIds,
}
