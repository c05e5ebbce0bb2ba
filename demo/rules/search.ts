import { GoodsSort, GoodsState } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { Goods } from '../records'
import { brands, categories, pathOf } from '../seed/categories'
import { delivers, placeOf } from './places'
import { offerPrice } from './prices'
import { storeOf } from './stores'

const ids = (text?: string) => (text ?? '').split(',').filter(Boolean).map(Number)

const hasWords = (text: string, word: string) => word.toLowerCase().split(' ').every((part) => text.toLowerCase().includes(part))

/** Whether the word matches a category of the goods. Upper categories must end with the word: 手机数码 also contains goods that aren't phones (手机). */
const isKindOf = (goods: Goods, word: string) =>
  pathOf(goods).some(({ grade, categoryName }) => grade === 3 ? categoryName.includes(word) : categoryName.endsWith(word))

/** Whether the search word matches the goods' texts or category. */
export const isFoundBy = (goods: Goods, word: string) => hasWords(`${goods.goodsName} ${goods.goodsBrief}`, word) || isKindOf(goods, word)

/** Relevance for a search word: highest if both name and category match, 0 if sold out. */
const fitOf = (goods: Goods, word?: string) => {
  if (!goods.products.some((row) => row.stock)) return 0
  return word ? 1 + Number(hasWords(goods.goodsName, word)) + Number(isKindOf(goods, word)) : 1
}

export const markHit = (name: string, keyword?: string) => keyword ? name.replaceAll(keyword, `<font color="red">${keyword}</font>`) : name

/** All attributes that goods can be filtered by, as "name:value". The id of a value is its position in this list, from 1. */
const attributeValues = (mall: Mall) => [...new Set(mall.goods.flatMap((goods) => goods.parameters.map((pair) => pair.join(':'))))]

export const attributesOf = (mall: Mall, goods: Goods[]) => {
  const all = attributeValues(mall)
  const lists = new Map<string, Set<string>>()
  for (const [name, value] of goods.flatMap((row) => row.parameters)) lists.set(name, (lists.get(name) ?? new Set()).add(value))
  return [...lists].map(([attributeName, values]) => ({
    attributeName,
    attributeValueList: [...values].map((attributeValue) => ({ attributeValue, valueId: all.indexOf(`${attributeName}:${attributeValue}`) + 1 })),
  }))
}

/** Filter for the chosen attribute values. Goods need one of the chosen values of each attribute. */
const attributeFilter = (mall: Mall, text: string) => {
  const chosen = ids(text).map((id) => attributeValues(mall)[id - 1]).filter(Boolean)
  const names = [...new Set(chosen.map((pair) => pair.split(':')[0]))]
  return ({ parameters }: Goods) =>
    names.every((name) => parameters.some((pair) => pair[0] === name && chosen.includes(pair.join(':'))))
}

const orders = (priceOf: (goods: Goods) => number, keyword?: string): Record<string, (a: Goods, b: Goods) => number> => ({
  [GoodsSort.Default]: (a, b) => fitOf(b, keyword) - fitOf(a, keyword),
  [GoodsSort.Sales]: (a, b) => b.sales - a.sales,
  [GoodsSort.PriceUp]: (a, b) => priceOf(a) - priceOf(b),
  [GoodsSort.PriceDown]: (a, b) => priceOf(b) - priceOf(a),
  // Popularity is an invented figure, so that its sort order differs from the one by sales.
  [GoodsSort.Popularity]: (a, b) => b.sales % 997 - a.sales % 997,
})

/** Goods on sale that match the request's filters, in the requested sort order. */
export const searchGoods = (mall: Mall, data: Record<string, string>): Goods[] => {
  const goodsIds = ids(data.goodsIds)
  const categoryIds = ids(data.categoryIds)
  const brandIds = ids(data.brandIds || data.brandId)
  const label = Number(data.storeInnerLabelId)
  const place = placeOf(data)
  const priceOf = (goods: Goods) => offerPrice(mall, goods)
  const hasAttributes = attributeFilter(mall, data.attributeInfo)
  // Without a shop type, store, category or goods, only ordinary stores are searched.
  const shopType = Number(data.shopType) || (goodsIds.length || categoryIds.length || data.storeId ? 0 : 1)

  const found = mall.goods.filter((goods) => {
    const store = storeOf(mall, goods.storeId)
    return goods.state === GoodsState.OnSale
      && (!shopType || store.shopType === shopType)
      && (!goodsIds.length || goodsIds.includes(goods.goodsId))
      && (!categoryIds.length || pathOf(goods).some((row) => categoryIds.includes(row.categoryId)))
      && (!brandIds.length || brandIds.includes(goods.brandId ?? 0))
      && (!data.storeId || goods.storeId === Number(data.storeId))
      && (!label || goods.innerLabelIds.includes(label))
      && (!data.lowPrice || priceOf(goods) >= Number(data.lowPrice))
      && (!data.highPrice || priceOf(goods) <= Number(data.highPrice))
      && (!data.keyword || isFoundBy(goods, data.keyword))
      && hasAttributes(goods)
      // With a location, only stores that deliver there are searched; a store's own page shows all its goods.
      && (!place || Boolean(data.storeId) || delivers(store, place))
  })
  const order = orders(priceOf, data.keyword)[data.sort || 0]
  return order ? found.sort(order) : found
}

/** Search suggestions for a typed text, with the number of matching goods. */
export const suggest = (mall: Mall, text: string, shopType: number) => {
  const words = [text, ...brands.map((row) => row.brandName), ...categories.filter((row) => row.shopType === shopType).map((row) => row.categoryName)]
  return [...new Set(words)]
    .filter((word) => text && word.toLowerCase().includes(text.toLowerCase()))
    .map((wordsContent) => ({ wordsContent, searchGoodsNum: searchGoods(mall, { keyword: wordsContent, shopType: String(shopType) }).length }))
    .filter((row) => row.searchGoodsNum)
    .slice(0, 10)
}
