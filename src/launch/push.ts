import { ifGranted, openPage, phone, platform, storage, type PushMessage } from '@/shell'
import { useStore } from '@/store'
import { readJson } from '@/utils/attempt'
import { isForBuyers } from '@/utils/role'

/** The page that a notification opens. */
interface PushLink {
  type?: string
  orderSn?: string
  orderType?: string
  productId?: number | string
  goodsId?: number | string
}

const order = ({ orderSn, orderType }: PushLink) =>
  ({ path: orderType === 'integral_order' ? '/standard/point/order/detail' : '/subcontracting/order/detail', query: { orderSn } })
const goods = ({ productId, goodsId }: PushLink) => ({ path: '/standard/product/detail', query: { productId, goodsId } })
const returns = (state: 0 | 1) => () => ({ path: '/standard/refund/returnAndRefundList', query: { state } })
const orders = (state: number) => () => ({ path: '/subcontracting/order/list', query: { state } })
const page = (path: string) => () => ({ path, query: {} })

const pushRoutes = new Map<unknown, (link: PushLink) => { path: string, query: Record<string, unknown> }>(Object.entries({
  order_new: order,
  order_news: order,
  balance_change: page('/pages/balance/list'),
  coupon_news: page('/standard/coupon/myCoupon'),
  coupon_center: page('/standard/coupon/couponCenter'),
  red_notice: page('/standard/coupon/myCoupon'),
  return_news: returns(1),
  refund_return_notice: returns(1),
  refund_news: returns(0),
  integral_change: page('/pages/user/myIntegral'),
  appointment_news: goods,
  seckill_prepare_start: goods,
  cash_apply_notice: page('/pages/balance/outputList'),
  order_deliver_success: orders(3),
  order_payment_success: orders(2),
}))

/** Accepts an object or its JSON text. Undefined for anything else. */
const recordOf = <T extends object>(value: unknown): Partial<T> | undefined => {
  const record = typeof value === 'string' ? readJson(value) : value
  return typeof record === 'object' && record ? record : undefined
}

const openPushLink = (value: unknown) => {
  const link = recordOf<PushLink>(value) ?? {}
  const route = pushRoutes.get(link.type)?.(link)
  // In place of a buyers' page, sellers would see their workbench on top of what they are writing.
  if (route && !(useStore().isSeller && isForBuyers(route.path))) openPage(route.path, route.query)
}

interface PushPayload { title?: string, content?: string, msgLinkInfo?: unknown }
/** Data of a notification. Undefined if the payload is a text: the text is then the link itself. */
const payloadOf = ({ payload }: PushMessage) => typeof payload === 'object' ? payload as PushPayload | null : undefined

const onPushClick = (message: PushMessage) => {
  if (!message.payload) return
  phone.push?.clearBadge()
  const category = platform === 'ios' && message.aps?.category
  openPushLink(category || payloadOf(message)?.msgLinkInfo || message.payload)
}

/** On Android, a received message opens its page at once. On iOS, it is shown as a notification first. */
const onPushReceive = (message: PushMessage) => {
  const payload = recordOf<PushPayload>(message.payload)
  if (platform !== 'ios') return openPushLink(payload?.msgLinkInfo)
  if (payload && message.type === 'receive') {
    phone.push?.notify({ title: payload.title ?? '', content: payload.content ?? '', payload: payload.msgLinkInfo })
  }
}

export const appPushHandle = () => {
  phone.push?.onClick(onPushClick)
  phone.push?.onReceive(onPushReceive)
}

/** Stores the id that the push service has assigned to this installation. Until there is one, asks again every second. */
export const keepClientId = async (last = '') => {
  const clientId = await ifGranted(phone.push?.clientId()) ?? ''
  if (clientId !== last) storage.set('clientId', clientId)
  if (!clientId || clientId === 'null') setTimeout(() => void keepClientId(clientId), 1000)
}
