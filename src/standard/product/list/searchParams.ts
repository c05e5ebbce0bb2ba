import { ShopType, type AttributeValue, type GoodsQuery, type Id } from '@/api/goods'
import { percentDecode } from '@/utils/base'
import { normalizeO2oLocation, type LocationRecord } from '@/utils/o2oCapacity'

/** Search parameters: set by the page that opened the list, then by the filter drawer. */
export interface SearchParams {
  keyword: string
  /** One id, or several joined by ",". */
  categoryIds: string
  /** The category selected in the filter drawer. Applies only after the buyer has confirmed. */
  cateId: Id
  brandId: Id[]
  lowPrice: string | number
  highPrice: string | number
  storeId: string
  goodsIds: string
  shopType: string
  storeInnerLabelId: string
}

/** Reads the page's query. The pages that open this one encode the keyword up to twice, and other values up to once. */
export const readQuery = (query: Record<string, string | undefined>): SearchParams => ({
  keyword: percentDecode(query.keyword, 2),
  categoryIds: query.categoryId ?? '',
  cateId: '',
  brandId: percentDecode(query.brandId).split(',').filter(Boolean),
  lowPrice: query.lowPrice ?? '',
  highPrice: '',
  storeId: percentDecode(query.storeId),
  goodsIds: percentDecode(query.goodsIds),
  shopType: query.shopType ?? '',
  storeInnerLabelId: percentDecode(query.storeInnerLabelId),
})

/** Puts the lower price first. */
export const orderPrices = (params: Pick<SearchParams, 'lowPrice' | 'highPrice'>) => {
  const { lowPrice, highPrice } = params
  if (lowPrice && highPrice && Number(lowPrice) > Number(highPrice)) Object.assign(params, { lowPrice: highPrice, highPrice: lowPrice })
}

/** Request fields for the list of goods. Same-city goods are limited to those that can be delivered to `place`. */
export const goodsFields = (params: SearchParams, values: AttributeValue[], place: LocationRecord): GoodsQuery => {
  const { categoryIds, shopType, lowPrice, highPrice, keyword, storeId, goodsIds, storeInnerLabelId, brandId } = params
  const { latitude, longitude, districtCode, adcode } = normalizeO2oLocation(place) ?? {}
  const fields = {
    categoryIds, shopType, lowPrice, highPrice, keyword, storeId, goodsIds, storeInnerLabelId, latitude, longitude,
    brandIds: brandId.join(),
    attributeInfo: values.map(({ valueId }) => valueId).join(),
    ...Number(shopType) === ShopType.SameCity && { districtCode, adcode },
  }
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value || value === 0))
}
