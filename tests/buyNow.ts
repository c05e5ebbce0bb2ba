import type { App } from './app'

/** The member on the way to order one goods: the query names it, and may say more. */
export const buyNow = async (app: App, query: Record<string, string | number>) => {
  await app.login('member')
  await app.open('/subcontracting/order/confirmOrder', { ifcart: 2, numbers: 1, isVG: 1, ...query })
  await app.see('待付金额')
}
