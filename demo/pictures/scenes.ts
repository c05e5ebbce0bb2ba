/** Pictures for empty lists, results and loading, and the chat's emoji. */
import { icon, thing } from './icons'
import { licence } from './mall'
import { circle, ellipse, gradient, group, light, line, path, put, rect, svg, text, type Picture } from './shapes'

const green = '#58c144'
const white = '#ffffff'

/** Picture for an empty list or a result: a drawing on a soft hill, with two small icons above it. */
const scene = (main: string, [left, right]: [string, string], tint = green, sign = '') => () => svg(360, 280,
  path('M40 196C10 130 70 60 150 66c40-44 130-30 146 34 56 22 44 92 6 112z', light(tint, 0.9)) + ellipse(180, 226, 150, 20, light(tint, 0.8)) + ellipse(180, 222, 74, 9, light(tint, 0.55))
  + group(put(icon(left, tint), 78, 112, 40, -10, 24) + put(icon(right, tint), 288, 118, 36, 10, 24), 'opacity=".45"') + circle(120, 62, 5, light(tint, 0.5)) + circle(258, 52, 4, light(tint, 0.5)) + circle(318, 176, 5, light(tint, 0.6))
  + put(thing(main), 180, 152, 142) + sign)

const mark = (isGood: boolean) => circle(238, 196, 28, isGood ? green : '#f5655b', `stroke="${white}" stroke-width="6"`) + line(isGood ? 'M226 196l9 9 16-18' : 'M229 187l18 18M247 187l-18 18', white, 6)

const orange = '#ff8622'
const blue = '#4b8bf5'
const grey = '#9aa6b5'

/** Large tick or cross. */
const result = (isGood: boolean) => () => svg(200, 200, circle(100, 100, 96, light(isGood ? green : '#f5655b', 0.84)) + circle(100, 100, 70, isGood ? green : '#f5655b') + line(isGood ? 'M70 102l21 21 40-44' : 'M78 78l44 44M122 78l-44 44', white, 13))

/** Loading animation: dots in a circle that fade one after the other. */
const loader = (colour: string) => () => svg(110, 110, Array.from({ length: 8 }, (_, index) => {
  const [x, y] = [Math.sin, Math.cos].map((turn) => +(55 + 36 * turn(Math.PI - index * Math.PI / 4)).toFixed(1))
  return circle(x, y, 8.5, colour, 'opacity=".18"').replace('/>', `><animate attributeName="opacity" values="1;.18;.18" keyTimes="0;.7;1" dur="1s" begin="${(index / 8 - 1).toFixed(3)}s" repeatCount="indefinite"/></circle>`)
}).join(''))

/** Moving sound bars, the sign of a running live broadcast. */
const living = (colour: string) => () => svg(48, 48, [8, 20, 32].map((x, index) =>
  `<rect x="${x}" width="8" rx="4" fill="${colour}" y="14" height="28"><animate attributeName="height" values="12;32;18;28;12" dur="1.1s" begin="${-index * 0.35}s" repeatCount="indefinite"/><animate attributeName="y" values="30;10;24;14;30" dur="1.1s" begin="${-index * 0.35}s" repeatCount="indefinite"/></rect>`).join(''))

const beatingHeart = (colour: string) => () => svg(48, 48, `<g transform="translate(24 24)"><g><animateTransform attributeName="transform" type="scale" values="1;1.18;.96;1" dur="1.1s" repeatCount="indefinite"/>${put(icon('heart-bold', colour), 0, 0, 38, 0, 24)}</g></g>`)

/** Hearts that rise from below and fade. */
const risingHearts = () => svg(96, 160, ['#ff5a6a', '#ffb43d', '#9a6bf2'].map((colour, index) =>
  `<g opacity="0"><animateTransform attributeName="transform" type="translate" values="${40 + index * 6} 146;${24 + index * 22} 84;${44 + index * 8} 20" dur="2.4s" begin="${-index * 0.8}s" repeatCount="indefinite"/><animate attributeName="opacity" values="0;1;.9;0" dur="2.4s" begin="${-index * 0.8}s" repeatCount="indefinite"/>${put(icon('heart-bold', colour), 0, 0, 30, 0, 24)}</g>`).join(''))

const nobody = () => svg(240, 240, `<defs>${gradient('a', ['#e3f4dc', '#c3e6b8'])}</defs>` + rect(0, 0, 240, 240, 'url(#a)') + circle(120, 98, 42, white) + path('M36 240c0-54 38-84 84-84s84 30 84 84z', white))
const brand = () => svg(200, 200, rect(0, 0, 200, 200, '#f3f5f7') + put(icon('shop-bold-duotone', '#b4bcc8'), 100, 100, 104, 0, 24))

const personCard = (isFront: boolean) => () => svg(320, 200, `<defs>${gradient('a', isFront ? ['#e4f0ff', '#c6ddfb'] : ['#fdf0e2', '#f6d9c3'], 'across')}</defs>` + rect(1, 1, 318, 198, 'url(#a)', 14, 'stroke="#b9cde8"')
  + (isFront
    ? [44, 74, 104, 134].map((y, index) => rect(28, y, [110, 70, 140, 120][index], 12, white, 6, 'opacity=".9"')).join('') + rect(28, 166, 200, 12, white, 6, 'opacity=".9"') + rect(206, 38, 86, 108, white, 8) + circle(249, 78, 18, '#a9c4e8') + path('M216 146c0-28 14-42 33-42s33 14 33 42z', '#a9c4e8')
    : circle(62, 62, 28, '#d9362f') + path('M62 44l5 12h13l-10 8 4 13-12-8-12 8 4-13-10-8h13z', '#ffd75e') + text('居民身份证', 206, 72, 32, '#7a4a3a') + rect(60, 126, 200, 12, white, 6) + rect(60, 154, 150, 12, white, 6)))

const stamp = (words: string, colour: string) => () => svg(120, 120, group(circle(60, 60, 54, 'none', `stroke="${colour}" stroke-width="4"`) + circle(60, 60, 46, 'none', `stroke="${colour}" stroke-width="1.5"`) + text(words, 60, 69, 26, colour), 'transform="rotate(-18 60 60)" opacity=".85"'))

const roundPin = () => svg(120, 140, path('M60 138L42 112a56 56 0 1 1 36 0z', green) + circle(60, 58, 47, white))

export const scenes: Record<string, () => Picture> = {
  'loading_more': loader(green), 'loading_further': loader(green), 'loading_more_blue': loader('#2e67f7'), 'svideo/page_loading_icon': loader('#fc1c1c'),
  'svideo/list_living': living(white), 'svideo/zx_zhibo_gif': living(white), 'svideo/live_list_heart': beatingHeart('#ff5a6a'), 'svideo/zhibo-dianzan': risingHearts,

  'empty_goods': scene('package', ['magnifier-bold', 'tag-bold']),
  'empty_orders': scene('clipboard', ['box-bold', 'bill-list-bold']),
  'empty_evaluate': scene('speech-balloon', ['star-bold', 'pen-bold']),
  'empty_footprint': scene('footprints', ['clock-circle-bold', 'eye-bold']),
  'empty_msg': scene('envelope', ['chat-round-dots-bold', 'bell-bold']),
  'empty_fitUp': scene('artist-palette', ['paint-roller-bold', 'ruler-bold']),
  'no_cart': scene('shopping-cart', ['bag-smile-bold', 'heart-bold']),
  'no_coupon': scene('admission-tickets', ['ticket-sale-bold', 'sale-bold'], orange),
  'no_credit_card': scene('credit-card', ['wallet-bold', 'card-bold']),
  'store/no_content': scene('open-file-folder', ['document-bold', 'magnifier-bold'], grey),
  'order-detail/no_logistics': scene('delivery-truck', ['map-point-bold', 'box-bold']),
  'svideo/live_list_empty_icon': scene('clapper-board', ['videocamera-record-bold', 'play-bold'], grey),
  'tshou/empty_data': scene('package', ['magnifier-bold', 'star-bold'], orange),
  'tshou/tsm_empty': scene('convenience-store', ['bag-smile-bold', 'hand-money-bold'], orange),
  'kong_bg': scene('convenience-store', ['moon-sleep-bold', 'clock-circle-bold'], grey),
  'point/not_open': scene('locked', ['clock-circle-bold', 'star-bold'], grey),
  'arrbg': scene('world-map', ['map-point-bold', 'delivery-bold'], '#04b422'),
  'bind_mobile': scene('smartphone', ['link-bold', 'shield-check-bold']),
  'index/login_success': scene('laptop', ['qr-code-bold', 'smartphone-bold'], green, mark(true)),
  'member_tip': scene('shopping-bags', ['user-rounded-bold', 'heart-bold']),
  'self_pickup_tip': scene('convenience-store', ['shop-bold', 'box-bold'], blue),
  'signIn/close': scene('spiral-calendar', ['clock-circle-bold', 'lock-bold'], orange, mark(false)),
  'signIn/success': scene('spiral-calendar', ['star-bold', 'gift-bold'], orange, mark(true)),
  'super/success': scene('crown', ['star-bold', 'stars-bold'], '#d9a24a', mark(true)),
  'pickup/submitted': scene('clipboard', ['hourglass-bold', 'document-bold'], blue),
  'pickup/approved': scene('clipboard', ['wallet-bold', 'document-bold'], blue, mark(true)),
  'pickup/fail': scene('clipboard', ['pen-bold', 'document-bold'], blue, mark(false)),
  'pickup/success': scene('convenience-store', ['stars-bold', 'confetti-bold'], blue, mark(true)),

  'recharge_success': result(true),
  'recharge_fail': result(false),
  'user/member-avatar': nobody, 'default/member-avatar': nobody, 'super/head_none': nobody, 'super/history_logo': nobody, 'default/brand': brand,
  'pickup/license': licence, 'pickup/person_card_up': personCard(true), 'pickup/person_card_down': personCard(false),
  'svideo/s_com': stamp('审核中', '#f5a524'), 'svideo/s_err': stamp('未通过', '#ea1818'), 'svideo/s_hide': stamp('已禁止', '#8a94a3'),
  'order/rider': roundPin,
}

/** The chat's emoji, in the order of their numbers. */
const emoji = `llama horse-face cloud flexed-biceps eyes lion panda rabbit-face man-superhero confused-face handshake wrapped-gift
slightly-smiling-face beaming-face-with-smiling-eyes grinning-squinting-face smiling-face-with-smiling-eyes pleading-face neutral-face astonished-face flushed-face
winking-face-with-tongue zipper-mouth-face unamused-face smiling-face-with-hearts crying-face face-with-hand-over-mouth face-blowing-a-kiss face-with-thermometer star-struck
face-with-rolling-eyes face-exhaling face-with-steam-from-nose shushing-face downcast-face-with-sweat face-holding-back-tears face-vomiting yawning-face hugging-face angry-face
red-question-mark drooling-face waving-hand thinking-face grinning-face-with-sweat sleepy-face sleeping-face money-mouth-face disappointed-face smiling-face-with-sunglasses
smiling-face-with-heart-eyes pouting-face clapping-hands face-with-spiral-eyes loudly-crying-face exploding-head expressionless-face smirking-face face-with-symbols-on-mouth
red-heart broken-heart`.split(/\s+/)

for (const [index, name] of emoji.entries()) {
  scenes[`emoji/emo_${String(index + 1).padStart(2, '0')}`] = () => svg(64, 64, put(thing(name), 32, 32, 62))
}
