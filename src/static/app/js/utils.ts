import { getSettings } from '@/api/system'
import {
  clearLaunchArguments, closeSplash, launchArguments, lockUpright, openPage, phone, platform, storage, toast,
  type PushMessage,
} from '@/shell'
import { globalData } from '@/store/globalData'
import { readJson } from '@/utils/attempt'
import { getStoreParamsFromDeepLink, saveRegisterStoreId } from '@/utils/base'
import { openStore } from '@/utils/openStore'
import { checkUpdate } from './app-update-check'

/** Where a notification leads. */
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

const pushRoutes: Record<string, (link: PushLink) => { path: string, query: Record<string, unknown> }> = {
  order_new: order,
  order_news: order,
  balance_change: page('/pages/balance/list'),
  coupon_news: page('/standard/coupon/myCoupon'),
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
}

/** Records arrive as they are or as JSON text; a broken text says nothing. */
const recordOf = <T extends object>(value: unknown): Partial<T> | undefined => {
  const record = typeof value === 'string' ? readJson(value) : value
  return typeof record === 'object' && record ? record : undefined
}

const openPushLink = (value: unknown) => {
  const link = recordOf<PushLink>(value)
  const route = link?.type && Object.hasOwn(pushRoutes, link.type) ? pushRoutes[link.type]!(link) : undefined
  if (route) openPage(route.path, route.query)
}

interface PushPayload { title?: string, content?: string, msgLinkInfo?: unknown }
/** A payload that is a text is the link itself. */
const payloadOf = ({ payload }: PushMessage) => typeof payload === 'object' ? payload as PushPayload | null : undefined

const onPushClick = (message: PushMessage) => {
  if (!message.payload) return
  phone.push?.clearBadge()
  const category = platform === 'ios' && message.aps?.category
  openPushLink(category || payloadOf(message)?.msgLinkInfo || message.payload)
}

/** Android's message opens its page at once; iOS tells the user first. */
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

/** Asks every second until the push service has named this installation. */
const keepClientId = async (last = '') => {
  const clientId = await phone.push?.clientId().catch(() => '') ?? ''
  if (clientId !== last) storage.set('clientId', clientId)
  if (!clientId || clientId === 'null') setTimeout(() => void keepClientId(clientId), 1000)
}

/** What the phone needs once, when the app starts. */
export const appOperation = () => {
  setTimeout(() => void closeSplash(), 3000)
  lockUpright()
  if (phone.push) void keepClientId()
  appPushHandle()
}

/** Looks for a newer app; `type` 1 when the user asked for it. False where there is none to install. */
export const getAppInfo = (type: 0 | 1): false | void => {
  if (platform !== 'android' && platform !== 'ios') return false
  void lookForUpdate(platform, type).catch(() => {})
}

const lookForUpdate = async (system: 'android' | 'ios', type: 0 | 1) => {
  const names = ['hot_edition', 'hot_link', 'hot_tip', 'package_edition', 'package_link'].map((name) => `app_${system}_${name}`)
  const { state, data } = await getSettings(...names)
  if (state !== 200) return
  const [versionCode, versionCode_url, note, version, version_url] = data as [string, string, string, string, string]
  toast(await checkUpdate({ version, versionCode, now_url: '', version_url, versionCode_url, silent: 0, force: 1, net_check: 1, note }, type))
}

/** Whether links into the mall's web edition may be shared as they are. */
export const AppWithH5 = async () => {
  const answer = await getSettings('use_model_h5').catch(() => undefined)
  if (answer?.state === 200) globalData.isH5 = answer.data[0]
}

/** The live room's web path, as the phone's page is called. */
export const normalizeAppLivePath = (url?: unknown): string =>
  String(url ?? '').replace(/^\/?extra\/live\/livePlay(?=\?|$)/, 'extra/live/livePlayApp')

const openArguments = (text: string) => {
  const store = getStoreParamsFromDeepLink(text)
  if (store) {
    const { storeId, shopType } = store
    saveRegisterStoreId(storeId)
    return openStore(storeId, shopType)
  }
  const share = recordOf<{ type: string, data: string }>(text)
  if (share?.type === 'share') openPage(`/${normalizeAppLivePath(share.data)}`)
}

let opening: ReturnType<typeof setTimeout> | undefined

/** Opens the store or page whose link brought the app to the front, once, when the start has settled. */
export const checkAppShareArgument = () => {
  clearTimeout(opening)
  opening = setTimeout(() => {
    const text = launchArguments()
    clearRunTimeArg()
    if (text) openArguments(text)
  }, 500)
}

export const clearRunTimeArg = clearLaunchArguments
