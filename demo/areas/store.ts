import { toDataURL } from 'qrcode'
import { ShopType } from '@/api/codes/goods'
import { LiveState } from '@/api/codes/live'
import { StoreSort } from '@/api/codes/seller'
import { paged, refuse, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member, Store } from '../records'
import { couponRow, storeCoupons } from '../rules/coupons'
import { goodsRow } from '../rules/goodsRow'
import { delivers, distance, placeOf, type Place } from '../rules/places'
import { reductionTexts } from '../rules/reductions'
import { searchGoods } from '../rules/search'
import { bookingDays, businessHours } from '../rules/storeTimes'
import { topOf } from '../seed/categories'
import { regionPath } from '../seed/regions'
import { stores } from '../seed/stores'
import { dayText } from '../time'
import { isFollowed } from './follow'

declare module '../mall' {
  interface Mall { stores: Store[] }
}

export const seed = (mall: Mall) => void (mall.stores = structuredClone(stores))

const goodsOf = (mall: Mall, storeId: number, count?: number) =>
  searchGoods(mall, { storeId: String(storeId) }).slice(0, count).map((goods) => goodsRow(mall, goods))

/** An ordinary store in the format of the store lists. */
const storeCard = (mall: Mall, store: Store) => ({
  storeId: store.storeId,
  storeName: store.storeName,
  storeLogoUrl: `/images/store/${store.motif}.png`,
  isOwnShop: store.isOwnStore ? 1 : 2,
  shopType: store.shopType,
  followNumber: store.followNumber,
  orderFinishedCount: store.sales,
  goodsListVOList: goodsOf(mall, store.storeId, 6),
})

/** A same-city store in the format of the store lists. `place`: the buyer's location, if known. */
const nearbyCard = (mall: Mall, store: Store, goodsNum?: number, place?: Place, member?: Member) => ({
  storeId: store.storeId,
  storeName: store.storeName,
  storeLogo: `/images/store/${store.motif}.png`,
  shopType: store.shopType,
  serviceScore: store.scores.service,
  storeSalesVolume: store.sales,
  monthSales: Math.round(store.sales / 12),
  deliveryMethod: store.deliveryMethods.join(','),
  distance: place && distance(store, place),
  goodsMinDeliveryPrice: store.minDeliveryPrice,
  basicDeliveryFee: store.deliveryFee,
  selfAmountLimit: store.selfAmountLimit,
  couponVOList: storeCoupons(mall, store.storeId).map((coupon) => couponRow(mall, coupon, member)),
  goodsListVOList: goodsOf(mall, store.storeId, goodsNum || 6),
})

const detail = async ({ mall, data, origin, visitor, now }: Context) => {
  const store = mall.stores.find((row) => row.storeId === Number(data.storeId)) ?? refuse('店铺不存在或已关闭')
  const { storeId, shopType, scores, live, deliverySlots, pickupSlots } = store
  const place = placeOf(data)
  const shareLink = `${origin}/${shopType === ShopType.SameCity ? 'extra/o2o/store/index?storeId' : 'standard/store/shopHomePage?vid'}=${storeId}`
  return {
    ...storeCard(mall, store),
    goodsListVOList: undefined,
    storeBackdropUrl: shopType === ShopType.SameCity ? '' : `/images/banner/${store.motif}-2.png`,
    isFollow: String(isFollowed(mall, storeId, visitor)),
    comprehensiveScore: +((scores.description + scores.service + scores.deliver) / 3).toFixed(1),
    descriptionScore: scores.description,
    serviceScore: scores.service,
    deliverScore: scores.deliver,
    storeNotice: store.notice,
    companyName: `${store.storeName}（杭州）有限公司`,
    mainBusiness: [...new Set(searchGoods(mall, { storeId: data.storeId }).map((goods) => topOf(goods).categoryName))].join(','),
    createTime: dayText(now - storeId % 900 * 86_400_000),
    businessState: 1,
    businessLicenseImage: '/images/licence.png',
    storeEnvironmentImageUrl: [1, 2, 3].map((number) => `/images/banner/${store.motif}-${number}.png`),
    storeQRCode: (await toDataURL(shareLink)).split(',')[1],
    shareLink,
    areaInfo: regionPath(store.adcode),
    address: store.address,
    latitude: store.latitude,
    longitude: store.longitude,
    locationInfoDisplayIsEnable: 1,
    distance: place && distance(store, place),
    servicePhone: store.phone,
    deliveryMethod: store.deliveryMethods.join(','),
    goodsMinDeliveryPrice: store.minDeliveryPrice,
    basicDeliveryFee: store.deliveryFee,
    selfAmountLimit: store.selfAmountLimit,
    close: Boolean(store.isClosed),
    deliveryTime: store.takesLateOrders ? '营业后尽快送达' : undefined,
    ...businessHours(store),
    dayList: bookingDays(now, deliverySlots),
    selfDayList: bookingDays(now, pickupSlots),
    deliveryTimePeriodType: deliverySlots,
    timePeriodType: pickupSlots,
    isNeedChooseTime: pickupSlots ? 1 : 0,
    fullList: mall.reductions.filter((row) => row.storeId === storeId).flatMap(reductionTexts),
    liveEntrance: live && { ...live, liveStateValue: live.liveState === LiveState.Live ? '直播中' : '直播预告' },
  }
}

/** Whether a keyword matches the store's name or its goods. */
const isFoundBy = (mall: Mall, { storeId, storeName }: Store, word = '') =>
  storeName.includes(word) || searchGoods(mall, { storeId: String(storeId), keyword: word }).length > 0

type Order = (a: Store, b: Store) => number
const orders = (place?: Place): Record<string, Order> => ({
  [StoreSort.Distance]: (a, b) => place ? distance(a, place) - distance(b, place) : 0,
  [StoreSort.Sales]: (a, b) => b.sales - a.sales,
  [StoreSort.BestRated]: (a, b) => b.scores.service - a.scores.service,
  [StoreSort.WorstRated]: (a, b) => a.scores.service - b.scores.service,
  [StoreSort.DeliveryMinimum]: (a, b) => a.minDeliveryPrice - b.minDeliveryPrice,
  [StoreSort.PickupMinimum]: (a, b) => a.selfAmountLimit - b.selfAmountLimit,
})

export const endpoints: Endpoints = {
  'GET v3/seller/front/store/detail': detail,

  'GET v3/seller/front/store/list': ({ mall, data }) => {
    const inCategory = data.categoryId && new Set(searchGoods(mall, { categoryIds: data.categoryId }).map((goods) => goods.storeId))
    const rows = mall.stores.filter((store) => isFoundBy(mall, store, data.keyword) && (!inCategory || inCategory.has(store.storeId)))
    return paged(rows, data, (store) => storeCard(mall, store))
  },

  'GET v3/seller/front/store/shopList': ({ mall, data, visitor }) => {
    const place = placeOf(data)
    const rows = mall.stores
      .filter((store) => store.shopType === ShopType.SameCity && isFoundBy(mall, store, data.keyword) && (!place || delivers(store, place)))
      .sort(orders(place)[data.sort] ?? (() => 0))
    return paged(rows, data, (store) => nearbyCard(mall, store, Number(data.goodsNum), place, visitor))
  },

  'GET v3/seller/front/store/storeCategory': ({ mall, data }) => mall.stores.find((row) => row.storeId === Number(data.storeId))?.labels ?? [],
}
