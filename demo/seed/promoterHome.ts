import type { Mall } from '../mall'
import { liveQueue, liveRow, workRow } from '../rules/media'
import { promotable } from '../rules/promoters'
import { banner, block, cards, rows, title, to, wide, type Block } from './decoration'
import { promoterLabels } from './promoters'

/** Blocks of the promoters' home page. Two have types that the app must ignore here. */
export const promoterHome = (mall: Mall): Block[] => {
  const best = promotable(mall, '1').map(({ goods }) => goods.goodsId)
  const goods = (from: number, end: number) => rows(mall, best.slice(from, end))
  const link = (type: string, info: object = {}, url = '') => ({ ...to(type, info), url })
  const label = (index: number) => link('category', promoterLabels[index])
  const icon = (name: string, motif: string, target: object) => ({ name, img: `/images/category/${motif}.png`, ...target })
  return [
    block('top_cat_nav', {
      ...wide,
      top_margin: 8,
      swiper_bg_style: 2,
      data: [
        { img: banner('gift-1', '分享好物赚佣金'), bg_color: '#ff8a2e', ...link('goods', goods(0, 1)[0]) },
        { img: banner('phone-2', '数码高佣专场'), bg_color: '#f2603c', ...label(1) },
      ],
    }),
    block('gonggao', { show_style: 'one', text: '本月新推手首单佣金翻倍，佣金自动转入余额', top_margin: 10, bottom_margin: 0, ...link('keyword', {}, '礼盒') }),
    block('nav', {
      style_set: 'nav',
      icon_set: 'up',
      page_set: '',
      slide: 44,
      top_margin: 10,
      color: '#fff',
      data: [icon('爆款推荐', 'gift', label(0)), icon('数码', 'phone', label(1)), icon('服饰', 'dress', label(2)), icon('美妆', 'lipstick', label(3)), icon('茶饮', 'tea', link('keyword', {}, '茶'))],
    }),
    block('sub_cart'),
    block('lunbo', { ...wide, top_margin: 10, data: [{ img: banner('tea-1', '春茶好卖'), ...link('keyword', {}, '茶') }, { img: banner('dress-2', '换季穿搭'), ...label(2) }] }),
    title('今日高佣', '卖一件，赚一件'),
    block('tuijianshangpin', { ...cards, show_style: 'list', top_margin: 0, isshow_sales: 1, data: { info: goods(1, 4) } }),
    block('more_tab', {
      top_margin: 10,
      border_radius: 10,
      data: [
        { title: '大家在推', sub_title: '本周热推', data_type: 'goods', cart_icon_type: 1, info: goods(4, 8) },
        { title: '新手必推', sub_title: '容易开单', data_type: 'goods', cart_icon_type: 2, info: goods(8, 12) },
        { title: '直播带货', sub_title: '边看边学', data_type: 'live', info: liveQueue(mall, 1).slice(0, 2).map((live) => liveRow(mall, live)) },
        { title: '种草笔记', sub_title: '照着就会', data_type: 'svideo', info: mall.works.filter(({ videoId }) => videoId === 15 || videoId === 16).map((work) => workRow(mall, work)) },
      ],
    }),
    block('tuijianshangpin', { ...cards, show_style: 'small', top_margin: 10, isshow_sales: 1, data: { info: goods(12, 18) } }),
  ]
}

export const promoterOpenScreen = [{ imgUrl: `/images/poster/gift-1.png?t=${encodeURIComponent('推手有礼')}`, width: 436, height: 776, link_type: 'keyword', link_value: '茶', info: {} }]
