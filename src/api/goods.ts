import type { Paged, PageQuery, Pagination } from '@/api/paged'
import { ask, askList, type TellingNull } from '@/utils/request'

/** Names a record, and nothing else: a price doesn't pass for one. */
export type Id = (number | string) & { readonly is?: 'id' }
/** An amount in yuan, as number or text. */
export type Money = (number | string) & { readonly is?: 'money' }

/** How many pieces may be bought; 0 or missing is no limit. */
export interface PurchaseLimit {
  /** 2: a same-city store's goods, the only ones with limits. */
  shopType?: number | string
  singleOrderLimitNum?: number | string
  memberLimitNum?: number | string
  memberLimitUsedNum?: number | string
  /** Counts in place of the two above it, when it is there. */
  memberLimitRemainNum?: number | string
  purchaseLimitLabel?: string
}

export interface GoodsActivity {
  /** 102 group buying, 103 presale, 104 seckill, 105 ladder group, 201 to 204 reductions. */
  promotionType?: number
  promotionName?: string
  name?: string
  color?: string[]
  startTime?: string
}

/** The goods that lists and cards all over the app show. */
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
  /** Pieces sold; 0 counts. Rows without it tell `saleNum`. */
  actualSales?: number | string
  saleNum?: number | string
  /** 3 is on sale. */
  state?: number
  storeId?: Id
  storeName?: string
  /** 2 is virtual. */
  isVirtualGoods?: number
  /** 1: specs have to be chosen. */
  isSpec?: number
  productStock?: number
  goodsStock?: number
  /** The live room that it is shown in. */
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

/** Keeps what lists tell of goods: whoever opens one sees it at once, while its page reads the rest. */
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

/** `onlineTime` is "2024-05-02 10:00:00"; the latest come first. */
export interface NewGoodsRow extends GoodsRow { virtualSales?: number, onlineTime: string }

/** What a store has put on sale lately. */
export const newGoods = (data: PageQuery & { storeId: Id }) =>
  ask<Paged<NewGoodsRow>>({ url: 'v3/goods/front/goods/newGoods', data })

/** The limits of a goods, as its details tell them. */
export const goodsLimits = (productId: Id) =>
  ask<PurchaseLimit>({ url: 'v3/goods/front/goods/details2', data: { productId } })

/** What a purchase saves a super member. */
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

/** The sub-categories of a top category, and page by page its goods. */
export const categoryGoods = (data: { categoryId1: Id, current?: number }) =>
  ask<{ categoryList?: Category[], goodsList?: GoodsRow[], pagination: Pagination }>({ url: 'v3/goods/front/goods/category/list', data })

/** A category with those below it. */
export interface CategoryBranch extends Category {
  /** Pictures of a top category: a list, the same as JSON text, or one address. */
  mobileImage?: string | CategoryPicture[]
  children?: CategoryBranch[]
}
/** It leads where its link says. */
export interface CategoryPicture { imgUrl?: string, link_type?: string, link_value?: string, info?: Record<string, Id> }

/** `shopType` 2 asks for the categories of same-city goods. */
export const categoryTree = (shopType: 1 | 2) =>
  askList<CategoryBranch>({ url: 'v3/goods/front/goods/category/tree', data: { shopType } })

export interface AttributeValue { attributeValue: string, valueId: Id }

/** What the goods of a category can be narrowed by; a list that is null says nothing new. */
export interface ScreenLists {
  categoryList?: TellingNull<Category[]>
  brandList?: TellingNull<{ brandId: Id, brandName: string }[]>
  attributeList?: TellingNull<{ attributeName: string, attributeValueList?: AttributeValue[] }[]>
}

export const screenList = (categoryId: Id) =>
  ask<ScreenLists>({ url: 'v3/goods/front/goods/category/screenList', keepNulls: true, data: { categoryId } })

/** Words to search for that go with a typed text. */
export interface SearchWord { wordsContent: string, searchGoodsNum: number }

export const searchWords = (keyWord: string, shopType: 1 | 2) =>
  askList<SearchWord>({ url: 'v3/goods/front/goods/searchWords/list', data: { keyWord, shopType } })

/** One combination of a goods' spec values: what is bought in the end. */
export interface GoodsProduct {
  productId: Id
  productPrice: Money
  marketPrice?: Money
  /** What paid super members pay; 0 or empty for all the same price. */
  superPrice?: Money
  productStock: number
  goodsPics?: string[]
  productImage?: string
  promotionId?: Id
  /** 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
  promotionType?: number
  /** The chosen spec values as a text; empty for goods without specs. */
  getSpecValues?: string
  /** The same, and the picture, as live rooms read them. */
  specValues?: string
  mainImage?: string
}

export interface SpecValue {
  specValueId: Id
  specValue: string
  image?: string
  /** 1 chosen, 3 not to be had with what is chosen of the other specs. */
  checkState: number
}
export interface GoodsSpec { specId: Id, specName: string, specValueList: SpecValue[] }

/** What the mall makes of a choice: without a product while a spec has no value. */
export interface SpecDecision { defaultProduct?: GoodsProduct, specs?: GoodsSpec[], shareLink?: string }

/** `specValueIds` is joined by ",". */
export const productInfo = (goodsId: Id, specValueIds?: string) =>
  ask<SpecDecision>({ url: 'v3/goods/front/goods/productInfo', data: { goodsId, specValueIds } })

/** The store as its goods show it. */
export interface GoodsStore {
  storeId: Id
  storeName: string
  storeLogo?: string
  /** 1: the mall's own. */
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
  /** Some goods tell the member price here, not with the product. */
  superPrice?: Money
  /** How a virtual goods is used. */
  verifyInfo?: { isNeedVerify?: number }
  /** 3 is on sale. */
  state: number
  followGoods?: boolean
  sales?: number
  shareLink?: string
  shareImage?: string
  /** 1 physical, 2 virtual. */
  isVirtualGoods: number
  storeInf?: GoodsStore
  /** Codes joined by ",": 1 express, 2 pickup, 3 same-city delivery. */
  deliveryMethod?: string
  effectSpecValueIds?: string
  /** Of all products together. */
  goodsStock: number
  defaultProduct?: GoodsProduct
  specs?: GoodsSpec[]
}

export interface GoodsDetailQuery { productId: Id, goodsId?: Id, source?: string, shopType?: 2 }

/** What seldom changes of a goods: texts, parameters, limits. */
export const goodsDetails = (data: GoodsDetailQuery) =>
  ask<GoodsDetail>({ url: 'v3/goods/front/goods/details', data })

/** What changes all the time: the chosen product, prices, stock, the store. */
export const goodsDetails2 = (data: GoodsDetailQuery) =>
  ask<GoodsDetail>({ url: 'v3/goods/front/goods/details2', data })

/** What buyers think of a product. The counts are those of all its reviews. */
export interface GoodsCommentData {
  commentsCount: number
  /** Share of the good ones, with "%". */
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

/** `type`: "hasPic", "high", "middle" or "low" alone. */
export const goodsComment = (data: { productId: Id, type?: string } & Partial<PageQuery>) =>
  ask<GoodsCommentData>({ url: 'v3/goods/front/goods/comment', data, nothing: { list: [] } })

/** A ranking that a goods stands in. */
export interface GoodsRankEntry { rankId: Id, typeName: string, rankName: string, goodsRank: number }

export const goodsRankList = (goodsId: Id) =>
  askList<GoodsRankEntry>({ url: 'v3/goods/front/goods/rankList', data: { goodsId } })

/** What bringing same-city goods costs; `productInfo` is "product-pieces", joined by ",". */
export const calculateDeliveryFee = (data: { productInfo: string, latitude?: Id, longitude?: Id }) =>
  ask<Id>({ url: 'v3/goods/front/goods/calculateDeliveryFee', data })

/** The freight to a district, a twelve-digit code: 267 when the goods isn't sent there. */
export const calculateExpress = (data: { productId: Id, num: number, cityCode?: string }) =>
  ask<number>({ mayBeEmpty: true, url: 'v3/goods/front/goods/calculateExpress', data })

/** A full-reduction offer; its lines mark what is to stand out: see `PromotionText`. */
export interface GoodsActivityRow { promotionName: string, descriptionList?: string[] }

export const activityList = (productId: Id) =>
  askList<GoodsActivityRow>({ url: 'v3/goods/front/goods/activityList', data: { productId } })

export interface Brand { brandId: Id, brandName: string, imageUrl?: string, brandDesc?: string }
export interface BrandGroup { brandInitial: string, goodsBrandInfoList?: Brand[] }

/** The mall's brands by their first letter; a page holds so many letters. */
export const goodsBrandList = (data: PageQuery) =>
  ask<Paged<BrandGroup>>({ url: 'v3/goods/front/goods/goodsBrandList', data })

/** A ranking as a card; its goods stand in the order of their places. */
export interface RankCard { rankId: Id, rankName: string, goodsList?: RankGoods[] }
export interface RankGoods {
  productId: Id
  goodsId: Id
  goodsImage: string
  goodsName: string
  productPrice: Money
  /** People who bought it. */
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

/** Null when there is no such ranking. */
export const rankDetail = async (rankId: Id) => {
  const answer = await ask<RankDetail>({ mayBeEmpty: true, url: 'v3/goods/front/goods/rank/detail', data: { rankId } })
  return { ...answer, data: answer.data ?? null }
}
export const moreRanks = (rankId: Id) => askList<RankCard>({ url: 'v3/goods/front/goods/rank/moreRankRecommend', data: { rankId } })
