/** Rules that depend on a request's path: whether it begins or ends a login, and whether it may be sent twice. */

const endings = (...paths: string[]) => (path: string) => paths.some((ending) => path.endsWith(ending))
const oneOf = (...paths: string[]) => (path: string) => paths.includes(path)

/** The path alone: without a leading "/" and without the query. */
export const pathOf = (url: string) => url.split('?')[0]!.replace(/^\//, '')

const isTokenCall = endings('frontLogin/oauth/token', 'frontLogin/oauth/register', 'sellerLogin/oauth/token', 'sellerLogin/oauth/register')
const isOtherLogin = oneOf('v3/member/front/login/freeSecretLogin', 'v3/member/front/login/wechat/login', 'v3/member/front/login/apple/login')

/** Whether a request is a login, which is sent without a token. */
export const isLoginCall = (path: string) => isTokenCall(path) || isOtherLogin(path)
export const isLogout = endings('/oauth/logout')
/** Whether an endpoint belongs to the sellers' API, which refuses a member's token. */
export const isSellerCall = (path: string) => path.split('/')[2] === 'seller'

const orderSubmit = 'v3/business/front/orderOperate/submit'
const hasPayInfo = oneOf(orderSubmit, 'v3/business/front/orderOperate/balanceSubmit', 'v3/business/front/orderPay/doPay')
const movesMoney = endings(
  '/orderOperate/submit', '/orderOperate/balanceSubmit', '/orderPay/doPay',
  '/pay/doPay', '/pay/registerPay', '/pay/buySuper', '/pay/buyGiftBag',
  '/balanceRecharge/recharge', '/balanceRecharge/rechargeContinue',
)

interface RefusedCall {
  url: string
  data: { paySn?: unknown }
  authRetry?: boolean
  beforeAuthRetry?: unknown
}

/**
 * Decides what happens to a request after the server has refused its token and the app has got a new one. A payment that is sent again
 * could charge the buyer twice.
 *
 * - `resend`: the request is sent again.
 * - `payInfo`: the payment's state is looked up instead.
 * - `ask`: `beforeAuthRetry` decides.
 * - `stop`: the request isn't sent again. A message asks the user to check first whether it has succeeded.
 */
export const afterRefresh = ({ url, data, authRetry, beforeAuthRetry }: RefusedCall): 'payInfo' | 'stop' | 'ask' | 'resend' => {
  const path = pathOf(url)
  if (data.paySn && hasPayInfo(path)) return 'payInfo'
  // Without a pay number an order submit has created nothing yet, so it can be sent again.
  const isRisky = movesMoney(path) && path !== orderSubmit
  const canAsk = typeof beforeAuthRetry === 'function'
  if (authRetry === false || isRisky && !canAsk) return 'stop'
  return canAsk ? 'ask' : 'resend'
}
