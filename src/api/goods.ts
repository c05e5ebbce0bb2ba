import type { Paged, PageQuery, Pagination } from '@/api/paged'
import { ask, askList, type TellingNull } from '@/utils/request'
import type { CheckState, GoodsKind, GoodsState, PromotionType, ShopType } from './codes/goods'

export * from './codes/goods'

/** Id of a record. The field `is` never exists at runtime: it only makes the compiler reject a price in place of an id. */
export type Id = (number | string) & { readonly is?: 'id' }
/** An amount in yuan, as number or text. */
export type Money = (number | string) & { readonly is?: 'money' }

/** Purchase limits in pieces; 0 or missing for no limit. */
export interface PurchaseLimit {
  /** Only goods of same-city stores have limits. */
  shopType?: ShopType
  singleOrderLimitNum?: number
  memberLimitNum?: number
  memberLimitUsedNum?: number
  /** Pieces that the member may still buy. If set, it replaces the two fields above. */
  memberLimitRemainNum?: number
  purchaseLimitLabel?: string
}

export interface GoodsActivity {
  promotionType?: PromotionType
  promotionName?: string
  name?: string
  color?: string[]
  startTime?: string
}

/** Goods as shown in lists and on cards. */
export interface GoodsRow extends PurchaseLimit {
  goodsId: Id
  productId?: Id
  defaultProductId?: Id
  goodsName: string
  goodsBrief?: string
  mainImage?: string
  goodsImage?: string
  productImage?: string
  goodsPrice?: Money
  productPrice?: Money
  marketPrice?: Money
  superPrice?: Money
  /** Pieces sold, possibly 0. If missing, `saleNum` applies. */
  actualSales?: number
  saleNum?: number
  state?: GoodsState
  storeId?: Id
  storeName?: string
  isVirtualGoods?: GoodsKind
  /** 1: specs have to be chosen. */
  isSpec?: number
  productStock?: number
  goodsStock?: number
  /** Id of the live room that shows the goods. */
  isLive?: Id
  activityList?: GoodsActivity[]
  goodsRank?: string
  rankId?: Id
  /** Metres to the same-city store. */
  distance?: number
  /** Pieces in the member's cart. */
  cartBuyNum?: number
}

export type GoodsQuery = Partial<PageQuery> & Record<string, unknown>

const seen = new Map<string, GoodsRow>()
const most = 500

/** Caches goods from lists, so that a goods page has something to show while it loads. */
const rememberGoods = (rows: GoodsRow[] | undefined) => {
  for (const row of rows ?? []) {
    const key = String(row.productId || row.defaultProductId)
    seen.delete(key)
    seen.set(key, row)
    if (seen.size > most) seen.delete(seen.keys().next().value!)
  }
}

export const recallGoods = (productId: Id) => seen.get(String(productId))

const goodsRows = async (url: string, data: GoodsQuery) => {
  const answer = await ask<Paged<GoodsRow>>({ url, data })
  rememberGoods(answer.data?.list)
  return answer
}

export const goodsList = (data: GoodsQuery) => goodsRows('v3/goods/front/goods/goodsList', data)
export const recommendList = (data: GoodsQuery) => goodsRows('v3/goods/front/goods/recommendList', data)

/** Goods that are new in a store, the newest first. `onlineTime` looks like "2024-05-02 10:00:00". */
export interface NewGoodsRow extends GoodsRow { virtualSales?: number, onlineTime: string }

export const newGoods = (data: PageQuery & { storeId: Id }) =>
  ask<Paged<NewGoodsRow>>({ url: 'v3/goods/front/goods/newGoods', data })

/** Reads only the purchase limits of the goods. */
export const goodsLimits = (productId: Id) =>
  ask<PurchaseLimit>({ url: 'v3/goods/front/goods/details2', data: { productId } })

/** Amounts that super members, who have bought the paid membership, save with a purchase. */
export interface SaveAmount {
  totalAmount: number
  discountAmount: number
  superPriceAmount: number
  freightCouponAmount: number
  freightCouponNum: number
  exclusiveCouponAmount: number
  exclusiveCouponNum: number
}

export const saveAmount = (data: { productId: Id, num: number, cityCode?: string }) =>
  ask<SaveAmount>({ url: 'v3/goods/front/goods/saveAmount', data })

export interface Category { categoryId: Id, categoryName: string, categoryImage?: string }

export const topCategory = () => askList<Category>({ url: 'v3/goods/front/goods/category/topCategory' })

/** The sub-categories of a top category, and one page of its goods. */
export const categoryGoods = (data: { categoryId1: Id, current?: number }) =>
  ask<{ categoryList?: Category[], goodsList?: GoodsRow[], pagination: Pagination }>({ url: 'v3/goods/front/goods/category/list', data })

/** A category with its sub-categories. */
export interface CategoryBranch extends Category {
  /** Pictures of a top category: a list, a list as JSON text, or a single URL. */
  mobileImage?: string | CategoryPicture[]
  children?: CategoryBranch[]
}
export interface CategoryPicture { imgUrl?: string, link_type?: string, link_value?: string, info?: Record<string, Id> }

export const categoryTree = (shopType: ShopType) =>
  askList<CategoryBranch>({ url: 'v3/goods/front/goods/category/tree', data: { shopType } })

export interface AttributeValue { attributeValue: string, valueId: Id }

/** Filter options for a category's goods. Null keeps the options shown so far. */
export interface ScreenLists {
  categoryList?: TellingNull<Category[]>
  brandList?: TellingNull<{ brandId: Id, brandName: string }[]>
  attributeList?: TellingNull<{ attributeName: string, attributeValueList?: AttributeValue[] }[]>
}

export const screenList = (categoryId: Id) =>
  ask<ScreenLists>({ url: 'v3/goods/front/goods/category/screenList', keepNulls: true, data: { categoryId } })

/** A search suggestion for the typed text. */
export interface SearchWord { wordsContent: string, searchGoodsNum: number }

export const searchWords = (keyWord: string, shopType: ShopType) =>
  askList<SearchWord>({ url: 'v3/goods/front/goods/searchWords/list', data: { keyWord, shopType } })

/** A SKU: one combination of the goods' spec values. */
export interface GoodsProduct {
  productId: Id
  productPrice: Money
  marketPrice?: Money
  /** Price for paid super members; 0 or empty for none. */
  superPrice?: Money
  productStock: number
  goodsPics?: string[]
  productImage?: string
  promotionId?: Id
  promotionType?: PromotionType
  /** The chosen spec values as a text; empty for goods without specs. */
  getSpecValues?: string
  /** Live rooms use these two names for the spec values and the picture. */
  specValues?: string
  mainImage?: string
}

export interface SpecValue {
  specValueId: Id
  specValue: string
  image?: string
  checkState: CheckState
}
export interface GoodsSpec { specId: Id, specName: string, specValueList: SpecValue[] }

/** Response to a choice of spec values. `defaultProduct` is missing until every spec has a value. */
export interface SpecDecision { defaultProduct?: GoodsProduct, specs?: GoodsSpec[], shareLink?: string }

/** `specValueIds`: ids of the chosen spec values, joined by ",". */
export const productInfo = (goodsId: Id, specValueIds?: string) =>
  ask<SpecDecision>({ url: 'v3/goods/front/goods/productInfo', data: { goodsId, specValueIds } })

/** The store, as shown on its goods' pages. */
export interface GoodsStore {
  storeId: Id
  storeName: string
  storeLogo?: string
  /** 1: the mall itself runs the store. */
  isOwnStore?: number
  followNumber?: number
  descriptionScore?: Id
  serviceScore?: Id
  deliverScore?: Id
}

export interface GoodsDetail extends PurchaseLimit {
  goodsId: Id
  goodsName: string
  goodsBrief?: string
  brandName?: string
  goodsParameterList?: { parameterName: string, parameterValue: string }[]
  goodsVideo?: string
  /** Rich texts with escaped markup: the store's header, the description, the store's footer. */
  topTemplateContent?: string
  goodsDetails?: string
  bottomTemplateContent?: string
  serviceLabels?: { labelName: string, description: string }[]
  /** Price for super members, used if the chosen product has none. */
  superPrice?: Money
  /** `isNeedVerify` 1: virtual goods are redeemed in the store. */
  verifyInfo?: { isNeedVerify?: number }
  state: GoodsState
  followGoods?: boolean
  sales?: number
  shareLink?: string
  shareImage?: string
  isVirtualGoods: GoodsKind
  storeInf?: GoodsStore
  /** `DeliverMethod` codes, joined by ",". */
  deliveryMethod?: string
  effectSpecValueIds?: string
  /** Stock of all products together. */
  goodsStock: number
  defaultProduct?: GoodsProduct
  specs?: GoodsSpec[]
}

export interface GoodsDetailQuery { productId: Id, goodsId?: Id, source?: string, shopType?: ShopType }

/** Details that seldom change: texts, parameters, limits. */
export const goodsDetails = (data: GoodsDetailQuery) =>
  ask<GoodsDetail>({ url: 'v3/goods/front/goods/details', data })

/** Details that often change: the chosen product, prices, stock, the store. */
export const goodsDetails2 = (data: GoodsDetailQuery) =>
  ask<GoodsDetail>({ url: 'v3/goods/front/goods/details2', data })

/** Reviews of a product, one page at a time. The counts include all pages. */
export interface GoodsCommentData {
  commentsCount: number
  /** Share of good reviews, with "%". */
  highPercent?: string
  hasPicCount?: number
  highCount?: number
  middleCount?: number
  lowCount?: number
  list: GoodsCommentRow[]
  pagination: Pagination
}

export interface GoodsCommentRow {
  memberAvatar?: string
  memberName: string
  /** Stars, 1 to 5. */
  score: number
  createTime?: string
  specValues?: string
  content?: string
  images?: string[]
  replyContent?: string
}

/** Filters by `type`: "hasPic", "high", "middle" or "low". */
export const goodsComment = (data: { productId: Id, type?: string } & Partial<PageQuery>) =>
  ask<GoodsCommentData>({ url: 'v3/goods/front/goods/comment', data, nothing: { list: [] } })

/** A ranking that includes the goods; `goodsRank` is their place. */
export interface GoodsRankEntry { rankId: Id, typeName: string, rankName: string, goodsRank: number }

export const goodsRankList = (goodsId: Id) =>
  askList<GoodsRankEntry>({ url: 'v3/goods/front/goods/rankList', data: { goodsId } })

/** Delivery fee of same-city goods. `productInfo` lists "productId-quantity", joined by ",". */
export const calculateDeliveryFee = (data: { productInfo: string, latitude?: Id, longitude?: Id }) =>
  ask<Id>({ url: 'v3/goods/front/goods/calculateDeliveryFee', data })

/** Freight to a district; `cityCode` is its twelve-digit code. State `NotDelivered`: the goods can't be sent there. */
export const calculateExpress = (data: { productId: Id, num: number, cityCode?: string }) =>
  ask<number>({ mayBeEmpty: true, url: 'v3/goods/front/goods/calculateExpress', data })

/** A full-reduction offer: money off above a minimum amount. `PromotionText` shows the highlights marked in its lines. */
export interface GoodsActivityRow { promotionName: string, descriptionList?: string[] }

export const activityList = (productId: Id) =>
  askList<GoodsActivityRow>({ url: 'v3/goods/front/goods/activityList', data: { productId } })

export interface Brand { brandId: Id, brandName: string, imageUrl?: string, brandDesc?: string }
export interface BrandGroup { brandInitial: string, goodsBrandInfoList?: Brand[] }

/** The mall's brands, grouped by first letter. `pageSize` counts letters, not brands. */
export const goodsBrandList = (data: PageQuery) =>
  ask<Paged<BrandGroup>>({ url: 'v3/goods/front/goods/goodsBrandList', data })

/** A ranking in the list of rankings; its goods are in ranking order. */
export interface RankCard { rankId: Id, rankName: string, goodsList?: RankGoods[] }
export interface RankGoods {
  productId: Id
  goodsId: Id
  goodsImage: string
  goodsName: string
  productPrice: Money
  /** Number of buyers. */
  saleNum: number
  rankReason?: string
}
export interface RankDetail {
  rankName: string
  description?: string
  backgroundImage?: string
  categoryId: Id
  goodsList?: RankGoods[]
}

export const rankCategories = () =>
  askList<{ categoryId: Id, categoryName: string }>({ url: 'v3/goods/front/goods/rank/categoryList' })

export interface RankList { typeList?: { typeId: Id, typeName: string }[], rankList: RankCard[], pagination: Pagination }
export const rankList = (data: PageQuery & { categoryId: Id, typeId?: Id }) =>
  ask<RankList>({ url: 'v3/goods/front/goods/rank/list', data })

/** `data` is null if the ranking doesn't exist. */
export const rankDetail = async (rankId: Id) => {
  const answer = await ask<RankDetail>({ mayBeEmpty: true, url: 'v3/goods/front/goods/rank/detail', data: { rankId } })
  return { ...answer, data: answer.data ?? null }
}
export const moreRanks = (rankId: Id) => askList<RankCard>({ url: 'v3/goods/front/goods/rank/moreRankRecommend', data: { rankId } })
