import type { Mall } from '../mall'
import { goodsRow } from '../rules/goodsRow'
import { liveQueue, liveRow, workRow } from '../rules/media'
import { searchGoods } from '../rules/search'
import { timeText } from '../time'
import { categoryNamed } from './categories'
import { pointsHome } from './pointsHome'

/** A block of a decorated page, as stored by the mall's page editor. Its other fields depend on the type. */
export type Block = { type: string } & Record<string, unknown>

export const block = (type: string, fields: object = {}): Block => ({ type, is_show: 1, top_margin: null, bottom_margin: null, color: '', ...fields })
export const banner = (motif: string, title: string) => `/images/banner/${motif}.png?t=${encodeURIComponent(title)}`
/** The size of a banner. */
export const wide = { width: 750, height: 340 }

export const to = (url_type: string, info: object = {}) => ({ url_type, url: '', link_value: '', info })
const toCategory = (name: string) => to('category', { categoryId: categoryNamed(name).categoryId })
const toTopic = (decoId: number) => to('topic', { decoId })
const entry = (name: string, motif: string, link: object) => ({ name, img: `/images/category/${motif}.png`, ...link })

/** Goods in the format that the page editor copies into a block. */
export const rows = (mall: Mall, goodsIds: number[]) =>
  goodsIds.map((goodsId) => goodsRow(mall, mall.goods.find((goods) => goods.goodsId === goodsId)!))
const toGoods = (mall: Mall, goodsId: number) => to('goods', rows(mall, [goodsId])[0])

export const title = (text: string, words: string) => block('fuwenben', {
  top_margin: 0,
  bottom_margin: 0,
  color: 'transparent',
  text: `<h2 style="margin:0;font-size:34rpx;text-align:center">${text}</h2><p style="font-size:24rpx;color:#999;text-align:center">${words}</p>`
    .replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/"/g, '&quot;'),
})

export const cards = { color: '#f8f8f8', cart_icon_type: 1, border_radius: 10, border_style: 'card-shadow', goods_margin: 10, page_margin: 10, isshow_sales: 0 }

/** Live rooms and works in the format that the page editor copies into a block. */
const liveBlock = (mall: Mall, title: string, show_style: 'one' | 'two', shopType = 1) =>
  block('live', { title, show_style, border_radius: 10, data: { info: liveQueue(mall, shopType).slice(0, 6).map((live) => liveRow(mall, live)) } })

const workBlock = (mall: Mall, title: string, show_style: 'one' | 'two' | 'three' | 'four' | 'five', videoIds: number[]) =>
  block('svideo', {
    title,
    show_style,
    border_radius: 10,
    data: {
      info: mall.works.filter(({ videoId }) => videoIds.includes(videoId)).map((work) => ({ ...workRow(mall, work), labelId: work.labelId })),
    },
  })

const mallHome = (mall: Mall): Block[] => [
  block('top_cat_nav', {
    ...wide,
    top_margin: 8,
    swiper_bg_style: 2,
    data: [
      { img: banner('phone-1', '新机上市'), bg_color: '#51ae3c', ...toCategory('手机通讯') },
      { img: banner('dress-2', '夏日新装'), bg_color: '#51ae3c', ...toCategory('女装') },
      { img: banner('tea-1', '春茶上新'), bg_color: '#51ae3c', ...toTopic(1) },
      { img: banner('tent-3', '去露营吧'), bg_color: '#51ae3c', ...toCategory('户外') },
    ],
  }),
  block('nav', {
    style_set: 'nav',
    icon_set: 'up',
    slide: 44,
    page_set: '',
    top_margin: 10,
    color: '#fff',
    data: [
      entry('限时秒杀', 'charger', to('seckill')),
      entry('领券中心', 'ticket', to('voucher_center')),
      entry('多人拼团', 'gift', to('spell_group')),
      entry('每日签到', 'notebook', to('sign_center')),
      entry('积分商城', 'card', to('point_center')),
      entry('精选直播', 'camera', to('live_center')),
      entry('好物榜单', 'books', to('rank')),
      entry('品牌馆', 'handbag', to('brand_home')),
      entry('逛好店', 'shop', to('store_list')),
      entry('新品预售', 'watch', to('presale')),
    ],
  }),
  block('gonggao', { show_style: 'three', text: '新人首单满 30 元减 5 元，多数商品包邮，七天无理由退换', textColor: '#666', top_margin: 10, bottom_margin: 10, ...to('voucher_center') }),
  block('tupianzuhe', {
    sele_style: 2,
    data: [
      { img: banner('fan-1-half', '限时秒杀'), ...wide, ...to('seckill') },
      { img: banner('ticket-2-half', '天天领券'), ...wide, ...to('voucher_center') },
    ],
  }),
  block('more_tab', {
    top_margin: 6,
    border_radius: 10,
    data: [
      { title: '今日特惠', sub_title: '限时好价', data_type: 'goods', cart_icon_type: 1, info: rows(mall, [3003, 3015, 3035, 3007]) },
      { title: '数码新品', sub_title: '抢先体验', data_type: 'goods', cart_icon_type: 1, info: rows(mall, [3001, 3066, 3086, 3062]) },
      { title: '居家好物', sub_title: '温暖日常', data_type: 'goods', cart_icon_type: 1, info: rows(mall, [3048, 3080, 3027, 3079]) },
      { title: '一日三餐', sub_title: '认真吃饭', data_type: 'goods', cart_icon_type: 1, info: rows(mall, [3006, 3082, 3073, 3044]) },
    ],
  }),
  block('carousel', {
    ...wide,
    top_margin: 4,
    data: [
      { img: banner('handbag-2', '通勤有型'), ...toCategory('女包') },
      { img: banner('bear-1', '宝贝成长季'), ...toCategory('玩具') },
    ],
  }),
  block('new_live', { is_show: mall.settings.home_live_carousel === '0' ? 0 : 1 }),
  workBlock(mall, '大家都在看', 'four', [1, 15, 17, 22, 25]),
  title('店长推荐', '回头客最多的几件'),
  block('tuijianshangpin', { ...cards, show_style: 'list', top_margin: 0, isshow_sales: 1, cart_icon_type: 3, data: { info: rows(mall, [2017, 3048, 3040]) } }),
  block('hot_area', {
    img_info: { imgUrl: banner('sofa-1', '把家住成喜欢的样子'), ...wide },
    style: { padding: { top: 0, right: 10, bottom: 10, left: 10 }, borderRadius: { top: 10, bottom: 10 }, bgColor: '' },
    area_list: [
      { startX_ratio: 0, startY_ratio: 0, areaWidth_ratio: 0.5, areaHeight_ratio: 1, link_type: 'category', info: { categoryId: categoryNamed('家居家纺').categoryId } },
      { startX_ratio: 0.5, startY_ratio: 0, areaWidth_ratio: 0.5, areaHeight_ratio: 1, link_type: 'goods', info: rows(mall, [3045])[0] },
    ],
  }),
  title('好物画报', '点一点，带它回家'),
  block('cube', {
    size: 3,
    top_margin: 0,
    data: ([[3066, 'headphone-3', 0, 0, 2], [3085, 'perfume-1', 2, 0, 1], [3079, 'vase-3', 2, 1, 1], [3029, 'shoe-4', 0, 2, 1], [3073, 'beans-2', 1, 2, 1], [3027, 'lamp-1', 2, 2, 1]] as const)
      .map(([goodsId, picture, x, y, side]) => ({
        areaInfo: { start: { x, y }, width: side, height: side },
        img: { imgUrl: `/images/goods/${picture}.png` },
        content: { link_type: 'goods', link_value: '', info: toGoods(mall, goodsId).info },
      })),
  }),
  liveBlock(mall, '精选直播', 'two'),
  block('kefu', { text: '客服热线 ', tel: '400-820-1314' }),
  block('fzx', { tbmargin: 1, lrmargin: 120, val: 'solid', color: '#ddd', bg_color: '', top_margin: 4, bottom_margin: 0 }),
  block('fzkb', { id: 1, text: 4, top_margin: 0 }),
]

const sameCityHome = (mall: Mall): Block[] => [
  block('lunbo', {
    isheight: 0,
    ...wide,
    imgBjUrl: '/mobile/recharge_result_bg.png',
    titleColor: '#fff',
    data: [
      { img: banner('strawberry-1', '鲜果半小时到家'), ...wide, ...toCategory('水果') },
      { img: banner('bubbletea-2', '下午茶时间'), ...wide, ...toCategory('饮品甜点') },
    ],
  }),
  block('nav', {
    style_set: 'nav',
    icon_set: 'up',
    slide: 44,
    page_set: 'scroll',
    page_num: 5,
    top_margin: 10,
    color: '#fff',
    data: ([['生鲜果蔬', 'apple'], ['美食外卖', 'noodles'], ['超市便利', 'drink'], ['鲜花绿植', 'flower'], ['医药健康', 'medicine'], ['到店服务', 'scissors']] as const)
      .map(([name, motif]) => entry(name, motif, toCategory(name))),
  }),
  block('gonggao', { show_style: 'one', text: '最快 30 分钟送达，缺货必赔，坏果包退', textColor: '#04b422', ...to('o2o_topic', { decoId: 11 }) }),
  block('new_live'),
  block('o2ostore', { show_store_num: 3, show_goods_num: 6, dapei_img: '' }),
  workBlock(mall, '附近的人在看', 'five', [15, 20, 25, 29, 32, 41]),
  title('附近热卖', '现在下单，马上出发'),
  block('tuijianshangpin', { ...cards, show_style: 'small', top_margin: 0, recommend_type: 1, data: { info: [] } }),
  block('sub_cart', { style_type: 3 }),
]

/** Page with promotion posters, and with clothes that match each other. */
const activityHall = (mall: Mall): Block[] => {
  const poster = { centerText: 'center', top_margin_text: 10, bottom_margin_text: 4 }
  const evening = new Date(mall.clock.now()).setHours(23, 59, 0, 0)
  return [
    block('more_goods', {
      ...poster, top_margin: 10, color: '#fff', huodo_img: '/mobile/pinGroup/spell_bg.png', goods_img1: '/mobile/goods_detail/time.png', goods_text: '今晚结束',
      goods_times: timeText(evening), goods_nameType: 1, goods_nameColor: '#fff', marketPriceColor: '#ffe3d8', dataGoods: { info: rows(mall, [3001, 3015, 3035]) },
    }),
    block('mvoe_goods', {
      ...poster, padding_all: 10, bjheight: 190, color: '#fff', huodo_img: '/mobile/preSale/open_bg.png', goods_text: '两件更省', isTimes: 1, goods_times: timeText(evening),
      goods_nameType: 2, goods_nameColor: '#fff', marketPriceColor: '#ffd6e8', goods_nametext: '去看看', dataGoods: { info: rows(mall, [3048, 3080, 3027]) },
    }),
    block('more_cat', {
      ...poster, padding_all: 10, bjheight: 180, color: '#fff', huodo_img: '/mobile/ladder/ladder_regiment_end.png', activity_type: '逛一逛', goods_text: '猜你喜欢', goods_color: '#fff',
      dataGoods: { info: rows(mall, [3006, 3082, 3073]) },
    }),
    block('dapei', {
      dapei_title: '周末出游这样穿', dapei_img: banner('dress-3', '轻装出发'), ...wide, dapei_desc: '棉麻的裙子配一双好走的鞋，再带上一只装得下水壶的包。',
      data: { info: rows(mall, mall.goods.filter(({ storeId, state }) => storeId === 1003 && state === 3).slice(0, 4).map(({ goodsId }) => goodsId)) },
    }),
    block('sub_cart', { style_type: 2, size: 96, vertical_position: 78, initial_side: 'right' }),
  ]
}

const ownStore = (mall: Mall): Block[] => [
  block('carousel', {
    ...wide,
    data: [
      { img: banner('phone-2', '自营新品，次日送达'), ...toCategory('手机通讯') },
      { img: banner('lamp-2', '点亮你的家'), ...to('keyword', {}), url: '灯' },
    ],
  }),
  title('掌柜精选', '七天无理由，破损包赔'),
  block('tuijianshangpin', {
    ...cards, show_style: 'small', top_margin: 0, isshow_sales: 1,
    data: { info: rows(mall, mall.goods.filter(({ storeId, state }) => storeId === 1001 && state === 3).slice(0, 8).map(({ goodsId }) => goodsId)) },
  }),
]

/** Page of a clothes store: a large picture, then some goods. */
const dressStore = (mall: Mall): Block[] => [
  block('tupianzuhe', { sele_style: 0, data: [{ img: banner('dress-1', '风起的时候，穿上它'), ...wide, ...to('') }] }),
  block('tuijianshangpin', {
    ...cards, show_style: 'list', isshow_sales: 1,
    data: { info: rows(mall, mall.goods.filter(({ storeId, state }) => storeId === 1003 && state === 3).slice(0, 5).map(({ goodsId }) => goodsId)) },
  }),
]

/** Page of a same-city store. */
const cornerShop = (mall: Mall): Block[] => [
  block('tupianzuhe', { sele_style: 0, data: [{ img: banner('drink-1', '楼下就有，想喝就喝'), ...wide, ...to('') }] }),
  title('街坊常买', '下单最快 10 分钟到家'),
  block('tuijianshangpin', {
    ...cards, show_style: 'small', top_margin: 0,
    data: { info: rows(mall, mall.goods.filter(({ storeId, state }) => storeId === 790001 && state === 3).slice(0, 6).map(({ goodsId }) => goodsId)) },
  }),
]

interface Decoration { name?: string, blocks: Block[] }

/** All pages that the mall's staff or stores have designed, by type and id. A page without blocks is empty. */
export const decorations = (mall: Mall): Record<string, Decoration> => ({
  'home': { blocks: mallHome(mall) },
  'o2o_home': { blocks: sameCityHome(mall) },
  'integral': { blocks: pointsHome(mall) },
  'topic 1': {
    name: '春茶上新',
    blocks: [
      block('tupianzuhe', { sele_style: 0, data: [{ img: banner('tea-1', ''), ...wide, ...to('') }] }),
      block('tuijianshangpin', { ...cards, show_style: 'small', data: { info: rows(mall, searchGoods(mall, { categoryIds: [categoryNamed('茶叶'), categoryNamed('茶具')].map(({ categoryId }) => categoryId).join() }).map(({ goodsId }) => goodsId)) } }),
    ],
  },
  'store 1001': { blocks: ownStore(mall) },
  'store 1003': { blocks: dressStore(mall) },
  'store 790001': { blocks: cornerShop(mall) },
  'topic 2': { name: '敬请期待', blocks: [] },
  'topic 3': { name: '活动会场', blocks: activityHall(mall) },
  'topic 4': {
    name: '内容广场',
    blocks: [
      block('tupianzuhe', { sele_style: 0, data: [{ img: banner('camera-1', ''), ...wide, ...to('svideo_center') }] }),
      liveBlock(mall, '正在直播', 'one'),
      workBlock(mall, '穿搭灵感', 'two', [16, 21, 26, 31, 40]),
      workBlock(mall, '开箱笔记', 'one', [1, 7, 11, 19]),
      workBlock(mall, '慢慢看', 'three', [8, 20]),
    ],
  },
  'o2o_topic 11': {
    name: '小时达服务承诺',
    blocks: [title('坏果包退', '签收两小时内拍照，原路退款'), title('缺货必赔', '每单补偿 5 元无门槛券')],
  },
})

/** Welcome popup of the home page. The setting `home_open_screen` switches it on. */
export const openScreen = [{ imgUrl: `/images/poster/gift-1.png?t=${encodeURIComponent('新人礼包')}`, width: 436, height: 776, link_type: 'voucher_center', link_value: '', info: {} }]

/** Welcome popups of stores. A tap searches the store's goods. */
export const storeOpenScreen: Record<string, object[]> = {
  'store 1001': [{ imgUrl: `/images/poster/phone-2.png?t=${encodeURIComponent('老友价')}`, width: 436, height: 776, link_type: 'keyword', link_value: '手机', info: {} }],
}
