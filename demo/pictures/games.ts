/** Pictures of the lucky draws: backgrounds, boards, buttons and popups. */
import { thing } from './icons'
import { circle, croppedBelow, gradient, group, line, path, put, rect, stretched, svg, text, type Picture } from './shapes'

const white = '#ffffff'
const red = '#e8402e'
const gold = '#ffd36b'
const bold = 'font-weight="800" text-anchor="middle"'

/** Background for a whole page, with rays, confetti and a title at the top. */
const backdrop = (from: string, to: string, title: string, words: string) => () => svg(750, 1624, `<defs>${gradient('a', [from, to])}${gradient('b', ['#ffffff', '#ffe9a8'])}</defs>` + rect(0, 0, 750, 1624, 'url(#a)')
  + group(Array.from({ length: 12 }, (_, index) => path('M375 560L330-520h90z', white, `transform="rotate(${index * 30} 375 560)"`)).join(''), 'opacity=".07"')
  + [[70, 300, '#ffe08a'], [130, 180, '#8fd0f5'], [650, 210, '#ffb3c4'], [690, 420, '#b8f0a8'], [44, 520, '#ffb3c4'], [600, 130, '#ffe08a'], [706, 900, '#8fd0f5'], [36, 1100, '#ffe08a'], [660, 1400, '#ffb3c4']]
    .map(([x, y, colour], index) => rect(Number(x), Number(y), 20, 10, String(colour), 3, `transform="rotate(${index * 47} ${x} ${y})"`)).join('')
    + text(title, 375, 232, 82, 'url(#b)', bold) + text(words, 375, 284, 28, white, 'text-anchor="middle" opacity=".95"'), croppedBelow)

const lamps = (width: number, height: number) => {
  const across = Math.round(width / 62)
  const down = Math.round(height / 62)
  const places = [
    ...Array.from({ length: across + 1 }, (_, index) => 20 + index * (width - 40) / across).flatMap((x) => [[x, 20], [x, height - 20]]),
    ...Array.from({ length: down - 1 }, (_, index) => 20 + (index + 1) * (height - 40) / down).flatMap((y) => [[20, y], [width - 20, y]]),
  ]
  return places.map(([x, y], index) => circle(+x.toFixed(1), +y.toFixed(1), 7, index % 4 < 2 ? '#fff6d0' : gold)).join('')
}

/** A frame of lamps round a light field. */
const board = (width: number, height: number, from: string, to: string, field: string, top = 40) => () => svg(width, height, `<defs>${gradient('a', [from, to])}</defs>`
  + rect(0, 0, width, height, 'url(#a)', 40) + lamps(width, height) + rect(40, top, width - 80, height - top - 40, field, 24), stretched)

const panel = (width: number, height: number, paper: string, edge: string) => () => svg(width, height, rect(2, 2, width - 4, height - 4, paper, 28, `stroke="${edge}" stroke-width="4"`), stretched)

const cell = (from: string, to: string) => () => svg(150, 150, `<defs>${gradient('a', [from, to])}</defs>` + rect(0, 6, 150, 144, '#d98a3c', 18, 'opacity=".45"') + rect(0, 0, 150, 144, 'url(#a)', 18), stretched)

const button = (from: string, to: string, ink: string) => () => svg(300, 300, `<defs>${gradient('a', [from, to])}</defs>` + rect(0, 10, 300, 290, ink, 34, 'opacity=".55"') + rect(0, 0, 300, 286, 'url(#a)', 34) + rect(14, 14, 272, 258, 'none', 24, `stroke="${white}" stroke-width="4" opacity=".5"`)
  + text('立即', 150, 132, 76, white, bold) + text('抽奖', 150, 216, 76, white, bold))

/** Wheel with twelve sectors. The first one reaches from the top to 30 degrees clockwise. */
const plate = () => svg(690, 690, `<defs>${gradient('a', ['#ff8a4d', red])}</defs>` + circle(345, 345, 343, 'url(#a)') + circle(345, 345, 300, '#fff6e6')
  + Array.from({ length: 12 }, (_, index) => path('M345 345V45A300 300 0 0 1 495 85.2z', index % 2 ? '#ffe0a6' : '#fffaf0', `stroke="#f7c77d" stroke-width="2" transform="rotate(${index * 30} 345 345)"`)).join('')
  + Array.from({ length: 24 }, (_, index) => circle(345, 23, 8, index % 2 ? '#fff6d0' : gold, `transform="rotate(${index * 15} 345 345)"`)).join(''))

const cursor = (from: string, to: string) => () => svg(200, 236, `<defs>${gradient('a', [from, to])}</defs>` + path('M100 0l34 62H66z', 'url(#a)') + circle(100, 136, 98, white) + circle(100, 136, 88, 'url(#a)') + text('抽奖', 100, 156, 58, white, bold))

const back = (from: string, to: string) => () => svg(150, 190, `<defs>${gradient('a', [from, to], 'across')}</defs>` + rect(0, 0, 150, 190, 'url(#a)', 16) + rect(10, 10, 130, 170, 'none', 10, 'stroke="#ffffff" stroke-width="3" opacity=".6"') + circle(75, 95, 38, white, 'opacity=".25"') + text('?', 75, 116, 60, white, bold))

const popup = (isWon: boolean, title = '') => () => svg(560, 640, `<defs>${gradient('a', isWon ? ['#ff8a4d', red] : ['#9db4d6', '#7188ad'])}</defs>` + rect(0, 90, 560, 550, 'url(#a)', 36) + rect(30, 230, 500, 380, '#fffaf0', 24)
  + circle(280, 116, 104, white, 'opacity=".3"') + put(thing(isWon ? 'party-popper' : 'disappointed-face'), 280, 112, isWon ? 180 : 150) + (title && text(title, 280, 420, 52, '#5b6b84', bold)), stretched)

export const games: Record<string, () => Picture> = Object.fromEntries(Object.entries({
  grid_lotte_bg: backdrop('#ff7a45', '#ffb36b', '幸运大抽奖', '好礼天天有，转出好运来'),
  turn_lotte_bg2: backdrop('#f2502e', '#ff9a5c', '幸运大转盘', '转一转，好礼带回家'),
  scra_lotte_bg: backdrop('#ff5a6a', '#ffab8a', '刮刮乐', '刮一刮，惊喜马上见'),
  shake_lotte_bg: backdrop('#7a5af0', '#c59bff', '摇一摇', '摇出好运，摇出好礼'),
  card_lotte_bg: backdrop('#3f7df0', '#9bc4ff', '幸运翻翻乐', '翻开一张，看看手气'),

  grid_bg_s: board(690, 780, '#ff9a4d', red, '#ffe7c4', 120),
  grid_item_bg: cell('#ffffff', '#fff1dc'),
  grid_item_bg_sel: cell('#ffe78a', '#ffc23d'),
  twe_roll: button('#ff7a45', red, '#a82a1c'),
  twe_roll_dis: button('#c9cdd6', '#a3a9b6', '#7c8290'),

  turn_plate: plate,
  turn_cursor: cursor('#ff7a45', red),
  turn_cursor_dis: cursor('#c9cdd6', '#a3a9b6'),
  turn_print_bg: panel(690, 420, '#fffaf0', '#ffcf8a'),

  scra_bg_s: board(690, 360, '#ff8a4d', red, '#fffaf0'),
  scra_bg_c: () => svg(520, 220, `<defs>${gradient('a', ['#d7dce5', '#b3bac8'], 'across')}</defs>` + rect(0, 0, 520, 220, 'url(#a)', 18), stretched),
  scra_print_bg: panel(690, 400, '#fffaf0', '#ffcf8a'),

  card_bg_s: board(690, 780, '#7fb0ff', '#3f6df0', '#e9f1ff'),
  card_print_bg: panel(690, 400, '#fffaf0', '#ffcf8a'),
  card_blank: () => svg(150, 190, rect(1, 1, 148, 188, '#fffaf0', 16, 'stroke="#ffcf8a" stroke-width="2"'), stretched),
  card_g_com: back('#ff9a4d', red),
  card_g_com_dis: back('#c9cdd6', '#a3a9b6'),

  sha_ca: () => svg(320, 320, circle(160, 160, 150, white, 'opacity=".2"') + circle(160, 160, 112, white, 'opacity=".25"') + put(thing('smartphone'), 160, 156, 190, 14) + line('M46 110c-16 30-16 70 0 100M274 110c16 30 16 70 0 100M70 130c-10 20-10 40 0 60M250 130c10 20 10 40 0 60', white, 9)),
  roll_integral: popup(true), shake_integral: popup(true),
  roll_fail: popup(false), shake_fail: popup(false, '差一点就中了'),
}).map(([name, draw]) => [`lottery/${name}`, draw]))
