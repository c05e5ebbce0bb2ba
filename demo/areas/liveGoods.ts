import { paged, refuse, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Goods, Live } from '../records'
import { cartPrice } from '../rules/cart'
import { goodsRow } from '../rules/goodsRow'
import { liveRoom } from '../rules/media'
import { markHit, searchGoods } from '../rules/search'
import { specText } from '../rules/specs'
import { specialLives } from '../seed/media'

const liveOf = (mall: Mall, id: unknown) => mall.lives.find(({ liveId }) => liveId === Number(id))

/** One live room has many goods, the first of them sold out. Another room has only one entry, which the host is presenting. */
export const seed = (mall: Mall) => {
  const large = liveOf(mall, specialLives.withManyGoods)!
  Object.assign(large, { hasSlideshow: true, soldOutIds: large.goodsIds.slice(0, 1) } satisfies Partial<Live>)
  const small = liveOf(mall, specialLives.withOneGoods)!
  const [only] = small.goodsIds
  Object.assign(small, { goodsIds: [only!], linkedGoodsId: only } satisfies Partial<Live>)
}

/** Row in a live room's list of goods. Without `live`: row in the list from which the host chooses goods for a new live stream. */
const row = (mall: Mall, goods: Goods, live?: Live) => ({
  ...goodsRow(mall, goods),
  videoGoodsId: live ? live.liveId * 100_000 + goods.goodsId : goods.goodsId,
  // Undefined means that the store's stock applies.
  videoGoodsStock: live?.soldOutIds?.includes(goods.goodsId) ? 0 : undefined,
  linkState: live?.linkedGoodsId === goods.goodsId ? 1 : 0,
  salesQuantity: goods.sales,
  listProduct: goods.products.map((product) => ({
    productId: product.productId, productPrice: cartPrice(mall, product), productStock: product.stock, specValues: specText(goods, product),
  })),
})

export const endpoints: Endpoints = {
  'GET v3/goods/front/goods/liveGoodsList': ({ mall, data }) => {
    const live = liveOf(mall, data.liveId)
    if (live) return paged(live.goodsIds.map((id) => mall.goods.find(({ goodsId }) => goodsId === id)!), data, (goods) => row(mall, goods, live))
    return paged(searchGoods(mall, { storeId: data.storeId, keyword: data.keyword }), data, (goods) =>
      ({ ...row(mall, goods), goodsName: markHit(goods.goodsName, data.keyword) }))
  },
}

export const actions: Actions = {
  linkGoods: {
    label: '主播讲解商品（goodsId 留空为取消讲解）',
    fields: { liveId: '1', goodsId: '' },
    run: (mall, { liveId, goodsId }) => {
      const live = liveOf(mall, liveId) ?? refuse('没有该直播')
      const shown = Number(goodsId) || live.linkedGoodsId
      live.linkedGoodsId = Number(goodsId) || undefined
      live.hasSlideshow = false
      liveRoom(mall, live.liveId).emit('goods_pop', JSON.stringify({ liveId: live.liveId, videoGoods: { goodsId: shown, linkState: goodsId ? 1 : 0 } }))
    },
  },
  slideshow: {
    label: '主播轮播商品（isOn 0 为停止）',
    fields: { liveId: '1', isOn: '1' },
    run: (mall, { liveId, isOn }) => {
      const live = liveOf(mall, liveId) ?? refuse('没有该直播')
      live.hasSlideshow = isOn === '1'
      liveRoom(mall, live.liveId).emit(live.hasSlideshow ? 'goods_slide_show' : 'stop_slide_show')
    },
  },
  sellOut: {
    label: '直播间商品抢光',
    fields: { liveId: '1', goodsId: '' },
    run: (mall, { liveId, goodsId }) => {
      const live = liveOf(mall, liveId) ?? refuse('没有该直播')
      live.soldOutIds = [...live.soldOutIds ?? [], Number(goodsId) || live.goodsIds[0]!]
      liveRoom(mall, live.liveId).emit('sold_out')
    },
  },
}
