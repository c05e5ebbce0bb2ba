import type { App } from './app'

/** Logs in as the member and opens the confirmation of an order. `query` names the goods. */
export const buyNow = async (app: App, query: Record<string, string | number>) => {
  await app.login('member')
  await app.open('/subcontracting/order/confirmOrder', { ifcart: 2, numbers: 1, isVG: 1, ...query })
  await app.see('待付金额')
}
