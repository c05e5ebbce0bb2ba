import { openOutside, openPage, storage } from '@/shell'
import { useStore } from '@/store'
import { livePlayNav, videoPlayNav } from './navigation'

type Value = string | number | null

/** A link of a decorated page, as its operator chose it: what kind of page, and which. */
export interface DecoLink { link_type?: string, link_value?: string | number, info?: Record<string, Value> | null }

type Target = [path: string, query?: Record<string, unknown>]

const plainTargets: Record<string, string> = {
  brand_home: '/pages/public/brand',
  rank: '/standard/rank/aggr',
  spell_group: '/standard/pinGroup/index/index',
  ladder_group: '/standard/ladder/index/index',
  presale: '/standard/presale/index/list',
  point_center: '/standard/point/index/index',
  svideo_center: '/extra/svideo/svideoList',
  live_center: '/extra/live/liveList',
  store_list: '/standard/store/list',
}

const memberTargets: Record<string, string> = {
  voucher_center: '/standard/coupon/couponCenter',
  spreader_center: '/extra/tshou/index/index',
  draw: '/standard/lottery/detail',
  sign_center: '/standard/signIn/signIn',
}

const targetOf = ({ link_type = '', link_value = '', info }: DecoLink, storeId?: Value): Target | undefined => {
  const about = info ?? {}
  switch (link_type) {
    case 'keyword': return ['/standard/product/list', { keyword: encodeURIComponent(link_value), source: 'search', storeId }]
    case 'goods': return ['/standard/product/detail', { productId: about.defaultProductId || about.productId, goodsId: about.goodsId }]
    case 'category': return ['/standard/product/list', { categoryId: about.categoryId, ...Number(about.grade) === 3 && { pid: about.pid } }]
    case 'topic': return ['/pages/index/topic', { id: about.decoId || about.id }]
    case 'o2o_topic': return ['/pages/index/topic', { id: about.decoId || about.id, type: 'o2o_topic' }]
    case 'seckill': return ['/standard/seckill/seckill', { seckillId: about.seckillId }]
    case 'store': return ['/standard/store/shopHomePage', { vid: about.storeId }]
    case 'draw': return [memberTargets.draw!, { drawId: about.drawId }]
  }
  const path = plainTargets[link_type] ?? memberTargets[link_type]
  return path ? [path] : undefined
}

/**
 * Opens what a link of a decorated page names; `store` is the one whose page it is, "home" the mall's own.
 * True when the buyer has to log in first: the login then leads on to the link.
 */
export const diyNavTo = (link: DecoLink, store: Value = 'home'): boolean => {
  const { link_type = '', link_value = '', info } = link
  if (link_type === 'url') void openOutside(String(link_value)).catch(() => {})
  if (link_type === 'live') livePlayNav({ live_id: link_value })
  if (link_type === 'svideo') videoPlayNav({ video_id: info?.videoId, curLabelId: info?.labelId, author_id: info?.authorId })

  const target = targetOf(link, store === 'home' ? undefined : store)
  if (!target) return false
  const [url, query] = target
  if (link_type in memberTargets && !useStore().hasLogin) {
    storage.set('fromurl', { url, query })
    return true
  }
  openPage(url, query)
  return false
}
