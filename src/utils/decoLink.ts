import { ShopType } from '@/api/codes/goods'
import { VideoType } from '@/api/codes/works'
import type { Id } from '@/api/goods'
import { ifGranted, openOutside, openPage } from '@/shell'
import { useStore } from '@/store'
import { setLoginTarget } from './goLogin'

/** A link on a decorated page: the type of its target, and the value that identifies it. */
export interface DecoLink {
  /** Type of the target in most blocks. */
  url_type?: string
  /** Type of the target in banners, in welcome popups, and in the blocks `Cube` and `HotArea`. */
  link_type?: string
  /** A URL, a keyword or an id, in one of these two fields. */
  url?: string
  link_value?: string
  info?: DecoTarget
}

/** The ids of a target. `shopType` 2: a same-city store. */
type DecoTarget = Partial<Record<
  'productId' | 'defaultProductId' | 'goodsId' | 'categoryId' | 'grade' | 'pid' | 'decoId' | 'id' | 'seckillId' | 'drawId' | 'storeId' | 'shopType'
  | 'videoId' | 'labelId' | 'authorId', Id
>> & { labelName?: string }

/** An item of a block. Live rooms and videos have no link: their own ids are the target. */
export interface DecoItem extends DecoLink {
  liveId?: Id
  videoId?: Id
  /** 1 is a video, anything else an article. */
  videoType?: number | string
  labelId?: Id
  authorId?: Id
}

/** The page that holds the link. */
export interface LinkHost {
  /** "integral" is the points mall's home: its links lead to pages of its own. "o2o_home" is the home page of the same-city stores. */
  homeType?: string
  /** Whether the page is a topic or a store of same-city shopping. */
  isNearby?: boolean
  /** The store that the page belongs to. */
  storeId?: Id
  /** Position of the item on the page, which is passed on to the live room. */
  place?: { decoIndex: number, index: number }
}

export interface Destination { path: string, query?: Record<string, unknown>, isForMembers?: boolean }
type Find = (link: DecoItem, info: DecoTarget, host: LinkHost) => Destination
type Destinations = Record<string, Find>

const isSameCityHome = ({ homeType }: LinkHost) => homeType === 'o2o_home'
const isSameCity = (host: LinkHost) => isSameCityHome(host) || host.isNearby
const wordOf = ({ url, link_value }: DecoLink) => url || link_value
const page = (path: string): Find => () => ({ path })
const memberPage = (path: string): Find => () => ({ path, isForMembers: true })

const goodsPage = (productId: Id | undefined, { goodsId }: DecoTarget) => ({ path: '/standard/product/detail', query: { productId, goodsId } })
const goodsList = (query: Record<string, unknown>) => ({ path: '/standard/product/list', query })
const search = (link: DecoLink, host: LinkHost, ownQuery: Record<string, unknown>) => {
  const query = { keyword: wordOf(link), source: 'search' }
  if (isSameCity(host) && !host.storeId) return { path: '/extra/o2o/goods/list', query }
  return goodsList({ ...query, ...ownQuery, ...isSameCity(host) && { shopType: ShopType.SameCity } })
}
const player = ({ videoType }: DecoItem) => Number(videoType) === VideoType.Video ? '/extra/svideo/videoPlayApp' : '/extra/graphic/graphicDetail'
/** A picture or an icon that leads to a short video. */
const linkedVideo: Find = (_, { videoId, labelId, authorId }) =>
  ({ path: '/extra/svideo/videoPlayApp', query: { video_id: videoId, curLabelId: labelId, author_id: authorId } })

/** Link targets that don't depend on where the link is shown. */
const common: Destinations = {
  topic: (_, { decoId, id }) => ({ path: '/pages/index/topic', query: { id: decoId || id } }),
  o2o_topic: (_, { decoId, id }) => ({ path: '/pages/index/topic', query: { id: decoId || id, type: 'o2o_topic' } }),
  brand_home: page('/pages/public/brand'),
  seckill: (_, { seckillId }) => ({ path: '/standard/seckill/seckill', query: { seckillId } }),
  spell_group: page('/standard/pinGroup/index/index'),
  ladder_group: page('/standard/ladder/index/index'),
  presale: page('/standard/presale/index/list'),
  rank: page('/standard/rank/aggr'),
  point_center: page('/standard/point/index/index'),
  svideo_center: page('/extra/svideo/svideoList'),
  live_center: page('/extra/live/liveList'),
  store_list: page('/standard/store/list'),
  spreader_center: memberPage('/extra/tshou/index/index'),
  sign_center: memberPage('/standard/signIn/signIn'),
  draw: (_, { drawId }) => ({ path: '/standard/lottery/detail', query: { drawId }, isForMembers: true }),
}

const blocks: Destinations = {
  ...common,
  goods: (_, info) => goodsPage(info.productId ?? info.defaultProductId, info),
  category: (_, { categoryId }, host) => goodsList({ categoryId, ...isSameCity(host) && { shopType: ShopType.SameCity } }),
  keyword: (link, _, host) => search(link, host, { storeId: host.storeId }),
  voucher_center: page('/standard/coupon/couponCenter'),
  store: ({ url }, { storeId, shopType }, host) => isSameCityHome(host) || Number(shopType) === ShopType.SameCity
    ? { path: '/extra/o2o/store/index', query: { storeId: storeId || url } }
    : { path: '/standard/store/shopHomePage', query: { vid: storeId || url } },
  live: (link, _, { place }) =>
    ({ path: '/extra/live/livePlayApp', query: { live_id: link.liveId || wordOf(link) || '', decoIndex: place?.decoIndex ?? '', index: place?.index ?? '' } }),
  svideo: (item, info, host) => item.videoId
    ? { path: player(item), query: { video_id: item.videoId, label_id: item.labelId, author_id: item.authorId } }
    : linkedVideo(item, info, host),
  prize: page('/pages/user/minePrize'),
  merchant: page('/subcontracting/invoice/merchant'),
}

/** Link targets, grouped by where the link is shown. */
const destinations = {
  blocks,

  /** Links of the large carousel. They open `/standard/product/list` without a store's id, but always with `shopType`. */
  carousel: {
    ...blocks,
    category: (_, { categoryId }, host) => goodsList({ categoryId, shopType: isSameCity(host) ? ShopType.SameCity : ShopType.Ordinary }),
    keyword: (link, _, host) => search(link, host, { shopType: ShopType.Ordinary }),
  },

  /** Links of welcome popups and banners. */
  pictures: {
    ...common,
    goods: (_, info) => goodsPage(info.defaultProductId || info.productId, info),
    category: (_, { categoryId, grade, pid }, host) => goodsList({ categoryId, ...Number(grade) === 3 && { pid }, ...isSameCity(host) && { shopType: ShopType.SameCity } }),
    keyword: (link, _, host) => isSameCity(host)
      ? search(link, host, {})
      : goodsList({ keyword: encodeURIComponent(wordOf(link) ?? ''), source: 'search', storeId: host.storeId }),
    voucher_center: memberPage('/standard/coupon/couponCenter'),
    store: (_, { storeId }) => ({ path: '/standard/store/shopHomePage', query: { vid: storeId } }),
    live: ({ link_value = '' }) => ({ path: '/extra/live/livePlayApp', query: { live_id: link_value } }),
    svideo: linkedVideo,
  },

  /** All links within the points mall. */
  points: {
    goods: (_, { productId, defaultProductId, goodsId }) => ({ path: '/standard/point/product/detail', query: { productId: productId ?? defaultProductId, goodsId } }),
    keyword: (link) => ({ path: '/standard/point/search/search', query: { keyword: encodeURIComponent(wordOf(link) ?? '') } }),
    category: (_, { labelId, labelName }) => ({ path: '/standard/point/search/good_list', query: { labelId, type: labelName } }),
  },
} satisfies Record<string, Destinations>

export type LinkKind = keyof typeof destinations

/** The page that a link opens; undefined for an unknown type. */
export const destinationOf = (kind: LinkKind, type: string | undefined, link: DecoItem, host: LinkHost = {}): Destination | undefined => {
  const table = new Map<string | undefined, Find>(Object.entries(destinations[host.homeType === 'integral' ? 'points' : kind]))
  return table.get(type)?.(link, link.info || {}, host)
}

/** Opens a link's target. If the page is for members only, a guest is asked to log in first. */
export const followLink = (kind: LinkKind, type: string | undefined, link: DecoItem, host: LinkHost, askLogin: (to: Destination) => void) => {
  if (type === 'url') {
    const address = wordOf(link)
    if (address) void ifGranted(openOutside(address))
    return
  }
  const to = destinationOf(kind, type, link, host)
  if (to?.isForMembers && !useStore().hasLogin) askLogin(to)
  else if (to) openPage(to.path, to.query)
}

/**
 * Opens a link of a welcome popup or banner. `store` is "home" for the mall, "o2o_home" for the same-city stores, "integral" for the points mall, or a store's id.
 * If the page is for members only and the user is a guest, `needLogin` is called to open the login popup. After the login, the link's page opens.
 */
export const diyNavTo = (link: DecoLink, store: Id | undefined, needLogin: (type: string) => void) =>
  followLink('pictures', link.link_type, link, ['home', 'o2o_home', 'integral'].includes(String(store)) ? { homeType: String(store) } : { storeId: store }, (to) => {
    setLoginTarget(to)
    needLogin('link')
  })
