import { ShopType } from '@/api/codes/goods'
import { paged, refuse, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Category, Rank } from '../records'
import { goodsRow } from '../rules/goodsRow'
import { placeOf } from '../rules/places'
import { findProduct } from '../rules/prices'
import { attributesOf, markHit, searchGoods, suggest } from '../rules/search'
import { brands, categories, topOf } from '../seed/categories'
import { seedRanks } from '../seed/reviews'
import { timeText } from '../time'

declare module '../mall' {
  interface Mall { ranks: Rank[] }
}

export const seed = (mall: Mall) => void (mall.ranks = seedRanks(mall.goods, mall.reviews))

const picture = (folder: string, { motif }: { motif: string }) => `/images/${folder}/${motif}.png`

const list = ({ mall, data, visitor }: Context) => {
  const place = placeOf(data)
  return paged(searchGoods(mall, data), data, (goods) => ({
    ...goodsRow(mall, goods, visitor, place),
    goodsName: markHit(goods.goodsName, data.keyword),
  }))
}

/** Recommended goods: on a product page from the same store, otherwise from the whole mall. */
const recommended = ({ mall, data, visitor }: Context) => {
  const shown = findProduct(mall, data.productId)?.goods
  const ofStore = shown && !data.positionCode
  const rows = searchGoods(mall, ofStore ? { storeId: String(shown.storeId) } : {}).filter((row) => row !== shown)
  const turn = ofStore ? 0 : ((data.positionCode || data.queryType || '').length * 13) % rows.length
  return paged([...rows.slice(turn), ...rows.slice(0, turn)], { pageSize: '8', ...data }, (goods) => goodsRow(mall, goods, visitor))
}

const categoryRow = (row: Category) => ({
  categoryId: row.categoryId,
  categoryName: row.categoryName,
  categoryImage: picture('category', row),
})
const branch = (pid: number, shopType: number): object[] => categories
  .filter((row) => row.pid === pid && row.shopType === shopType)
  .map((row) => ({ ...categoryRow(row), mobileImage: row.mobileImage, children: branch(row.categoryId, shopType) }))

const screen = ({ mall, data }: Context) => {
  const chosen = categories.find((row) => row.categoryId === Number(data.categoryId)) ?? refuse('分类不存在')
  const inside = searchGoods(mall, { categoryIds: data.categoryId })
  return {
    categoryList: categories.filter((row) => row.pid === chosen.pid && row.shopType === chosen.shopType).map(categoryRow),
    brandList: brands.filter((row) => inside.some((goods) => goods.brandId === row.brandId)).map(({ brandId, brandName }) => ({ brandId, brandName })),
    attributeList: attributesOf(mall, inside),
  }
}

const brandGroups = [...new Set(brands.map((row) => row.brandInitial))].map((brandInitial) => ({
  brandInitial,
  goodsBrandInfoList: brands.filter((row) => row.brandInitial === brandInitial)
    .map(({ brandId, brandName, brandDesc, motif }) => ({ brandId, brandName, brandDesc, imageUrl: picture('brand', { motif }) })),
}))

const rankRow = (mall: Mall, { rankId, rankName, goodsIds }: Rank) => ({
  rankId,
  rankName,
  goodsList: goodsIds.map((id) => goodsRow(mall, mall.goods.find((row) => row.goodsId === id)!)),
})

export const endpoints: Endpoints = {
  'GET v3/goods/front/goods/goodsList': list,
  'GET v3/goods/front/goods/recommendList': recommended,
  'GET v3/goods/front/goods/newGoods': ({ mall, data }) =>
    paged(searchGoods(mall, data).sort((a, b) => b.onlineTime - a.onlineTime), data, (goods) => ({
      ...goodsRow(mall, goods),
      virtualSales: goods.virtualSales ?? 0,
      onlineTime: timeText(goods.onlineTime),
    })),
  'GET v3/goods/front/goods/serviceLabelIdsList': () => ['正品保障', '七天无理由退换', '极速退款'].map((labelName, index) => ({ labelId: index + 1, labelName })),
  'GET v3/goods/front/goods/searchWords/list': ({ mall, data }) => suggest(mall, data.keyWord ?? '', Number(data.shopType) || 1),

  'GET v3/goods/front/goods/category/tree': ({ data }) => branch(0, Number(data.shopType) || 1),
  'GET v3/goods/front/goods/category/topCategory': () => categories.filter((row) => row.grade === 1 && row.shopType === ShopType.Ordinary).map(categoryRow),
  'GET v3/goods/front/goods/category/list': ({ mall, data, visitor }) => {
    const { list: goodsList, pagination } = paged(searchGoods(mall, { categoryIds: data.categoryId1 }), data, (goods) => goodsRow(mall, goods, visitor))
    const categoryId = Number(data.categoryId1)
    return {
      categoryId,
      categoryList: categories.filter((row) => row.grade === 3 && topOf(row).categoryId === categoryId).map(categoryRow),
      goodsList,
      pagination,
    }
  },
  'GET v3/goods/front/goods/category/screenList': screen,
  'GET v3/goods/front/goods/goodsBrandList': ({ data }) => paged(brandGroups, data),

  'GET v3/goods/front/goods/rankList': ({ mall, data }) => mall.ranks
    .filter((rank) => rank.goodsIds.includes(Number(data.goodsId)))
    .map(({ rankId, rankName, typeName, goodsIds }) => ({ rankId, rankName, typeName, goodsRank: goodsIds.indexOf(Number(data.goodsId)) + 1 })),
  'GET v3/goods/front/goods/rank/categoryList': ({ mall }) => categories.filter((row) => mall.ranks.some((rank) => rank.categoryId === row.categoryId)).map(categoryRow),
  'GET v3/goods/front/goods/rank/list': ({ mall, data }) => {
    const ranks = mall.ranks.filter((rank) => rank.categoryId === Number(data.categoryId))
    const { list: rankList, pagination } = paged(ranks.filter((rank) => !data.typeId || rank.typeId === Number(data.typeId)), data, (rank) => rankRow(mall, rank))
    return { typeList: ranks.map(({ typeId, typeName }) => ({ typeId, typeName })), rankList, pagination }
  },
  'GET v3/goods/front/goods/rank/detail': ({ mall, data }) => {
    const rank = mall.ranks.find((row) => row.rankId === Number(data.rankId)) ?? refuse('榜单不存在')
    const { goodsList, ...row } = rankRow(mall, rank)
    return {
      ...row,
      description: rank.description,
      categoryId: rank.categoryId,
      backgroundImage: '',
      goodsList: goodsList.map((goods, place) => ({ ...goods, rankReason: place < 3 ? '近三十天回头客最多' : '' })),
    }
  },
  'GET v3/goods/front/goods/rank/moreRankRecommend': ({ mall, data }) =>
    mall.ranks.filter((rank) => rank.rankId !== Number(data.rankId)).slice(0, 4).map((rank) => rankRow(mall, rank)),
}
