import type { PayResult } from '../../demo/phone'
import type { App } from './app'

/** Pays in the provider's app, which returns `result`. */
export const payElsewhere = async (app: App, result: PayResult, { method = '微信支付', button = '立即支付' } = {}) => {
  await app.phone((phone, value) => void (phone.payResult = value), result)
  await app.tap(method)
  await app.tap(button)
}
