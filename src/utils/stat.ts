import { wechatOpenId } from '@/api/member'
import { saveBehavior } from '@/api/statistics'
import config from '@/config'
import { networkType, phone, storage } from '@/shell'
import { base64Encode } from '@/utils/base'
import type { LocatedRecord } from '@/utils/location'

export { getAppLocation, getLocation, initCityInfo } from '@/utils/location'

type Id = number | string

/** User actions that are reported, each with its fields. */
type StatEvent =
  | { behaviorType: 'pv', pageUrl: string, referrerPageUrl: string }
  | { behaviorType: 'gpv', goodsId: Id, storeId: Id, clickLink?: string }
  | { behaviorType: 'spv' | 'fol', storeId: Id }
  | { behaviorType: 'cart' | 'fav', goodsId: Id, storeId: Id }
  | { behaviorType: 'reg' }
  | { behaviorType: 'buy' | 'payApply', paySn: Id }
  | { behaviorType: 'rechargeApply', rechargeSn: Id }
  | { behaviorType: 'returnApply', afsSn: Id }

/** Fields that all events share, kept in storage. */
interface CommonProperty extends Partial<LocatedRecord> { memberId?: Id, pageUrl?: string, referrerPageUrl?: string }

const commonKey = 'kvrStatCommonProperty'
const commonProperty = () => storage.get<CommonProperty>(commonKey) || {}

export const updateStatCommonProperty = (fields: CommonProperty) =>
  storage.set(commonKey, { ...commonProperty(), ...fields })

/** Reports one event; without a network it is dropped. The response is ignored. */
export const kvrStatEvent = async (event: StatEvent): Promise<void> => {
  const position = storage.get<LocatedRecord>('location')
  if (!commonProperty().location && position?.location) updateStatCommonProperty(position)
  const record = { ...commonProperty(), ...event }
  if (storage.get('kvrStatShowDebug') === true) console.warn('统计传输数据: ', record)
  if (await networkType().catch(() => undefined) === 'none') return
  saveBehavior(base64Encode(JSON.stringify(record))).catch(() => {})
}

/** Pages whose views aren't counted here: they report their views themselves, or not at all. */
const silentPages = [
  '/pages/index/guidePage', '/standard/product/detail', '/standard/store/shopHomePage',
  '/standard/store/storeIntroduction', '/standard/store/productSearch', '/extra/tshou/goods/detail',
]
const addressOf = (path = '') => config.apiUrl.slice(0, -1) + path

/** Counts the view of a page, 3 seconds after it opened. */
export const statAfterEachAction = (to: { path: string }, from?: { path: string }) => {
  const pages = { pageUrl: addressOf(to.path), referrerPageUrl: addressOf(from?.path) }
  if (silentPages.includes(to.path)) updateStatCommonProperty(pages)
  else setTimeout(() => void kvrStatEvent({ behaviorType: 'pv', ...pages }), 3000)
}

/** A one-time code of the phone's WeChat; empty when there is none. */
export const weixinLoginCode = async (): Promise<string> => (await phone.wechat?.login().catch(() => undefined))?.code ?? ''

/** The member's openid for a code from `weixinLoginCode`; empty without a code, and if the server refuses it. `onRefused` takes the server's reason. */
export const getOpenid = async (code: string, onRefused?: (reason: string) => unknown): Promise<string> => {
  if (!code) return ''
  const { state, data, msg } = await wechatOpenId(code)
  if (state === 200) return data
  onRefused?.(msg)
  return ''
}
