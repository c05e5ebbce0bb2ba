import type { AttributeValue, GoodsKind, GoodsState, Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import type { StoreLabel } from '@/api/seller'
import { act, ask, askList, type TellingNull } from '@/utils/request'
import type { ReserveType } from './codes/business'
import type { EffectivePeriod, EffectiveType } from './codes/goods'
import type { AuditState, GoodsSource, TemplatePosition } from './codes/sellerGoods'

export * from './codes/sellerGoods'

/** Page size that returns a whole list at once. */
const whole = { pageSize: 10000 }

/** Goods in the store's own list. */
export interface SellerGoodsRow {
  goodsId: Id
  goodsName: string
  mainImage: string
  goodsPrice: Money
  goodsStock: number
  isVirtualGoods: GoodsKind
  goodsSource: GoodsSource
  /** Above 0: the goods are locked, and no action is possible. */
  isLock: number
  auditReason?: string
  auditComment?: string
  offlineReason?: string
  offlineComment?: string
}

export interface GoodsFilter {
  isVirtualGoods?: GoodsKind
  StoreCategoryId?: Id
}

/** All goods by default. `auditState` is for goods in review. */
export const sellerGoodsList = (data: PageQuery & GoodsFilter & { state?: GoodsState, auditState?: AuditState, keyword?: string }) =>
  ask<Paged<SellerGoodsRow>>({ url: 'v3/goods/seller/goods/list', data })

/** Changes goods; `goodsIds` is one id, or several joined by ",". */
const change = (url: string) => (goodsIds: string) => act({ url, data: { goodsIds } })
export const deleteGoods = change('v3/goods/seller/goods/deleteGoods')
/** Takes goods off sale and moves them to the warehouse. */
export const lockup = change('v3/goods/seller/goods/lockup')
export const upperShelf = change('v3/goods/seller/goods/upperShelf')

export interface SpecValueItem { specValueId: Id, specValue: string }
/** A spec that the store can choose, with its values. */
export interface CatalogueSpec { specId: Id, specName: string, state?: number, valueList: SpecValueItem[] }

/** Price, stock and size of one combination of spec values. New rows contain text, as typed. */
export interface SkuRow {
  marketPrice: Money
  productPrice: Money
  costPrice: Money
  productStock: Id
  weight: Id
  length: Id
  width: Id
  height: Id
  productStockWarning: Id
  productCode: string
  barCode: string
  /** 1: can be bought. */
  state: number
  /** 1: preselected on the goods page. */
  isDefault: number
  specInfoList: SpecValueItem[]
  /** Set in saved rows in place of `specInfoList`: the spec values' ids, joined by ",". */
  specValueIds?: string
}

/** A form field for buyers of virtual goods. */
export interface AskedOfBuyer { reserveName: string, reserveType: ReserveType, isRequired: boolean | number }

/** Rules for redeeming a purchased service. */
export interface GoodsVerifyInfo {
  isNeedVerify: Id
  /** Time when the service becomes valid. `Later`: `effectiveHour` hours after the payment. */
  effectiveType: EffectiveType
  effectiveHour: Id
  /** `Days`: `effectiveDay` days; `Dates`: from `effectiveStartTime` to `effectiveEndTime`. */
  effectivePeriod: EffectivePeriod
  effectiveDay: Id
  effectiveStartTime: string
  effectiveEndTime: string
  isAutoRefund: Id
  afterSaleService: Id
}

/** Request format: all values are texts, and fields that aren't set are null. */
export type GoodsVerifyBody = Record<keyof GoodsVerifyInfo, TellingNull<string>>

interface StoredImage { image: string, imageUrl: string }

/** Goods without specs have a single product. These are its fields. */
type OneProduct = Omit<SkuRow, 'state' | 'isDefault' | 'specInfoList' | 'specValueIds'>

/** Goods as loaded into the editor. */
export interface SellerGoodsInfo extends Partial<OneProduct> {
  goodsSource: GoodsSource
  supplierGoodsId?: Id
  categoryId1: Id
  categoryId2: Id
  categoryId3: Id
  /** Three names joined by "->". */
  categoryPath: string
  attributeList?: { attributeId: Id, attributeValueId: Id, attributeValue: string }[]
  isVirtualGoods?: GoodsKind
  goodsName: string
  goodsBrief?: string
  brandId?: Id
  brandName?: string
  parameterGroup?: { groupId: Id, groupName: string, parameterList?: { parameterId: Id, parameterValue: string }[] }
  freightId?: Id
  freightFee?: Money
  isVatInvoice?: Id
  /** `innerLabelPath`: names joined by "->". */
  storeInnerLabelList?: { innerLabelId: Id, innerLabelPath: string }[]
  goodsLabelList?: { labelId: Id, labelName: string }[]
  reserveList?: AskedOfBuyer[]
  virtualSales?: Id
  storeIsRecommend?: Id
  afterSaleService?: Id
  verifyInfo?: Partial<GoodsVerifyInfo> & { effectiveTypeValue?: string, effectivePeriodValue?: string }
  specInfoList?: { specId: Id, specName: string, specValueList: (SpecValueItem & { imageList?: StoredImage[] })[] }[]
  productList?: SkuRow[]
  imageList?: StoredImage[]
  goodsVideo?: string
  goodsVideoUrl?: string
  goodsDetails?: string
  relatedTemplateIdTop?: Id
  relatedTemplateIdBottom?: Id
}

export const getGoodsInfo = (goodsId: Id) => ask<SellerGoodsInfo>({ url: 'v3/goods/seller/goods/getGoodsInfo', data: { goodsId } })

export interface SavedImage { image: string, isMain: number }
export type SavedSpecValue = SpecValueItem & { imageList?: SavedImage[] }

/** Request that saves the editor's goods; fields that don't apply are missing. */
export interface GoodsSaveBody extends Partial<OneProduct>, Partial<Pick<GoodsVerifyBody, 'isNeedVerify' | 'effectiveType' | 'effectivePeriod' | 'isAutoRefund'>> {
  goodsId?: Id
  categoryId3: Id
  isVirtualGoods: Id
  goodsName: string
  goodsBrief: string
  brandId: Id
  attributeAndParameter: {
    attributeList: { attributeId: string, attributeName: string, attributeValue: string, attributeValueId: Id }[]
    parameterGroup: { groupId?: Id, groupName?: string, parameterList?: { parameterId: string, parameterName: string, parameterValue: string }[] }
  }
  freightFee?: Money
  freightId?: Id
  isVatInvoice: string
  verifyInfo?: GoodsVerifyBody
  storeInnerLabelList: { innerLabelId: string, goodsLabelName: string }[]
  goodsLabelList: { goodsLabelId: string, goodsLabelName: string }[]
  virtualSales: Id
  sellNow: string
  storeIsRecommend: string
  afterSaleService?: string
  reserveInfoList: { isRequired: 0 | 1, reserveName: string, reserveType: ReserveType }[]
  productList: SkuRow[]
  /** `isMainSpec`: 1 for the spec with pictures, 2 for the others. */
  specInfoList: { specId: Id, specName: string, isMainSpec: 1 | 2, specValueList: SavedSpecValue[] }[]
  imageList: SavedImage[]
  goodsVideo?: string
  relatedTemplateIdTop: Id
  relatedTemplateIdBottom: Id
  goodsDetails: string
}

/** Creates goods, or updates them if `goodsId` is set. Sending new goods twice would create them twice. */
export const saveGoods = (data: GoodsSaveBody) => act({
  url: data.goodsId ? 'v3/goods/seller/goods/update' : 'v3/goods/seller/goods/add',
  data,
  header: { 'Content-Type': 'application/json' },
})

/** A supplier's freight. Unless `type` is 1, it depends on the city. */
export interface SupplierFreight { typeValue: string, type: number, cityInfoList?: { cityList: { cityName: string }[], description: string }[] }
export const supplierFreight = (supplierGoodsId: Id) =>
  ask<SupplierFreight>({ url: 'v3/goods/seller/goods/supplier/getFreightInfo', data: { supplierGoodsId } })

/** A category of the mall. A category on the second level has subcategories only if its `grade` is 2. */
export interface GoodsCategory { categoryId: Id, categoryName: string, grade: number, children?: GoodsCategory[] }
export const goodsCategoryList = (grade: number, categoryId?: Id) =>
  askList<GoodsCategory>({ url: 'v3/goods/seller/goodsCategory/list', data: { grade, categoryId } })

/** An attribute that sellers can choose while `isShow` is 1. */
export interface GoodsAttribute { attributeId: Id, attributeName: string, isShow: number, attributeValueList: AttributeValue[] }
export interface GoodsBrandRow { brandId: Id, brandName: string }
export const categoryAttributes = (categoryId: Id) =>
  ask<{ goodsAttributeList?: GoodsAttribute[], goodsBrandList?: GoodsBrandRow[] }>({ url: 'v3/goods/seller/goodsAttribute/listByCategoryId', data: { categoryId, ...whole } })

const list = <Row>(url: string) => (data: object = {}) => ask<{ list: Row[] }>({ url, data: { ...data, ...whole } })

export const parameterGroups = list<{ groupId: Id, groupName: string }>('v3/goods/seller/goodsParameterGroup/canUseList')
/** A parameter that sellers can choose while `isShow` is 1. `parameterValue`: its possible values, joined by ",". */
export interface GoodsParameter { parameterId: Id, parameterName: string, parameterValue: string, isShow: number }
export const groupParameters = (groupId: Id) => list<GoodsParameter>('v3/goods/seller/goodsParameter/canUseList')({ groupId })
export const freightTemplates = list<{ freightTemplateId: Id, templateName: string }>('v3/goods/seller/goodsFreightTemplate/list')
export const goodsLabels = list<{ labelId: Id, labelName: string }>('v3/goods/seller/goodsLabel/list')
export const relatedTemplates = list<{ templateId: Id, templateName: string, templatePosition: TemplatePosition }>('v3/goods/seller/goodsRelatedTemplate/list')
export const storeCategories = () => askList<StoreLabel>({ url: 'v3/seller/seller/storeCategory/list', data: whole })

export const goodsSpecs = list<CatalogueSpec>('v3/goods/seller/goodsSpec/list')
/** Both return the new record's id. */
export const addSpec = (specName: string) =>
  act<Id>({ url: 'v3/goods/seller/goodsSpec/add', data: { specName, state: 1, sort: 1 } })
export const addSpecValue = (specId: Id, specValues: string) =>
  act<Id>({ url: 'v3/goods/seller/goodsSpec/addSpecValue', data: { specValues, specId } })
