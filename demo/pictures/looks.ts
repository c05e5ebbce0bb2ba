/** Icons of the app. Icons with different names can share a drawing. */
import { icon, thing } from './icons'
import { circle, dark, gradient, light, path, put, rect, svg, type Picture } from './shapes'

/**
 * Each row: icon, colour, shape behind it with its colour (`disc`, `tile`: a lit square, `soft`: a pale square, `ring`, `pin`, …),
 * and the file names of the pictures that look like this. `e:` stands for a coloured drawing, `t:` for an icon of the second icon set.
 */
const table = `
t:x #999999 = close_2 close2 chat/close goods_detail/close pickup/close pinGroup/close svideo/close order/store_no_good_cancel
t:x #ffffff ring #ffffff = coupon/close index/close_screen signIn/close_screen app_update/close lottery/close
t:x #666666 disc #f2f3f5 = goods_detail/share_close svideo/share_close store/share_close2 o2o/close2
t:x #ffffff disc #5a5f69 = delete_file svideo/del_cover
close-circle-bold #c4c8cf = input_clear svideo/input_clear order-detail/guanbi
trash-bin-minimalistic-linear #999999 = del_search svideo/del

t:chevron-left #ffffff = index/back point/return seckill/to_back signIn/to_back store/white_arrow_l svideo/white_arrow_l lottery/lotte_back
t:chevron-left #333333 = fanhui1 go_back to_right tshou/back_icon
t:chevron-right #999999 = shop/to_right member/right member/right_down goods_detail/right_down ladder/right1 good_search/enter_store
t:chevron-right #ffffff = tshou/tiny_right
t:chevron-right #ea1818 = rank/red_ar
t:chevron-down #999999 = coupon/down goods_detail/down chat/unfold
t:chevron-up #999999 = coupon/up goods_detail/up chat/fold
t:arrow-up #ffffff = tshou/price_up
t:arrow-up #ff8622 = tshou/price_up_b
t:arrow-bar-to-up #fb2d2d lifted #ffffff = pinGroup/top
t:arrow-bar-to-up #fe006d lifted #ffffff = preSale/top
t:arrow-bar-to-up #fe9a22 lifted #ffffff = ladder/top

magnifier-linear #999999 = search order-detail/search svideo/search_icon tshou/ts_search
magnifier-linear #ffffff = point/search
home-smile-linear #ffffff = tshou/home
filter-linear #333333 = screen
widget-linear #ffffff = index/sorts
t:dots #999999 disc #f2f3f5 = index/more

cart-large-2-linear #58c144 = add-cart
t:plus #ffffff disc #58c144 = index/add2
cart-large-2-bold #ffffff disc #58c144 = index/add
cart-plus-bold #58c144 = index/add3
cart-large-2-bold #58c144 = goods_detail/list_cart
cart-large-2-bold #ffffff = goods_detail/pingcar
bag-4-bold #ffffff disc #04b422 = o2o/cart_icon
cart-large-2-bold #ffffff disc #fc1c1c = svideo/add_cart

t:brand-wechat #ffffff disc #2dc100 = goods_detail/wx_share rank/wx_share wechat_icon
t:brand-apple-filled #ffffff disc #16171a = apple_icon
t:aperture #ffffff disc #34a6e8 = goods_detail/wechat_moments rank/pyq_share svideo/pyq_share
gallery-bold #ffffff disc #ff8a3c = goods_detail/poster svideo/createhb
gallery-download-bold #ffffff disc #3f7df0 = svideo/hb_share
link-bold #ffffff disc #7b8794 = rank/copy_link
t:share-3 #ffffff = rank/rank_share lottery/lotte_share tshou/share_icon tshou/share_icon2 signIn/share_but
t:brand-wechat #ffffff tile #2dc100 = pay/wx_pay_icon pay/wx
t:brand-alipay #ffffff tile #1677ff = pay/alipay_pay_icon
t:brand-paypal #ffffff tile #0a3d91 = pay/paypal_pay_icon

gallery-bold-duotone #3fae5a soft #58c144 = chat/album
camera-bold-duotone #2e67f7 soft #2e67f7 = chat/shot
bill-list-bold-duotone #f57c1f soft #ff8622 = chat/order
history-bold-duotone #8a4be8 soft #9344ff = chat/footprint
hand-stars-bold-duotone #e64949 soft #fc1c1c = chat/recommend
question-circle-bold-duotone #12a09a soft #1cb5ad = chat/common_problem
gallery-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/album
camera-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/camera
box-minimalistic-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/goods
bill-list-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/order_icon
chat-round-line-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/quick_reply
round-transfer-horizontal-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/trans_take
history-bold-duotone #2e67f7 soft #2e67f7 = pickup/chat/user_footprint
t:headset #ffffff disc #2e67f7 = pickup/chat/vendor

wallet-bold #ffffff disc #ffa63d = member/icon10
bill-list-bold #ffffff disc #4b8bf5 = member/icon20 pickup/msg_order_icon
card-recive-bold #ffffff disc #f5655b = member/icon30
bell-bold #ffffff disc #58c144 = member/icon60
calendar-mark-bold #ffffff disc #9a6bf2 = member/icon70
delivery-bold #ffffff disc #1cb5ad = pickup/msg_consignment_icon
box-minimalistic-bold #ffffff disc #ff8a3c = pickup/msg_goods_icon
money-bag-bold #ffffff disc #9a6bf2 = pickup/msg_settlement_icon
settings-bold #ffffff disc #8a94a3 = member/receive_settings
check-read-linear #333333 = clearUnread
settings-linear #333333 = messageSettings user/user_setting

chat-round-dots-linear #333333 = user/user_msg
round-transfer-horizontal-linear #333333 = user/user_role_change
wallet-2-bold-duotone #58c144 = user/wait_pay_icon1
box-bold-duotone #58c144 = user/wait_deliver_icon1
delivery-bold-duotone #58c144 = user/wait_receive_icon1
chat-square-like-bold-duotone #58c144 = user/wait_evaluate_icon1
hand-money-bold-duotone #58c144 = user/wait_service_icon1
star-circle-bold-duotone #f5a524 = user/mine_integral
cup-star-bold-duotone #ff7a45 = user/mine_prize
ticket-sale-bold-duotone #f5655b = user/my_coupon
clapperboard-play-bold-duotone #4b8bf5 = user/my_video
videocamera-record-bold-duotone #fc4b5a = user/my_live
calendar-mark-bold-duotone #9a6bf2 = user/my_sign
map-point-bold-duotone #58c144 = user/my_addr
headphones-round-bold-duotone #1cb5ad = user/customer_help_icon
e:crown = user/vip vip_gold super/crown_icon
crown-bold #b8bcc4 = user/vip_off

dollar-minimalistic-bold #ffffff disc #f5a524 = amount_icon
wallet-money-bold-duotone #58c144 = balance_icon
card-recive-bold-duotone #f5a524 = recharge_icon
card-send-bold-duotone #4b8bf5 = output_history
card-2-bold-duotone #9a6bf2 = output_account
add-circle-bold #58c144 = addAccount
t:dots #333333 = store/more_black pickup/more_icon
t:dots #999999 = goods_detail/more

question-circle-linear #999999 = order/int_ques
question-circle-linear #ffffff = signIn/help_icon
t:headset #333333 = goods_detail/service
shop-bold-duotone #ff8622 = goods_detail/store
alarm-linear #ea1818 = goods_detail/time
users-group-two-rounded-bold #fb2d2d = pinGroup/pintuan
t:plus #bbbbbb dashed #d0d3d9 = pinGroup/add_group
bolt-bold #ffffff = lightning o2o/lightning
shop-bold #58c144 = shop/shop_icon
map-point-linear #666666 = o2o/location_line
map-point-bold #999999 = o2o/location_grey
phone-rounded-linear #666666 = o2o/phone
t:moon-stars #ffffff disc #8a94a3 = o2o/offLine
map-point-bold #58c144 = pickup/site
phone-rounded-bold #58c144 = pickup/phone
phone-calling-rounded-bold #ffffff disc #58c144 = o2o/rider_phone
phone-calling-rounded-bold #2e67f7 = pickup/phone_icon
pen-linear #999999 = pickup/edit
pen-linear #2e67f7 = pickup/edit_reserve
shop-bold #ffffff disc #ff8a3c = o2o/shangjia
home-smile-bold #ffffff disc #58c144 = order-detail/order_address1
e:motor-scooter disc #e3f6dd = o2o/rider order/rider_icon order-detail/qishou
e:motor-scooter pin #35d463 = o2o/maskgroup
refresh-linear #666666 lifted #ffffff = order-detail/refresh

wallet-2-bold #ffffff = order-detail/to_pay
box-bold #ffffff = order-detail/delivered
delivery-bold #ffffff = order-detail/wait_receive
check-circle-bold #ffffff = order-detail/success
wallet-2-bold-duotone #f5a524 = order-detail/to_pay_dark
box-bold-duotone #f5a524 = order_new/delivered
bag-check-bold-duotone #f5a524 = order_new/wait_use
delivery-bold-duotone #58c144 = order_new/wait_receive
check-circle-bold #58c144 = order_new/success order-detail/dagou
close-circle-bold #b8bcc4 = order_new/close order_new/trade_close
box-minimalistic-bold-duotone #4b8bf5 = order_new/apply
hourglass-bold-duotone #f5a524 = order_new/handle
delivery-bold #ffffff disc #58c144 = order-detail/new_wu
delivery-bold-duotone #9344ff = order-detail/wuliu
check-circle-bold #ffffff = ok_w

e:loudspeaker = pickup/horn
bill-list-bold-duotone #2e67f7 = pickup/bill_icon
clock-circle-bold-duotone #f5a524 = pickup/bill_state_wait
clipboard-check-bold-duotone #2e67f7 = pickup/bill_state_confirm
check-circle-bold-duotone #58c144 = pickup/bill_state_complete
scanner-linear #333333 = pickup/scan_code
round-transfer-horizontal-linear #ffffff disc #4f80f9 = pickup/user_change
logout-2-linear #ffffff disc #4f80f9 = pickup/user_exit
logout-2-linear #333333 = pickup/user_exit_black
password-minimalistic-input-bold #ffffff tile #4b8bf5 = pickup/user_check
qr-code-bold #ffffff tile #58c144 = pickup/user_scan
box-bold #ffffff tile #ff8a3c = pickup/user_stock
e:person-light disc #dfe9ff = pickup/personal
e:office-building disc #dfe9ff = pickup/enterprise

home-2-linear #666666 = pickup/store/home pickup/zt_home
home-2-bold #2e67f7 = pickup/store/home-selected
box-minimalistic-linear #666666 = pickup/store/goods
box-minimalistic-bold #2e67f7 = pickup/store/goods-selected
chat-round-dots-linear #666666 = pickup/store/news
chat-round-dots-bold #2e67f7 = pickup/store/news-selected
bill-list-linear #666666 = pickup/store/order pickup/zt_order
bill-list-bold #2e67f7 = pickup/store/order-selected
user-rounded-linear #666666 = pickup/zt_centre tshou/ts_centre
home-smile-linear #666666 = tshou/ts_hone
shop-linear #666666 = tshou/ts_myStore
chart-square-linear #666666 = tshou/ts_commission

diploma-verified-bold #ffffff tile #4b8bf5 = pickup/workshop/business_info
shop-bold #ffffff tile #ff8a3c = pickup/workshop/store_info
money-bag-bold #ffffff tile #f5b324 = pickup/workshop/store_bill
card-recive-bold #ffffff tile #f5655b = pickup/workshop/refund_mange
chat-round-dots-bold #ffffff tile #58c144 = pickup/workshop/msg_center
bag-check-bold #ffffff tile #9a6bf2 = pickup/workshop/pickup_recon
delivery-bold #ffffff tile #1cb5ad = pickup/workshop/deliver_manage
bill-list-bold #ffffff tile #4b8bf5 = pickup/workshop/order_manage
box-minimalistic-bold #ffffff tile #ff8a3c = pickup/workshop/goods_manage
upload-bold #ffffff tile #58c144 = pickup/workshop/goods_publish
e:1st-place-medal = pickup/workshop/rank_1
e:2nd-place-medal = pickup/workshop/rank_2
e:3rd-place-medal = pickup/workshop/rank_3
t:plus #ffffff lifted #2e67f7 = publish_products
checklist-minimalistic-bold #ffffff lifted #4b8bf5 = batch_operations
checklist-minimalistic-linear #2e67f7 = batchSetProduct
camera-add-linear #a7adb8 dashed #d0d3d9 = upload_file

e:trophy = rank/top_rank
e:fire = rank/icon2
e:crown = rank/icon3
wallet-money-bold #7a4f14 = super/head_total
wallet-money-bold #8b8f98 = super/head_total_expired
sale-bold #e7b45c soft #e7b45c = super/tips1 super/tips1_1
star-circle-bold #e7b45c soft #e7b45c = super/tips2 super/tips2_1
ticket-sale-bold #e7b45c soft #e7b45c = super/tips3 super/tips3_1
e:birthday-cake soft #e7b45c = super/tips4 super/tips4_1
delivery-bold #e7b45c soft #e7b45c = super/tips5 super/tips5_1

heart-bold #fc1c1c = svideo/1
heart-bold #ff8622 = svideo/2
heart-bold #ffffff = svideo/fav_w svideo/dianzan
heart-bold #fc1c1c = svideo/dianzan_complete svideo/dz_complete svideo/heart_icon
heart-linear #999999 = svideo/dz svideo/fav svideo/user_fav
eye-linear #ffffff = svideo/eye
eye-linear #999999 = svideo/watch svideo/user_watch
chat-round-dots-linear #999999 = svideo/comment
chat-round-dots-bold #ffffff = svideo/play_comment
t:share-3 #ffffff = svideo/share
trash-bin-minimalistic-bold #ffffff = svideo/del_video
pen-linear #999999 = svideo/edit
t:plus #ffffff = svideo/fav_a
play-bold #ffffff = svideo/zx_play svideo/svideo_play
t:player-play-filled #ffffff veil #000000 = play svideo/play svideo/play_video svideo/play_video1 svideo/video_play
t:ban #ffffff veil #000000 = svideo/forbid_play
document-text-bold #ffffff = svideo/articleIcon
rewind-back-circle-bold #ffffff = svideo/list_playback

t:speakerphone #ff8622 = tshou/auto_promote
bill-list-bold-duotone #ff8622 = tshou/tsu_order
users-group-rounded-bold-duotone #ff8622 = tshou/tsu_vip
question-circle-bold-duotone #ff8622 = tshou/tsu_com
headphones-round-bold-duotone #ff8622 = tshou/tsu_kefu
e:coin = tshou/tsu_glod lottery/icon_int lottery/lotRec_int
verified-check-bold #ff8622 = tshou/tsu_ok
phone-rounded-linear #999999 = tshou/tss_tel
calendar-linear #999999 = tshou/tss_re tshou/calen_icon
medal-ribbon-star-bold #c98a5b = tshou/tsv_brown
medal-ribbon-star-bold #a9b4c4 = tshou/tsv_silver
medal-ribbon-star-bold #f0b429 = tshou/tsv_gold
check-circle-bold #ff8622 = tshou/tsv_chosen
lock-keyhole-minimalistic-bold #c4c8cf = tshou/tsv_lock

e:admission-tickets = lottery/icon_cou lottery/lotRec_cp
e:slightly-smiling-face = lottery/card_smile
e:coin disc #fff1d6 = signIn/sign_rule1
e:sparkling-heart = follow/heart
t:share-3 #ffffff disc #ff8a3c = signIn/sign_rule2
e:wrapped-gift tile #ff6a3d = lottery/lotte_share_icon
e:trophy tile #ff8a3c = rank/aggr_share
`

interface Look { drawing: string, colour: string, ground: string, paper: string }

/** Default pictures for file names that aren't in the table, by a word in the name. */
const words: [word: RegExp, look: string][] = [
  [/close|guanbi|cancel/, 't:x #999999'], [/back|return|fanhui/, 't:chevron-left #333333'], [/right|arrow|jiantou/, 't:chevron-right #999999'], [/down/, 't:chevron-down #999999'],
  [/search/, 'magnifier-linear #999999'], [/cart/, 'cart-large-2-bold #58c144'], [/wx|wechat/, 't:brand-wechat #ffffff disc #2dc100'], [/share/, 't:share-3 #666666'], [/del|clear/, 'trash-bin-minimalistic-linear #999999'],
  [/un_?check|normal/, 't:circle #c4c8cf'], [/check|select|chosen|dagou|success|ok/, 'check-circle-bold #58c144'], [/fail|err/, 'close-circle-bold #f5655b'], [/add|plus/, 'add-circle-bold #58c144'],
  [/play|video/, 't:player-play-filled #ffffff veil #000000'], [/live/, 'videocamera-record-bold #fc4b5a'], [/phone|tel/, 'phone-rounded-bold #58c144'], [/addr|location|map|site/, 'map-point-bold #58c144'], [/coupon|ticket/, 'ticket-sale-bold-duotone #f5655b'],
  [/order|bill/, 'bill-list-bold-duotone #58c144'], [/store|shop/, 'shop-bold-duotone #58c144'], [/goods|product/, 'box-minimalistic-bold-duotone #58c144'], [/msg|news|chat|comment/, 'chat-round-dots-linear #666666'],
  [/service|kefu/, 't:headset #666666'], [/edit/, 'pen-linear #999999'], [/set/, 'settings-linear #666666'], [/time|clock/, 'clock-circle-linear #999999'], [/vip|level|super/, 'e:crown'], [/int|point/, 'e:coin'], [/home/, 'home-smile-linear #666666'],
  [/user|mine|member/, 'user-rounded-linear #666666'], [/album|photo|pic|img/, 'gallery-linear #999999'], [/more/, 't:dots #999999'],
]

const read = (text: string): Look => {
  const [drawing, ...rest] = text.split(' ')
  const [colour, ground = '', paper = ''] = drawing.startsWith('e:') ? ['', ...rest] : rest
  return { drawing, colour, ground, paper }
}

const looks = new Map(table.trim().split(/\n+/).flatMap((row) => {
  const [look, names] = row.split(' = ')
  return names.split(' ').map((name) => [name, read(look)])
}))

export const iconNames = [...looks.keys()]

/** Enlarges icons that don't fill their box. */
const sizes: Record<string, number> = { 't:x': 1.5, 't:chevron-left': 1.45, 't:chevron-right': 1.45, 't:chevron-up': 1.45, 't:chevron-down': 1.45, 't:dots': 1.2, 't:plus': 1.25, 'play-bold': 1.15, 'bolt-bold': 1.25 }

const grounds: Record<string, (paper: string) => string> = {
  disc: (paper) => `<defs>${gradient('a', [light(paper, 0.16), paper])}</defs>` + circle(48, 48, 48, 'url(#a)'),
  tile: (paper) => `<defs>${gradient('a', [light(paper, 0.26), paper], 'across')}</defs>` + rect(0, 0, 96, 96, 'url(#a)', 26),
  soft: (paper) => rect(0, 0, 96, 96, light(paper, 0.88), 26),
  veil: (paper) => circle(48, 48, 48, paper, 'opacity=".42"') + circle(48, 48, 45, 'none', 'stroke="#ffffff" stroke-width="4" opacity=".9"'),
  ring: (paper) => circle(48, 48, 45, 'none', `stroke="${paper}" stroke-width="4"`),
  dashed: (paper) => rect(2, 2, 92, 92, '#f8f9fa', 16, `stroke="${paper}" stroke-width="2.5" stroke-dasharray="7 6"`),
  lifted: (paper) => circle(48, 50, 45, '#1b1f2a', 'opacity=".1"') + circle(48, 47, 44, paper, `stroke="${dark(paper, 0.06)}" stroke-width="1"`),
  pin: (paper) => path('M48 95L34 78a38 38 0 1 1 28 0z', paper) + circle(48, 43, 32, '#ffffff'),
}

const draw = ({ drawing, colour, ground, paper }: Look): Picture => {
  const size = { '': 96, 'disc': 58, 'tile': 58, 'soft': 60, 'veil': 46, 'ring': 50, 'dashed': 46, 'lifted': 48, 'pin': 48 }[ground]! * (sizes[drawing] ?? 1)
  const y = ground === 'pin' ? 43 : 48
  const sign = drawing.startsWith('e:') ? put(thing(drawing.slice(2)), 48, y, size) : put(icon(drawing, colour), 48, y, size, 0, 24)
  return svg(96, 96, (grounds[ground]?.(paper) ?? '') + sign)
}

const last = (name: string) => name.slice(name.lastIndexOf('/') + 1)

/** Finds an icon by its path, or by its file name in another folder. */
export const knownIcon = (name: string): Picture | undefined => {
  const look = looks.get(name) ?? looks.get(iconNames.find((other) => last(other) === last(name)) ?? '')
  return look && draw(look)
}

export const likelyIcon = (name: string) => draw(read(words.find(([word]) => word.test(last(name).toLowerCase()))?.[1] ?? 'stars-minimalistic-bold-duotone #58c144'))
