import type { PayMethodRow } from '@/api/business'
import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask, askList, type Answer } from '@/utils/request'
import type { ReasonType } from './codes/system'

export * from './codes/system'

/** A province, a city or a district. */
export interface Region { regionCode: string, regionName: string, children?: Region[] }

export const regionList = () => askList<Region>({ url: 'v3/system/common/regionList' })

export interface CityGroup { cityInitial: string, cityList: { cityName: string }[] }

export const cityList = () => askList<CityGroup>({ url: 'v3/system/front/region/cityList' })

type Settings<Names extends string[]> = { [position in keyof Names]: string }

/** The mall's settings, in the order of `names`; empty if not set. */
export const getSettings = async <Names extends string[]>(...names: Names): Promise<Answer<Settings<Names>>> => {
  const answer = await askList<string>({ url: 'v3/system/front/setting/getSettings', data: { names: names.join() } })
  return { ...answer, data: names.map((_, position) => answer.data?.[position] ?? '') as Settings<Names> }
}

/** Settings of the app's theme. The request is sent without a token, so that an expired login can't delay it. */
export const lookSettings = (...names: string[]) =>
  askList<string>({ url: 'v3/system/front/setting/getSettings', data: { names: names.join() }, withoutToken: true })

/** Payment methods. `type`: 1 for orders and memberships, 2 for recharges. */
export const payMethods = (data: { type: 1 | 2, webIdentify: 'front' | 'seller' }) =>
  askList<PayMethodRow>({ url: 'v3/system/common/payMethod', data: { source: 'app', ...data } })

/** A page designed in the mall's back office. Its fields are JSON texts: `utils/decoPage` reads them. */
export interface DecoPage {
  data?: string
  /** Pictures of the welcome popup, which shows when the page opens. */
  showTip?: string
  name?: string
  /** Only in drafts: the tab bar, and the theme colours. */
  bottomBar?: string
  styleColor?: string
}

export type DecoQuery =
  | { homeId: string }
  | { os: string, type?: 'o2o_home' | 'integral' | 'spreader', latitude?: number | string, longitude?: number | string, districtCode?: string, adcode?: string }

export const decoIndex = (data: DecoQuery) => ask<DecoPage>({ mayBeEmpty: true, url: 'v3/system/front/deco/index', data })

/** A page template from the template market. */
export const decoTemplate = (templateId: Id) => ask<DecoPage>({ url: 'v3/system/front/decoTemplate/detail', data: { templateId } })

/** A store's home page; `homeId` selects a draft to preview. */
export const decoStoreIndex = (data: { storeId: Id } & ({ homeId: string } | { os: string })) =>
  ask<DecoPage>({ nothing: {}, url: 'v3/system/front/deco/storeIndex', data })

/** A topic page of the mall or its same-city section; `data` is missing if the page doesn't exist. */
export const decoSpecial = (decoId: Id, type: 'topic' | 'o2o_topic') =>
  ask<DecoPage>({ mayBeEmpty: true, url: 'v3/system/front/deco/special', data: { decoId, type } })

/** Reasons that the buyer can choose. */
export const reasonList = (type: ReasonType) =>
  askList<{ reasonId: number | string, content: string }>({ url: 'v3/system/front/reason/list', data: { type } })

/** An agreement's text, with its markup escaped. */
export const agreementDetail = (agreementCode: string, side: 'front' | 'seller' = 'front') => ask<{ content?: string }>({
  url: side === 'front' ? 'v3/system/front/agreement/detail' : 'v3/system/seller/agreement/detail',
  data: { agreementCode },
})

export interface ExpressCompany { expressId: number | string, expressName: string }

/** Express companies whose name contains `expressName`; an empty text finds all. */
export const expressList = (data: PageQuery & { expressName: string }) =>
  ask<Paged<ExpressCompany>>({ url: 'v3/system/front/express/list', data })

/** Sends the contact details of a merchant who wants to sell in the mall. */
export const saveCooperation = (data: { cooName: string, cooPhone: string, cooComName: string, cooComImage: string }) =>
  act({ url: 'v3/system/front/cooperateinfo/save', data })
