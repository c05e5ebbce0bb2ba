import type { Mall } from '../mall'
import type { Goods } from '../records'
import { brands, categories, pathOf } from '../seed/categories'
import { delivers, placeOf } from './places'
import { offerPrice } from './prices'
import { storeOf } from './stores'

const ids = (text?: string) => (text ?? '').split(',').filter(Boolean).map(Number)

const hasWords = (text: string, word: string) => word.toLowerCase().split(' ').every((part) => text.toLowerCase().includes(part))

/** Whether a category of the goods is called so. Of those above, the end counts: what stands under 手机数码 needn't be a phone. */
const isKindOf = (goods: Goods, word: string) =>
  pathOf(goods).some(({ grade, categoryName }) => grade === 3 ? categoryName.includes(word) : categoryName.endsWith(word))

/** Whether a goods is found by a word: its texts, or a category of it. */
export const isFoundBy = (goods: Goods, word: string) => hasWords(`${goods.goodsName} ${goods.goodsBrief}`, word) || isKindOf(goods, word)

/** How well a goods answers a word: best when it is called so and is such a thing; what is sold out comes last. */
const fitOf = (goods: Goods, word?: string) => {
  if (!goods.products.some((row) => row.stock)) return 0
  return word ? 1 + Number(hasWords(goods.goodsName, word)) + Number(isKindOf(goods, word)) : 1
}

/** Marks where a keyword stands in a name. */
export const markHit = (name: string, keyword?: string) => keyword ? name.replaceAll(keyword, `<font color="red">${keyword}</font>`) : name

/** The parameters that goods can be filtered by; a value's id is its place among all. */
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

/** Values of one attribute widen the choice, another attribute narrows it. */
const attributeFilter = (mall: Mall, text: string) => {
  const chosen = ids(text).map((id) => attributeValues(mall)[id - 1]).filter(Boolean)
  const names = [...new Set(chosen.map((pair) => pair.split(':')[0]))]
  return ({ parameters }: Goods) =>
    names.every((name) => parameters.some((pair) => pair[0] === name && chosen.includes(pair.join(':'))))
}

const orders = (priceOf: (goods: Goods) => number, keyword?: string): Record<string, (a: Goods, b: Goods) => number> => ({
  0: (a, b) => fitOf(b, keyword) - fitOf(a, keyword),
  1: (a, b) => b.sales - a.sales,
  3: (a, b) => priceOf(a) - priceOf(b),
  4: (a, b) => priceOf(b) - priceOf(a),
  // Popularity: what is looked at, not only bought.
  5: (a, b) => b.sales % 997 - a.sales % 997,
})

/** The goods on sale that a list asks for, in its order. */
export const searchGoods = (mall: Mall, data: Record<string, string>): Goods[] => {
  const goodsIds = ids(data.goodsIds)
  const categoryIds = ids(data.categoryIds)
  const brandIds = ids(data.brandIds || data.brandId)
  const label = Number(data.storeInnerLabelId)
  const place = placeOf(data)
  const priceOf = (goods: Goods) => offerPrice(mall, goods)
  const hasAttributes = attributeFilter(mall, data.attributeInfo)
  // A list that names nothing in particular is the ordinary mall's.
  const shopType = Number(data.shopType) || (goodsIds.length || categoryIds.length || data.storeId ? 0 : 1)

  const found = mall.goods.filter((goods) => {
    const store = storeOf(mall, goods.storeId)
    return goods.state === 3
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
      // Nearby stores are listed where they deliver; in a store itself all is shown.
      && (!place || Boolean(data.storeId) || delivers(store, place))
  })
  const order = orders(priceOf, data.keyword)[data.sort || 0]
  return order ? found.sort(order) : found
}

/** Words to offer for a typed text, with the number of goods that each finds. */
export const suggest = (mall: Mall, text: string, shopType: number) => {
  const words = [text, ...brands.map((row) => row.brandName), ...categories.filter((row) => row.shopType === shopType).map((row) => row.categoryName)]
  return [...new Set(words)]
    .filter((word) => text && word.toLowerCase().includes(text.toLowerCase()))
    .map((wordsContent) => ({ wordsContent, searchGoodsNum: searchGoods(mall, { keyword: wordsContent, shopType: String(shopType) }).length }))
    .filter((row) => row.searchGoodsNum)
    .slice(0, 10)
}
