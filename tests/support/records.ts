import type { Mall } from '../../demo/mall'
import { known } from '../../demo/seed/known'
import type { OrderName } from '../../demo/seed/orders'

export const callsTo = (mall: Mall, path: string) => mall.requests.filter((request) => request.path.endsWith(path))

export const orderOf = (mall: Mall, name: OrderName) => mall.orders.find(({ orderSn }) => orderSn === known.orders[name])!

/** A picture of one pixel. */
export const picture = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')
