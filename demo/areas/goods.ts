import { AnswerState } from '@/api/codes/answer'
import { ShopType } from '@/api/codes/goods'
import { paged, refuse, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { CartLine, Goods, Review } from '../records'
import { goodsDetail, productInfo, shareLink } from '../rules/goodsDetail'
import { countBought } from '../rules/limits'
import { findProduct } from '../rules/prices'
import { reductionTexts, reductionsOf } from '../rules/reductions'
import { decideSpecs, specText } from '../rules/specs'
import { storeOf } from '../rules/stores'
import { shelvesOf } from '../seed/categories'
import { ordinaryGoods } from '../seed/goods'
import { known } from '../seed/known'
import { seedReviews } from '../seed/reviews'
import { specialGoods } from '../seed/specialGoods'
import { hour, timeText } from '../time'

declare module '../mall' {
  interface Mall {
    goods: Goods[]
    reviews: Review[]
    /** Number of pieces that each member has bought of each goods. `countBought` updates these numbers. */
    bought: Map<string, number>
    cartLines: CartLine[]
  }
}

export const seed = (mall: Mall) => {
  const start = mall.clock.now()
  mall.goods = structuredClone([...Object.values(specialGoods), ...ordinaryGoods]).map((row, index) => ({
    ...row,
    innerLabelIds: shelvesOf(row, storeOf(mall, row.storeId)),
    onlineTime: start - (index % 9) * 17 * hour,
  }))
  mall.reviews = seedReviews(mall.goods, start)
  mall.cartLines = []
  // Member 1 has already bought some goods with a purchase limit.
  mall.bought = new Map()
  countBought(mall, 1, known.goods.memberLimited.goodsId, 3)
  countBought(mall, 1, known.goods.memberLimitReached.goodsId, 1)
  countBought(mall, 1, known.goods.sameCityMemberLimited.goodsId, 3)
  countBought(mall, 1, known.goods.sameCityMemberLimitReached.goodsId, 1)
}

const askedFor = ({ mall, data }: Context) => findProduct(mall, data.productId) ?? refuse('商品不存在或已删除')

const detail = (context: Context) => {
  const { goods, product } = askedFor(context)
  return goodsDetail(context, goods, product)
}

const kinds: Record<string, (review: Review) => boolean> = {
  hasPic: ({ images }) => images.length > 0,
  high: ({ score }) => score >= 4,
  middle: ({ score }) => score >= 2 && score < 4,
  low: ({ score }) => score < 2,
}

const comments = (context: Context) => {
  const { mall, data } = context
  const { goods } = askedFor(context)
  const all = mall.reviews.filter((review) => goods.products.some((row) => row.productId === review.productId))
  const count = (type: string) => all.filter(kinds[type]).length
  return {
    commentsCount: all.length,
    highPercent: `${Math.round(count('high') / (all.length || 1) * 100)}%`,
    hasPicCount: count('hasPic'),
    highCount: count('high'),
    middleCount: count('middle'),
    lowCount: count('low'),
    ...paged(all.filter(kinds[data.type] ?? (() => true)), data, ({ createTime, ...review }) => ({
      ...review,
      createTime: timeText(createTime),
      specValues: specText(goods, goods.products.find((row) => row.productId === review.productId)!),
    })),
  }
}

export const endpoints: Endpoints = {
  'GET v3/goods/front/goods/details': detail,
  'GET v3/goods/front/goods/details2': detail,

  'GET v3/goods/front/goods/productInfo': ({ mall, data, origin }) => {
    const goods = mall.goods.find((row) => row.goodsId === Number(data.goodsId)) ?? refuse('商品不存在或已删除')
    const { product, specs } = decideSpecs(goods, (data.specValueIds ?? '').split(',').map(Number))
    if (!product) return { specs }
    const store = storeOf(mall, goods.storeId)
    return { specs, defaultProduct: productInfo(mall, goods, product), shareLink: shareLink(origin, goods, product, store) }
  },

  'GET v3/goods/front/goods/comment': comments,

  'GET v3/goods/front/goods/activityList': (context) => {
    const { goods } = askedFor(context)
    return reductionsOf(context.mall, goods).map((row) => ({ promotionName: row.promotionName, descriptionList: reductionTexts(row) }))
  },

  'GET v3/goods/front/goods/calculateExpress': (context) => {
    const { goods } = askedFor(context)
    const store = storeOf(context.mall, goods.storeId)
    if (goods.undeliverable?.includes(context.data.cityCode)) refuse('当前地区不支持配送', AnswerState.NotDelivered)
    return store.shopType === ShopType.SameCity ? store.deliveryFee : goods.freight
  },

  // Amounts that a paid membership saves: a lower price, a discount and monthly coupons.
  'GET v3/goods/front/goods/saveAmount': (context) => {
    const { product: { price, superPrice = price } } = askedFor(context)
    const num = Number(context.data.num) || 1
    const superPriceAmount = +((price - superPrice) * num).toFixed(2)
    const discountAmount = +(superPrice * num * (1 - Number(context.mall.settings.super_discount) / 10)).toFixed(2)
    return {
      totalAmount: +(superPriceAmount + discountAmount + 30).toFixed(2),
      discountAmount,
      superPriceAmount,
      freightCouponAmount: 10,
      freightCouponNum: 2,
      exclusiveCouponAmount: 20,
      exclusiveCouponNum: 1,
    }
  },

  'GET v3/goods/front/goods/calculateDeliveryFee': ({ mall, data }) => {
    const lines = data.productInfo.split(',').map((text) => {
      const [productId, num] = text.split('-')
      return { ...findProduct(mall, productId) ?? refuse('商品不存在或已删除'), num: Number(num) }
    })
    const store = storeOf(mall, lines[0].goods.storeId)
    const sum = lines.reduce((total, { product, num }) => total + product.price * num, 0)
    return store.freeDeliveryFrom && sum >= store.freeDeliveryFrom ? 0 : store.deliveryFee
  },
}
