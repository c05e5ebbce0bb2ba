import type { Mall } from '../mall'
import { pointsRow } from '../rules/points'
import { specialPoints } from './points'

const banner = (motif: string, title: string) => `/images/banner/${motif}.png?t=${encodeURIComponent(title)}`

/** Blocks of the points mall's home page. One has a type that the app must ignore here. */
export const pointsHome = (mall: Mall) => {
  const block = (type: string, fields: object) => ({ type, is_show: 1, top_margin: null, bottom_margin: null, color: '', ...fields })
  const rows = (from: number, to: number) => mall.pointsGoods.slice(from, to).map((row) => pointsRow(mall, row))
  const link = (url_type: string, info: object = {}, url = '') => ({ url_type, url, link_value: '', info })
  return [
    block('top_cat_nav', {
      width: 750,
      height: 340,
      top_margin: 8,
      swiper_bg_style: 2,
      data: [
        { img: banner('teapot-1', '积分换好物'), bg_color: '#8a4af3', ...link('goods', pointsRow(mall, specialPoints.pointsOnly)) },
        { img: banner('camera-2', '数码新品'), bg_color: '#5b6ef5', ...link('category', { labelId: 31, labelName: '影音数码' }) },
      ],
    }),
    block('gonggao', { show_style: 'one', text: '每日签到领积分，积分加现金，好物轻松换', textColor: '#f00', top_margin: 10, bottom_margin: 10, ...link('keyword', {}, '青屿') }),
    block('live', { data: [] }),
    block('more_tab', {
      top_margin: 0,
      border_radius: 10,
      data: [
        { title: '热门兑换', sub_title: '大家都在换', data_type: 'goods', info: rows(11, 15) },
        { title: '全积分', sub_title: '不花一分钱', data_type: 'live', info: rows(0, 1) },
      ],
    }),
    block('tuijianshangpin', { show_style: 'list', color: '#f8f8f8', border_radius: 10, border_style: 'card-shadow', goods_margin: 10, page_margin: 10, isshow_sales: 1, data: { info: rows(15, 17) } }),
    block('tuijianshangpin', { show_style: 'small', color: '#f8f8f8', recommend_type: 1, border_radius: 10, border_style: 'card-shadow', goods_margin: 10, page_margin: 10, isshow_sales: 1, data: { info: rows(17, 21) } }),
  ]
}
