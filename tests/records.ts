import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import type { OrderName } from '../demo/seed/orders'

/** The calls whose address ends so, as the mall has seen them. */
export const callsTo = (mall: Mall, path: string) => mall.requests.filter((request) => request.path.endsWith(path))

export const orderOf = (mall: Mall, name: OrderName) => mall.orders.find(({ orderSn }) => orderSn === known.orders[name])!

/** The smallest picture there is. */
export const picture = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')
