import { GoodsState } from '@/api/codes/goods'
import { paged, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member } from '../records'
import { shareLink } from '../rules/goodsDetail'
import { goodsRow } from '../rules/goodsRow'
import { findProduct, offerPrice } from '../rules/prices'
import { searchGoods } from '../rules/search'
import { storeOf } from '../rules/stores'
import { dayText, hour } from '../time'

/** A favourite product or store of a member. */
interface Follow { followId: number, memberId: number, id: number, isTop: 0 | 1 }
interface Look { logId: number, memberId: number, productId: number, time: number }

declare module '../mall' {
  interface Mall {
    followedGoods: Follow[]
    followedStores: Follow[]
    /** Browsing history, the newest first. */
    looks: Look[]
  }
}

/** Member 1 gets favourites and a browsing history, member 7 only a browsing history. */
export const seed = (mall: Mall) => {
  const follow = (id: number, index: number): Follow => ({ followId: index + 1, memberId: 1, id, isTop: index < 2 ? 1 : 0 })
  const seen = mall.goods.filter((row) => row.state === GoodsState.OnSale).slice(0, 24).map((row) => row.products[0].productId)
  mall.followedGoods = seen.slice(0, 12).map(follow)
  mall.followedStores = mall.stores.filter((row) => row.storeId % 3 === 0).slice(0, 14).map((row, index) => follow(row.storeId, index))
  mall.looks = [1, 7].flatMap((memberId) =>
    seen.map((productId, index) => ({ logId: memberId * 100 + index, memberId, productId, time: mall.clock.now() - index * 3 * hour })))
  const own = (rows: { memberId: number }[], member: Member) => rows.filter((row) => row.memberId === member.memberId).length
  mall.memberFigures.followProductNum = (member) => own(mall.followedGoods, member)
  mall.memberFigures.followStoreNum = (member) => own(mall.followedStores, member)
  mall.memberFigures.lookLogNum = (member) => own(mall.looks, member)
}

export const isFollowed = (mall: Mall, storeId: number, member?: Member) =>
  mall.followedStores.some((row) => row.id === storeId && row.memberId === member?.memberId)

const nextId = (rows: { followId: number }[]) => Math.max(0, ...rows.map((row) => row.followId)) + 1

/** Adds ids to the favourites or removes them. Returns the changed ids. */
export const change = (rows: Follow[], { memberId }: Member, ids: string, isCollect: boolean) => ids.split(',').map(Number).filter((id) => {
  const place = rows.findIndex((row) => row.memberId === memberId && row.id === id)
  if (isCollect === place >= 0) return false
  if (isCollect) rows.unshift({ followId: nextId(rows), memberId, id, isTop: 0 })
  else rows.splice(place, 1)
  return true
})

/** A product in the list of favourites and in the browsing history. */
const productRow = ({ mall, origin }: Context, productId: number) => {
  const { goods, product } = findProduct(mall, productId)!
  const store = storeOf(mall, goods.storeId)
  return { ...goodsRow(mall, goods), defaultProductId: undefined, productId, productPrice: offerPrice(mall, goods, product), shareLink: shareLink(origin, goods, product, store) }
}

const ownLooks = ({ mall, member }: Context) => mall.looks.filter((row) => row.memberId === member.memberId)

/** The browsing history grouped by day. The page size counts products, not days. */
const history = (context: Context) => {
  const { list, pagination } = paged(ownLooks(context), context.data)
  const days = [...new Set(list.map((row) => dayText(row.time)))]
  return {
    list: days.map((time) => ({
      time,
      productLookLogInfoList: list.filter((row) => dayText(row.time) === time)
        .map(({ logId, productId }) => ({ logId, followId: logId, ...productRow(context, productId) })),
    })),
    pagination,
  }
}

export const endpoints: Endpoints = {
  'GET v3/member/front/followProduct/list': (context) =>
    paged(context.mall.followedGoods.filter((row) => row.memberId === context.member.memberId), context.data, (row) => productRow(context, row.id)),
  'POST v3/member/front/followProduct/update': ({ mall, member, data }) => {
    const isCollect = data.isCollect === 'true'
    change(mall.followedGoods, member, data.productIds, isCollect)
    return told(isCollect ? '收藏成功' : '已取消收藏')
  },

  'GET v3/member/front/followStore/list': ({ mall, member, data }) => {
    const rows = mall.followedStores.filter((row) => row.memberId === member.memberId).sort((a, b) => b.isTop - a.isTop)
    const { list: storeList, pagination } = paged(rows, data, ({ followId, isTop, id }) => {
      const store = storeOf(mall, id)
      return {
        followId,
        isTop,
        storeId: id,
        storeName: store.storeName,
        storeLogo: `/images/store/${store.motif}.png`,
        isOwnStore: store.isOwnStore ? 1 : 2,
        followNumber: store.followNumber,
        shopType: store.shopType,
        goodsList: searchGoods(mall, { storeId: String(id) }).slice(0, 3).map((goods) => goodsRow(mall, goods)),
      }
    })
    return { storeList, pagination }
  },
  'POST v3/member/front/followStore/update': ({ mall, member, data }) => {
    const isCollect = data.isCollect === 'true'
    for (const id of change(mall.followedStores, member, data.storeIds, isCollect)) {
      const store = mall.stores.find((row) => row.storeId === id)
      if (store) store.followNumber += isCollect ? 1 : -1
    }
    return told(isCollect ? '关注成功' : '已取消关注')
  },
  'POST v3/member/front/followStore/editSpecial': ({ mall, data }) => {
    const row = mall.followedStores.find(({ followId }) => followId === Number(data.followId))
    if (row) row.isTop = data.isTop === '1' ? 1 : 0
  },

  // No browsing history is kept for guests.
  'POST v3/member/front/productLookLog/add': ({ mall, visitor, data, now }) => {
    const productId = Number(data.productId)
    if (!visitor || !findProduct(mall, productId)) return
    const earlier = mall.looks.filter((row) => row.memberId !== visitor.memberId || row.productId !== productId)
    const logId = Math.max(0, ...mall.looks.map((row) => row.logId)) + 1
    mall.looks = [{ logId, memberId: visitor.memberId, productId, time: now }, ...earlier]
  },
  'GET v3/member/front/productLookLog/list': history,
  'GET v3/member/front/productLookLog/goodsList': (context) => {
    const rows = ownLooks(context).map((row) => productRow(context, row.productId))
    return paged(rows.filter((row) => row.goodsName.includes(context.data.goodsName ?? '')), context.data)
  },
  'GET v3/member/front/productLookLog/myFootprint': (context) => {
    const rows = ownLooks(context).map((row) => productRow(context, row.productId))
    return paged(rows.filter((row) => row.storeId === Number(context.data.storeId)), context.data)
  },
  // The app sends the member's id as `storeId`.
  'GET v3/member/seller/productLook/userFootprint': (context) => {
    const { mall, seller, data } = context
    const rows = mall.looks.filter((row) => row.memberId === Number(data.storeId)).map((row) => productRow(context, row.productId))
    return paged(rows.filter((row) => row.storeId === seller.storeId), data)
  },
  'POST v3/member/front/productLookLog/delete': ({ mall, member, data }) => {
    const ids = data.logIds.split(',').map(Number)
    mall.looks = mall.looks.filter((row) => row.memberId !== member.memberId || !ids.includes(row.logId))
    return told('删除成功')
  },
  'GET v3/member/front/productLookLog/empty': ({ mall, member }) => {
    mall.looks = mall.looks.filter((row) => row.memberId !== member.memberId)
    return told('已清空')
  },
}
