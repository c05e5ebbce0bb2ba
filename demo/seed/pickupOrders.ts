/** Orders at pickup point 1. Other seed files contain more orders for this point. */
import type { Mall } from '../mall'
import { hour } from '../time'
import { seededSn, type SeededOrder } from './orders'
import { place } from './placeOrders'

const buyers = [3, 4, 9]
const goods = [3002, 3003, 3004, 3006, 3007]

const row = (index: number, ago: number, then: SeededOrder['then'], set: SeededOrder['set'] = {}): SeededOrder => ({
  memberId: buyers[index % 3], goods: [`${goods[index % 5]}*${1 + index % 2}`], ago, then: { pay: 0.1, ...then },
  deliverMethod: 2, pointId: 1, bookedFrom: '10:00', set,
})

const orders = [
  ...Array.from({ length: 22 }, (_, index) => row(index, 1 + index * 0.4, {}, index ? {} : { remark: '请帮忙装个纸袋' })),
  ...Array.from({ length: 4 }, (_, index) => row(index, 24 + index * 3, { stockUp: 4 })),
  ...Array.from({ length: 6 }, (_, index) => row(index, 30 + index * 40, { stockUp: 3, complete: 20 })),
]

/** Two services of a same-city store, of which one has been used once. */
const services: SeededOrder = {
  memberId: 3, goods: ['sameCityVirtual*3', 'sameCityWithoutCode*2'], ago: 50, then: { pay: 0.1 }, deliverMethod: 2, bookedFrom: '14:00',
  set: { pickupCode: '610200300400', remark: '靠窗的位置',
    reserve: [{ reserveNameId: 1, reserveName: '孩子姓名', reserveType: 4, isRequired: 1, reserveValue: '小满' }, { reserveNameId: 2, reserveName: '忌口', reserveType: 4, isRequired: 0, reserveValue: '' }],
  },
}

const firstIndex = 500
const snOf = (index: number) => seededSn(1, firstIndex + index)
/** `orderSn` of the newest order in each state of a pickup, and of an order with services. */
export const pickupOrderSn = { toStockUp: snOf(0), toVerify: snOf(22), verified: snOf(26), services: snOf(orders.length) }

export const placePickupOrders = (mall: Mall) => {
  for (const [index, order] of [...orders, services].entries()) mall.orders.push(...place(mall, order, firstIndex + index))
  const used = mall.orders.at(-1)!
  used.lines[0].shipped = 1
  used.verifications = [{ by: '鲜到家店长', time: used.createdAt + 20 * hour, text: `${used.lines[0].goodsName} x1，剩余 2 次` }]
  mall.orders.sort((a, b) => b.createdAt - a.createdAt)
}
