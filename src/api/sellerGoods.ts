import type { AttributeValue, Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import type { StoreLabel } from '@/api/seller'
import { act, ask, askList, type TellingNull } from '@/utils/request'

/** Lists that a form offers whole. */
const whole = { pageSize: 10000 }

/** A goods as the store's own list shows it. */
export interface SellerGoodsRow {
  goodsId: Id
  goodsName: string
  mainImage: string
  goodsPrice: Money
  goodsStock: number
  /** 2 is virtual. */
  isVirtualGoods: number
  /** 0 is the store's own, anything else is sold for a supplier. */
  goodsSource: number
  /** Above 0 nothing can be done with it. */
  isLock: number
  auditReason?: string
  auditComment?: string
  offlineReason?: string
  offlineComment?: string
}

export interface GoodsFilter {
  /** 1 physical, 2 virtual. */
  isVirtualGoods?: number
  StoreCategoryId?: Id
}

/** `state`: 3 on sale, 4 in the warehouse, 6 taken down by the mall, 2 in audit with `auditState` 2 waiting or 4 refused; without one, all. */
export const sellerGoodsList = (data: PageQuery & GoodsFilter & { state?: number, auditState?: number, keyword?: string }) =>
  ask<Paged<SellerGoodsRow>>({ url: 'v3/goods/seller/goods/list', data })

/** Of one goods, or of several joined by ",". */
const change = (url: string) => (goodsIds: string) => act({ url, data: { goodsIds } })
export const deleteGoods = change('v3/goods/seller/goods/deleteGoods')
/** Off the shelf, into the warehouse. */
export const lockup = change('v3/goods/seller/goods/lockup')
export const upperShelf = change('v3/goods/seller/goods/upperShelf')

export interface SpecValueItem { specValueId: Id, specValue: string }
/** A spec that the store can choose, with its values. */
export interface CatalogueSpec { specId: Id, specName: string, state?: number, valueList: SpecValueItem[] }

/** What one combination of spec values costs, holds and weighs. New rows have texts, as they were typed. */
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
  /** 1 can be bought. */
  state: number
  /** 1 is what a buyer sees first. */
  isDefault: number
  specInfoList: SpecValueItem[]
  /** A saved row tells its values by their ids alone, joined by ",". */
  specValueIds?: string
}

/** What a virtual goods asks its buyer for: 1 mobile, 2 identity card, 3 number, 4 text, 5 e-mail. */
export interface AskedOfBuyer { reserveName: string, reserveType: number, isRequired: boolean | number }

/** How a service is used. */
export interface GoodsVerifyInfo {
  isNeedVerify: Id
  /** 1 at once, 2 the next day, 3 after some hours. */
  effectiveType: Id
  effectiveHour: Id
  /** 1 for ever, 2 for the day, 3 for some days, 4 for a span. */
  effectivePeriod: Id
  effectiveDay: Id
  effectiveStartTime: string
  effectiveEndTime: string
  isAutoRefund: Id
  afterSaleService: Id
}

/** As it is saved: what isn't set is null. */
export type GoodsVerifyBody = { [field in keyof GoodsVerifyInfo]: TellingNull<GoodsVerifyInfo[field]> }

interface StoredImage { image: string, imageUrl: string }

/** What goods without specs tell of their one product. */
type OneProduct = Omit<SkuRow, 'state' | 'isDefault' | 'specInfoList' | 'specValueIds'>

/** A goods as its editor reads it. */
export interface SellerGoodsInfo extends Partial<OneProduct> {
  /** 0 own, anything else a supplier's; 3 keeps its name. */
  goodsSource: number
  supplierGoodsId?: Id
  categoryId1: Id
  categoryId2: Id
  categoryId3: Id
  /** Three names joined by "->". */
  categoryPath: string
  attributeList?: { attributeId: Id, attributeValueId: Id, attributeValue: string }[]
  isVirtualGoods?: number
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

/** A goods as its editor saves it: fields that don't concern it are left out. */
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
  reserveInfoList: { isRequired: 0 | 1, reserveName: string, reserveType: number }[]
  productList: SkuRow[]
  /** `isMainSpec`: 1 for the spec with pictures, 2 for the others. */
  specInfoList: { specId: Id, specName: string, isMainSpec: 1 | 2, specValueList: SavedSpecValue[] }[]
  imageList: SavedImage[]
  goodsVideo?: string
  relatedTemplateIdTop: Id
  relatedTemplateIdBottom: Id
  goodsDetails: string
}

/** Publishes a new goods, or one with a `goodsId` anew. Sent twice a new one would be there twice. */
export const saveGoods = (data: GoodsSaveBody) => act({
  url: data.goodsId ? 'v3/goods/seller/goods/update' : 'v3/goods/seller/goods/add',
  data,
  header: { 'Content-Type': 'application/json' },
})

/** What a supplier takes for sending his goods; unless `type` is 1 it depends on the city. */
export interface SupplierFreight { typeValue: string, type: number, cityInfoList?: { cityList: { cityName: string }[], description: string }[] }
export const supplierFreight = (supplierGoodsId: Id) =>
  ask<SupplierFreight>({ url: 'v3/goods/seller/goods/supplier/getFreightInfo', data: { supplierGoodsId } })

/** A category of the mall; one of the second grade leads to a third. */
export interface GoodsCategory { categoryId: Id, categoryName: string, grade: number, children?: GoodsCategory[] }
export const goodsCategoryList = (grade: number, categoryId?: Id) =>
  askList<GoodsCategory>({ url: 'v3/goods/seller/goodsCategory/list', data: { grade, categoryId } })

/** Offered while `isShow` is 1. */
export interface GoodsAttribute { attributeId: Id, attributeName: string, isShow: number, attributeValueList: AttributeValue[] }
export interface GoodsBrandRow { brandId: Id, brandName: string }
export const categoryAttributes = (categoryId: Id) =>
  ask<{ goodsAttributeList?: GoodsAttribute[], goodsBrandList?: GoodsBrandRow[] }>({ url: 'v3/goods/seller/goodsAttribute/listByCategoryId', data: { categoryId, ...whole } })

const list = <Row>(url: string) => (data: object = {}) => ask<{ list: Row[] }>({ url, data: { ...data, ...whole } })

export const parameterGroups = list<{ groupId: Id, groupName: string }>('v3/goods/seller/goodsParameterGroup/canUseList')
/** `parameterValue`: the choices, joined by ",". Offered while `isShow` is 1. */
export interface GoodsParameter { parameterId: Id, parameterName: string, parameterValue: string, isShow: number }
export const groupParameters = (groupId: Id) => list<GoodsParameter>('v3/goods/seller/goodsParameter/canUseList')({ groupId })
export const freightTemplates = list<{ freightTemplateId: Id, templateName: string }>('v3/goods/seller/goodsFreightTemplate/list')
export const goodsLabels = list<{ labelId: Id, labelName: string }>('v3/goods/seller/goodsLabel/list')
/** `templatePosition`: 1 stands above the details, 2 below them. */
export const relatedTemplates = list<{ templateId: Id, templateName: string, templatePosition: number }>('v3/goods/seller/goodsRelatedTemplate/list')
export const storeCategories = () => askList<StoreLabel>({ url: 'v3/seller/seller/storeCategory/list', data: whole })

export const goodsSpecs = list<CatalogueSpec>('v3/goods/seller/goodsSpec/list')
/** Both answer the new one's id. */
export const addSpec = (specName: string) =>
  act<Id>({ url: 'v3/goods/seller/goodsSpec/add', data: { specName, state: 1, sort: 1 } })
export const addSpecValue = (specId: Id, specValues: string) =>
  act<Id>({ url: 'v3/goods/seller/goodsSpec/addSpecValue', data: { specValues, specId } })
