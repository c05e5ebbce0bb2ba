import type { PayMethodRow } from '@/api/business'
import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask, askList, type Answer } from '@/utils/request'

/** A province, a city or a district. */
export interface Region { regionCode: string, regionName: string, children?: Region[] }

export const regionList = () => askList<Region>({ url: 'v3/system/common/regionList' })

/** The cities, by the letter that their names begin with. */
export interface CityGroup { cityInitial: string, cityList: { cityName: string }[] }

export const cityList = () => askList<CityGroup>({ url: 'v3/system/front/region/cityList' })

type Settings<Names extends string[]> = { [position in keyof Names]: string }

/** The mall's settings: the n-th value answers the n-th name, empty when it isn't set. */
export const getSettings = async <Names extends string[]>(...names: Names): Promise<Answer<Settings<Names>>> => {
  const answer = await askList<string>({ url: 'v3/system/front/setting/getSettings', data: { names: names.join() } })
  return { ...answer, data: names.map((_, position) => answer.data?.[position] ?? '') as Settings<Names> }
}

/** The mall's look, for whoever is there: no login may hold it up. */
export const lookSettings = (...names: string[]) =>
  askList<string>({ url: 'v3/system/front/setting/getSettings', data: { names: names.join() }, withoutToken: true })

/** How one can pay: `type` 1 for orders and memberships, 2 for recharges. */
export const payMethods = (data: { type: 1 | 2, webIdentify: 'front' | 'seller' }) =>
  askList<PayMethodRow>({ url: 'v3/system/common/payMethod', data: { source: 'app', ...data } })

/** A page as the mall's office has decorated it. Its fields are JSON texts: `utils/decoPage` reads them. */
export interface DecoPage {
  data?: string
  /** The pictures that lie over the page when it opens. */
  showTip?: string
  name?: string
  /** Of drafts alone: the tabs at the bottom, and the mall's colours. */
  bottomBar?: string
  styleColor?: string
}

export type DecoQuery =
  | { homeId: string }
  | { os: string, type?: 'o2o_home' | 'integral' | 'spreader', latitude?: number | string, longitude?: number | string, districtCode?: string, adcode?: string }

export const decoIndex = (data: DecoQuery) => ask<DecoPage>({ mayBeEmpty: true, url: 'v3/system/front/deco/index', data })

/** A page that the market offers as a model. */
export const decoTemplate = (templateId: Id) => ask<DecoPage>({ url: 'v3/system/front/decoTemplate/detail', data: { templateId } })

/** A store's home; `homeId` names a draft to look at. */
export const decoStoreIndex = (data: { storeId: Id } & ({ homeId: string } | { os: string })) =>
  ask<DecoPage>({ nothing: {}, url: 'v3/system/front/deco/storeIndex', data })

/** A topic of the mall, or of its same-city part; nothing when there is none. */
export const decoSpecial = (decoId: Id, type: 'topic' | 'o2o_topic') =>
  ask<DecoPage>({ mayBeEmpty: true, url: 'v3/system/front/deco/special', data: { decoId, type } })

/** Why a buyer gives something up: 104 cancels an order, 105 to 107 are those of after-sales. */
export const reasonList = (type: 104 | 105 | 106 | 107) =>
  askList<{ reasonId: number | string, content: string }>({ url: 'v3/system/front/reason/list', data: { type } })

/** An agreement's text, with its markup escaped. */
export const agreementDetail = (agreementCode: string, side: 'front' | 'seller' = 'front') => ask<{ content?: string }>({
  url: side === 'front' ? 'v3/system/front/agreement/detail' : 'v3/system/seller/agreement/detail',
  data: { agreementCode },
})

/** Who carries a parcel. */
export interface ExpressCompany { expressId: number | string, expressName: string }

/** The express companies whose name holds a word; an empty one finds all. */
export const expressList = (data: PageQuery & { expressName: string }) =>
  ask<Paged<ExpressCompany>>({ url: 'v3/system/front/express/list', data })

/** A merchant who wants to sell here asks to be called. */
export const saveCooperation = (data: { cooName: string, cooPhone: string, cooComName: string, cooComImage: string }) =>
  act({ url: 'v3/system/front/cooperateinfo/save', data })
