/** Backgrounds of pages, cards and labels: gradients that can be stretched to any size. */
import { icon, thing } from './icons'
import { circle, cropped, croppedBelow, dark, ellipse, gradient, group, light, line, path, put, rect, stretched, svg, text, type Picture } from './shapes'

const white = '#ffffff'

const bubbles = (width: number, height: number) => circle(width * 0.9, height * 0.05, height * 0.55, white, 'opacity=".1"') + circle(width * 0.74, height * 0.98, height * 0.38, white, 'opacity=".08"') + circle(width * 0.08, height * 0.9, height * 0.28, white, 'opacity=".07"')

/** Each row: name, width, height, first and last colour, direction (down, right, across), corner radius, icon at the right. */
const table = `
user/user_bg 750 620 #d3f2c8 #f5f6f7 down
user/suerinfo_bg 750 320 #c6eeb9 #ecf8e6 across
points_bg 750 420 #d9c8ff #f3eeff across 0 star-circle-bold
balance_bg 690 300 #58c144 #3fa84b across 24 wallet-bold
recharge_result_bg 750 420 #58c144 #3fae5a across
pickup/store_index_bg 750 620 #cfe0ff #f5f7fb down
pickup/user_bg 750 420 #4a84fb #2e67f7 across
pickup/bill_detail_bg 750 420 #4a84fb #2e67f7 across 0 bill-list-bold
pickup/afSale_detail_bg 750 420 #cfe0ff #f5f7fb down
pickup/real_time_banner_1 690 280 #4a84fb #2e67f7 across 20 chart-square-bold
o2o/store_default_back 750 420 #2fc45a #04a63a across 0 shop-bold
order-detail/wanchengbg 710 220 #e5f7df #ffffff across 20 check-circle-bold
point/goods/order_detail_bg 750 360 #9f63ff #7d3df0 across
diy_style_confirm_bg 750 120 #9f63ff #7d3df0 right 0 star-circle-bold

goods_detail/second_kill_bg_1 750 120 #ff4a3d #e31719 right 0 bolt-bold
pinGroup/spell_bg 750 120 #ff6c00 #fb2d2d right 0 users-group-rounded-bold
preSale/open_bg 750 120 #ff5a8f #fe006d right 0 alarm-bold
ladder/ladder_regiment_end 750 120 #fdb13c #fe8a12 right 0 users-group-two-rounded-bold

rank/rank_bg 750 560 #ff9a4d #f2502e across 0 ranking-bold
rank/detail_rank 710 72 #fff1df #fff8ef right 12

ban_bottom 750 240 #f3faf0 #ffffff down 0
cp_bg 560 180 #fff0d8 #ffdfae across 16 ticket-sale-bold
super/head_bg 690 320 #fbe6bd #e3b468 across 24 crown-bold
super/head_bg_expired 690 320 #e9eaee #c9ccd4 across 24 crown-bold
super/history_bg 750 360 #45404a #26232b across 0 crown-bold
super/main_nav 690 90 #fff3dc #fffaf0 right 16
super/super_detail_banner 670 130 #fff3dc #ffe7bd right 16
user/vip_bg 690 96 #fbe3b4 #eec27a right 16
user/vip_off_bg 690 96 #eceef2 #d5d9e0 right 16

tshou/census_bg 750 520 #ff9b3d #ff7a1a across
tshou/sub_banner 750 200 #ff9b3d #ff7a1a across 0 users-group-rounded-bold
tshou/tsg_bg 750 1100 #ff8a2e #ffc48a down
tshou/ts_b 140 40 #ff9b3d #ff7a1a right 8

follow/bg 750 1624 #dff5d8 #ffffff down
signIn/golden_bg 750 1624 #ffd08a #fff6e6 down
signIn/sign_ac_bottom 690 300 #fff1dc #ffffff down 24

svideo/zx_v_bg1 300 80 #ff7d5a/.9 #fc3d5a/.9 right
svideo/zx_v_bg2 300 80 #5a9bff/.9 #3d66fc/.9 right
svideo/zx_v_bg3 300 80 #4fc98a/.9 #24a86a/.9 right
`

const ground = (row: string): [string, () => Picture] => {
  const [name, wide, high, from, to, direction, round = '0', about] = row.split(' ')
  const [width, height] = [Number(wide), Number(high)]
  return [name, () => {
    const isPale = /^#[ef]/.test(to)
    const sign = about ? group(put(icon(about, isPale ? dark(to, 0.25) : white), width * 0.86, height * 0.55, Math.min(height * 0.95, 260), 12, 24), `opacity="${isPale ? 0.14 : 0.2}"`) : ''
    return svg(width, height, `<defs>${gradient('a', [from, to], direction as 'down')}<clipPath id="c">${rect(0, 0, width, height, white, Number(round))}</clipPath></defs>`
      + group(rect(0, 0, width, height, 'url(#a)') + (height < width ? bubbles(width, height) : '') + sign, 'clip-path="url(#c)"'), round === '0' && about ? ' preserveAspectRatio="xMaxYMid slice"' : stretched)
  }]
}

const bold = 'font-weight="800"'

/** Words with an ornament on either side. */
const heading = (words: string, colour: string) => svg(386, 60, text(words, 193, 50, 56, colour) + [52, 334].map((x, side) => {
  const out = side ? 1 : -1
  return line(`M${x} 30h${44 * out}`, colour, 3, 'opacity=".5"') + rect(x - 5, 25, 10, 10, colour, 2, `transform="rotate(45 ${x} 30)"`)
}).join(''))

const ornament = (colour: string, points: 'left' | 'right') => svg(96, 32, `<defs>${gradient('a', points === 'right' ? [colour, `${colour}/0`] : [`${colour}/0`, colour], 'right')}</defs>`
  + rect(points === 'right' ? 26 : 0, 14, 70, 4, 'url(#a)', 2) + rect(points === 'right' ? 4 : 80, 10, 12, 12, colour, 2, `transform="rotate(45 ${points === 'right' ? 10 : 86} 16)"`))

const ticket = (width: number, height: number, split: number, fill: string, edge: string) =>
  path(`M14 1H${split - 12}a12 12 0 0 0 24 0H${width - 14}a13 13 0 0 1 13 13V${height - 14}a13 13 0 0 1-13 13H${split + 12}a12 12 0 0 0-24 0H14A13 13 0 0 1 1 ${height - 14}V14A13 13 0 0 1 14 1z`, fill, `stroke="${edge}"`)
  + line(`M${split} 24V${height - 24}`, edge, 2, 'stroke-dasharray="5 7"')

const wideBanner = (from: string, to: string, title: string, words: string, picture: string, button = '') =>
  svg(690, 180, `<defs>${gradient('a', [from, to], 'across')}</defs>` + rect(0, 0, 690, 180, 'url(#a)', 20) + circle(580, 96, 110, white, 'opacity=".16"') + circle(580, 96, 76, white, 'opacity=".2"') + put(thing(picture), 580, 90, 138, 6)
  + text(title, 40, button ? 66 : 84, 40, white, bold) + text(words, 40, button ? 102 : 128, 22, white, 'opacity=".92"') + (button && rect(40, 120, 124, 38, white, 19) + text(button, 102, 146, 20, to)), cropped)

const badge = (words: string, from: string, to: string, colour: string) => svg(96, 34, `<defs>${gradient('a', [from, to], 'right')}</defs>` + path('M8 0h80a8 8 0 0 1 8 8v18a8 8 0 0 1-8 8H8L0 30V8a8 8 0 0 1 8-8z', 'url(#a)') + (words && text(words, 48, 24, 21, colour)), stretched)

const place = (from: string, to: string) => () => svg(48, 56, `<defs>${gradient('a', [from, to])}</defs>` + path('M4 0h40a4 4 0 0 1 4 4v50L24 44 0 54V4a4 4 0 0 1 4-4z', 'url(#a)'))

/** Card of a member's benefit, with a picture on the right and text on the left. */
const right = (picture: string, title: string, words: string) => () => svg(650, 200, `<defs>${gradient('a', ['#fff6e2', '#ffe5b4'], 'across')}</defs>` + rect(0, 0, 650, 200, 'url(#a)', 20) + circle(530, 100, 84, white, 'opacity=".55"') + put(thing(picture), 530, 98, 132, 6)
  + text(title, 44, 94, 38, '#7a4f14', bold) + text(words, 44, 140, 24, '#a8782f', ''), stretched)

/** Header of the paid members' page. */
export const superHead = () => svg(750, 420, `<defs>${gradient('a', ['#3a3436', '#1f1c22'], 'across')}</defs>` + rect(0, 0, 750, 420, 'url(#a)') + circle(620, 90, 220, white, 'opacity=".04"')
  + ellipse(600, 290, 90, 10, '#000000', 'opacity=".3"') + put(thing('crown'), 600, 190, 200, 8), cropped)

const special: Record<string, () => Picture> = {
  'index/icon': () => svg(48, 16, line('M6 4c9 9 27 9 36 0', white, 5)),
  'index/shuxian': () => svg(4, 48, `<defs>${gradient('a', ['#ffffff/0', '#ffffff/.7', '#ffffff/0'])}</defs>` + rect(0, 0, 4, 48, 'url(#a)')),
  'address_split_border': () => svg(750, 8, Array.from({ length: 19 }, (_, index) => path(`M${index * 40 + 8} 0h22l-8 8H${index * 40}z`, index % 2 ? '#6fa8f5' : '#f5837a')).join(''), stretched),
  'recommend/recom_left': () => ornament('#58c144', 'left'),
  'recommend/recom_right': () => ornament('#58c144', 'right'),
  'tshou/vip_a_left': () => ornament('#ff8622', 'left'),
  'tshou/vip_a_right': () => ornament('#ff8622', 'right'),
  'lottery/tiny_gram_left': () => ornament('#f2502e', 'left'),
  'lottery/tiny_gram_right': () => ornament('#f2502e', 'right'),
  'lottery/dot_left': () => svg(60, 24, circle(8, 12, 4, '#ffb43d') + circle(28, 12, 6, '#ff8a3c') + circle(50, 12, 8, '#f2502e')),
  'point/goods/recommend_tips': () => heading('为你推荐', '#9344ff'),
  'level_dot': () => svg(24, 24, circle(12, 12, 11, white, 'opacity=".35"') + circle(12, 12, 6, white)),
  'rank/top1': place('#ff9a3d', '#f2502e'), 'rank/top2': place('#ffb95c', '#f58b1f'), 'rank/top3': place('#ffd36b', '#f0ae1f'), 'rank/top4': place('#c3c8d1', '#9aa1ad'),

  'coupon/coupon_pre_img_bg': () => svg(710, 200, ticket(710, 200, 200, white, '#f1e3d6'), stretched),
  'coupon/coupon_bg': () => svg(750, 400, `<defs>${gradient('a', ['#ff8a4d', '#fb4b3a'], 'across')}</defs>` + rect(0, 0, 750, 400, 'url(#a)') + circle(640, 210, 170, white, 'opacity=".12"')
  + put(thing('admission-tickets'), 600, 250, 210, 8) + text('好券天天领', 48, 290, 60, white, bold) + text('先领券，再下单，更省钱', 50, 342, 28, white, 'opacity=".92"'), cropped),
  'coupon/coupon_center_bg': () => wideBanner('#ff8a4d', '#fb4b3a', '领券中心', '好券天天领，购物更省', 'admission-tickets', '去领券'),
  'coupon/random_bg': () => svg(560, 680, `<defs>${gradient('a', ['#ff6a4d', '#e8332c'])}${gradient('b', ['#fff6e0', '#ffe3a8'])}</defs>` + rect(0, 60, 560, 620, 'url(#a)', 36) + rect(50, 0, 460, 360, 'url(#b)', 24) + path('M0 300c160 130 400 130 560 0v344a36 36 0 0 1-36 36H36a36 36 0 0 1-36-36z', 'url(#a)')
  + circle(280, 398, 62, '#ffd36b') + text('券', 280, 420, 62, '#d8382c') + text('恭喜您获得', 280, 74, 34, '#c0392b') + text('已放入我的优惠券', 280, 560, 30, '#ffe7c2', 'text-anchor="middle"'), stretched),

  'super/super_price': () => badge('', '#3b3a45', '#5b5866', white),
  'super/super_price_tag': () => badge('会员价', '#3b3a45', '#5b5866', '#fbe3b4'),
  'super/pay_tips': () => badge('', '#ff7a45', '#f2382c', white),
  'super/pay_checled': () => svg(60, 60, path('M60 0v44a16 16 0 0 1-16 16H0z', '#e0a84a') + line('M32 43l7 7 13-15', white, 5)),
  'super/head_top': () => svg(120, 120, `<defs>${gradient('a', ['#fbe3b4', '#c98f3a'], 'across')}</defs>` + circle(60, 66, 50, 'none', 'stroke="url(#a)" stroke-width="6"') + put(thing('crown'), 60, 14, 40)),
  'super/tips_bg': superHead,
  'super/main1_1': right('label', '全场会员折扣', '自营商品，件件更省'),
  'super/main2_1': () => svg(650, 200, `<defs>${gradient('a', ['#fff6e2', '#ffe5b4'], 'across')}</defs>` + rect(0, 0, 650, 200, 'url(#a)', 20) + rect(24, 24, 290, 152, white, 14, 'opacity=".75"') + rect(336, 24, 290, 152, '#f7c774', 14, 'opacity=".6"'), stretched),
  'super/main3_1': () => svg(650, 200, `<defs>${gradient('a', ['#fff6e2', '#ffe0a6'], 'across')}</defs>` + ticket(650, 200, 220, 'url(#a)', '#f0cf92'), stretched),
  'super/main4': right('birthday-cake', '生日专享礼', '生日当月，好礼自动到账'),
  'super/main5_1': () => svg(650, 200, `<defs>${gradient('a', ['#eef6ff', '#cfe4ff'], 'across')}</defs>` + ticket(650, 200, 220, 'url(#a)', '#aecdf2'), stretched),

  'livepush/zb1': () => svg(750, 90, `<defs>${gradient('a', ['#fc3d5a/.85', '#ff8a3c/.75', '#ff8a3c/0'], 'right')}</defs>` + rect(0, 0, 750, 90, 'url(#a)') + put(thing('party-popper'), 56, 45, 52) + text('直播间专享', 100, 57, 32, white, bold) + text('边看边买，好价不等人', 284, 55, 24, white, ''), stretched),
  'user/huodong': () => wideBanner('#ffb13d', '#ff7a1a', '线下活动', '到店参与，好礼等你来', 'party-popper'),
  'store_poster': () => wideBanner('#4a84fb', '#2e67f7', '我要开店', '入驻 Lumenda，把好物卖给更多人', 'convenience-store', '去开店'),
  'mobile_o2omore': () => svg(710, 92, put(icon('shop-bold', '#04b422'), 40, 46, 44, 0, 24) + text('附近好店', 74, 58, 34, '#222222', bold) + text('小时达 · 新鲜到家', 224, 56, 24, '#999999', '') + text('更多', 640, 56, 24, '#999999', '') + line('M696 38l8 8-8 8', '#999999', 3), ' preserveAspectRatio="xMinYMid meet"'),
  'tshou/tsg_banner': () => wideBanner('#ff9b3d', '#f2502e', '推手成长礼包', '分享好物，轻松赚佣金', 'wrapped-gift'),
  'tshou/tsp_bg': () => svg(750, 1624, `<defs>${gradient('a', ['#ff8a2e', '#ff6a3d', '#ffc48a'])}</defs>` + rect(0, 0, 750, 1624, 'url(#a)') + circle(375, 640, 340, white, 'opacity=".14"') + circle(375, 640, 250, white, 'opacity=".2"') + put(thing('wrapped-gift'), 375, 630, 350)
  + put(thing('coin'), 150, 470, 110, -14) + put(thing('coin'), 610, 500, 90, 12) + put(thing('sparkling-heart'), 160, 830, 100, -8) + put(thing('party-popper'), 600, 830, 120, 10) + text('邀好友 赚佣金', 375, 270, 84, white, `${bold} text-anchor="middle"`) + text('分享你喜欢的好物，成交就有收获', 375, 336, 34, white, 'text-anchor="middle"'), croppedBelow),

  'follow/card': () => wideBanner('#58c144', '#2f9e4f', '关注 Lumenda 公众号', '新品、优惠，第一时间知道', 'party-popper', '去关注'),

  'signIn/sign_ac_bg': () => svg(750, 1624, `<defs>${gradient('a', ['#ff9a3d', '#ff7a45', '#fff3e3'])}</defs>` + rect(0, 0, 750, 1624, 'url(#a)') + circle(660, 190, 170, white, 'opacity=".12"') + circle(70, 420, 120, white, 'opacity=".1"')
  + group(put(thing('coin'), 640, 210, 110, 14) + put(thing('coin'), 520, 150, 56, -16) + put(thing('wrapped-gift'), 664, 380, 96, 8), 'opacity=".95"'), croppedBelow),
  'signIn/sign_bonus': () => svg(148, 176, `<defs>${gradient('a', ['#fff1d6', '#ffd99c'])}</defs>` + rect(0, 0, 148, 176, 'url(#a)', 16) + circle(74, 88, 52, white, 'opacity=".5"') + put(thing('coin'), 74, 88, 76)),
  'signIn/signner': () => svg(636, 821, `<defs>${gradient('a', ['#ff9a3d', '#ff6a3d'])}${gradient('b', ['#ffe08a', '#ffbe3d'])}</defs>` + rect(18, 120, 600, 680, 'url(#a)', 40) + circle(318, 400, 190, white, 'opacity=".16"') + circle(318, 400, 138, white, 'opacity=".2"') + put(thing('spiral-calendar'), 318, 400, 240)
  + put(thing('coin'), 170, 500, 96, -14) + put(thing('coin'), 476, 480, 80, 12) + text('每日签到 领积分', 318, 216, 54, white, `${bold} text-anchor="middle"`) + rect(128, 660, 380, 88, 'url(#b)', 44) + text('立即签到', 318, 718, 38, '#b8431a'), ' preserveAspectRatio="xMidYMid meet"'),

  'app_update/renew_img': () => svg(560, 300, `<defs>${gradient('a', ['#7ed957', '#4fb83d'], 'across')}</defs>` + path('M0 300V64a30 30 0 0 1 30-30h500a30 30 0 0 1 30 30v236c-150-50-410-50-560 0z', 'url(#a)') + circle(430, 130, 96, white, 'opacity=".16"') + put(thing('rocket'), 428, 124, 190) + text('发现新版本', 44, 132, 48, white, bold) + text('体验更好，用着更顺', 46, 178, 24, white, ''), ' preserveAspectRatio="xMidYMax meet"'),
}

export const grounds: Record<string, () => Picture> = { ...Object.fromEntries(table.trim().split(/\n+/).map(ground)), ...special }

/** Pale green default picture, for file names that have no other background. */
export const likelyGround = () => svg(750, 420, `<defs>${gradient('a', [light('#58c144', 0.62), light('#58c144', 0.9)])}</defs>` + rect(0, 0, 750, 420, 'url(#a)'), stretched)
