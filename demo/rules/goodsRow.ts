import { GoodsKind, type PromotionType } from '@/api/codes/goods'
import type { GoodsRow } from '@/api/goods'
import type { Mall } from '../mall'
import type { Goods, Member } from '../records'
import { timeText } from '../time'
import { limitsOf } from './limits'
import { distance, type Place } from './places'
import { activityOf, offerPrice } from './prices'
import { reductionsOf } from './reductions'
import { storeOf } from './stores'

const kinds = { 102: '拼团', 103: '预售', 104: '秒杀', 105: '阶梯团' }

/** Promotion labels of goods. Reductions for a whole store have no label. */
export const labelsOf = (mall: Mall, goods: Goods) => {
  const activity = activityOf(mall, goods)
  const label = (promotionType: PromotionType, promotionName: string, startTime: number) =>
    ({ promotionType, promotionName, name: promotionName, color: ['#fc5300', '#ff1353'], startTime: timeText(startTime) })
  return [
    ...activity ? [label(activity.promotionType, kinds[activity.promotionType], activity.startTime)] : [],
    ...reductionsOf(mall, goods).filter((row) => row.goodsIds).map((row) => label(row.promotionType, row.promotionName, goods.onlineTime)),
  ]
}

/** Row of a goods, with the fields that all lists, blocks and cards of the app need. */
export const goodsRow = (mall: Mall, goods: Goods, member?: Member, place?: Place) => {
  const { goodsId, products: [product], images: [image], sales, virtualSales = 0 } = goods
  const price = offerPrice(mall, goods)
  const store = storeOf(mall, goods.storeId)
  const rank = mall.ranks.find((row) => row.goodsIds.slice(0, 3).includes(goodsId))
  const ids = goods.products.map((row) => row.productId)
  const inCart = mall.cartLines.filter((line) => line.memberId === member?.memberId && ids.includes(line.productId))
  return {
    goodsId,
    productId: product.productId,
    defaultProductId: product.productId,
    goodsName: goods.goodsName,
    goodsBrief: goods.goodsBrief,
    goodsImage: image,
    mainImage: image,
    productImage: image,
    goodsPrice: goods.hidesPrice ? undefined : price,
    productPrice: price,
    marketPrice: product.marketPrice,
    superPrice: product.superPrice,
    actualSales: sales,
    saleNum: sales + virtualSales,
    state: goods.state,
    shopType: store.shopType,
    storeId: store.storeId,
    storeName: store.storeName,
    isVirtualGoods: goods.isVirtual ? GoodsKind.Virtual : GoodsKind.Physical,
    isSpec: goods.specs.length ? 1 : 0,
    productStock: product.stock,
    goodsStock: goods.products.reduce((sum, row) => sum + row.stock, 0),
    activityList: labelsOf(mall, goods),
    ...limitsOf(mall, goods, member),
    ...rank && { rankId: rank.rankId, goodsRank: `${rank.rankName}第${rank.goodsIds.indexOf(goodsId) + 1}名` },
    cartBuyNum: inCart.reduce((sum, line) => sum + line.buyNum, 0),
    ...place && { distance: distance(store, place) },
  } satisfies GoodsRow
}
