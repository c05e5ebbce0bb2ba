/** Pictures that the mall's staff, sellers and members would upload: goods, stores, banners, portraits. */
import { filmPicture } from './film'
import { superHead } from './grounds'
import { icon, thing } from './icons'
import { companions, motifs, someMotif, type Motif } from './motifs'
import {
  circle, cropped, dark, ellipse, glow, gradient, group, hash, light, line, mix, own, path, put, rect, rgbOf, sparkle, svg, text, vivid, type Picture,
} from './shapes'

/** Parts of a requested path. `/images/goods/dress-3-藏青.png?t=…` is the third picture of a dress in navy. */
interface Wish { name: string, motif: Motif, number: number, colour?: string, title: string }

const white = '#ffffff'
const green = '#58c144'

/** Colours by the words that stores use for them. The first word found in a name applies. */
const dyes: [word: string, colour: string][] = [
  ['豆沙', '#c07f78'], ['枫叶', '#b4502f'], ['燕麦', '#dccbad'], ['卡其', '#b99e72'], ['藏青', '#33456e'], ['军绿', '#6d7650'], ['米白', '#efe6d6'], ['云母', '#f1efe9'],
  ['黑', '#3d4049'], ['白', '#f3f3f0'], ['银', '#cbd0d8'], ['灰', '#9aa0a8'], ['粉', '#f3b9c6'], ['红', '#cf3434'], ['橙', '#f08a3c'], ['黄', '#f2c744'],
  ['绿', '#6aa86a'], ['青', '#6d9a9a'], ['蓝', '#8fb0d3'], ['紫', '#9a86c9'], ['棕', '#8d6748'], ['金', '#d9b878'],
]
const colourways = [undefined, '#e98f9f', '#5f7fae', '#e6d3b3', '#474b57', '#86a98b']

const colourOf = ({ motif, number, colour }: Wish) =>
  dyes.find(([word]) => colour?.includes(word))?.[1] ?? (motif.isDyed ? colourways[number % colourways.length] : undefined)

type Stage = (product: string, tint: string) => string

const shade = (x: number, y: number, width: number) => ellipse(x, y, width, width * 0.16, 'url(#shade)')
/** A drawing that stands on the floor, with its lower edge at `y`. */
const standing = (body: string, x: number, y: number, size: number, angle = 0) => shade(x, y, size * 0.5) + put(body, x, y - size * 0.45, size, angle)

const leaf = (x: number, y: number, size: number, angle: number, colour: string) =>
  group(path('M0 0C-30-40-30-90 0-130 30-90 30-40 0 0z', colour) + line('M0-4v-108', white, 3, 'opacity=".45"'), `transform="translate(${x} ${y}) rotate(${angle}) scale(${size})"`)

/** Compositions for the pictures of goods, so that the pictures of the same goods differ. */
const stages: Stage[] = [
  // Product on a round base.
  (product, tint) => circle(400, 360, 285, light(tint, 0.52), 'opacity=".75"')
    + ellipse(400, 690, 290, 54, dark(light(tint, 0.2), 0.08), 'opacity=".35"') + rect(130, 612, 540, 70, light(tint, 0.3)) + ellipse(400, 682, 270, 48, light(tint, 0.3)) + ellipse(400, 612, 270, 48, light(tint, 0.7))
    + standing(product, 400, 620, 500),
  // The product alone, as large as possible.
  (product) => standing(product, 400, 690, 610),
  // Three products.
  (product) => group(standing(product, 205, 600, 320, -8) + standing(product, 595, 600, 320, 8), 'opacity=".92"') + standing(product, 400, 700, 450),
  // In front of a bright window, with leaves.
  (product, tint) => path('M190 700V330a210 210 0 0 1 420 0v370z', light(tint, 0.8)) + leaf(170, 690, 1.7, -24, mix(tint, green, 0.45)) + leaf(130, 700, 1.3, -52, mix(tint, green, 0.3)) + leaf(640, 694, 1.5, 28, mix(tint, green, 0.4))
    + standing(product, 400, 700, 520),
  // Tilted product, floating.
  (product, tint) => circle(400, 390, 300, light(tint, 0.45), 'opacity=".6"') + circle(400, 390, 220, light(tint, 0.7), 'opacity=".7"') + shade(400, 720, 210) + put(product, 400, 390, 540, -8)
    + sparkle(150, 190, 34) + sparkle(660, 150, 24) + sparkle(668, 590, 30),
  // Two products, one behind the other.
  (product) => group(standing(product, 540, 610, 400, 10), 'opacity=".9"') + standing(product, 330, 705, 510, -4),
]

const backdrop = (tint: string, width: number, height: number) => `<defs>${gradient('wall', [light(tint, 0.86), light(tint, 0.6)])}${gradient('floor', [light(tint, 0.52), light(tint, 0.8)])}${glow('sun', white, 0.85)}${glow('shade', dark(tint, 0.6), 0.42)}</defs>`
  + rect(0, 0, width, height, 'url(#wall)') + rect(0, height * 0.74, width, height * 0.26, 'url(#floor)') + ellipse(width * 0.42, height * 0.38, width * 0.55, height * 0.5, 'url(#sun)')

const goods = (wish: Wish) => {
  const { motif, number } = wish
  const colour = colourOf(wish)
  // White goods get a darker background.
  const tint = colour && Math.min(...rgbOf(colour)) > 200 ? dark(vivid(motif.tint), 0.38) : motif.tint
  return svg(800, 800, backdrop(tint, 800, 800) + stages[number % stages.length](thing(motif.thing, colour), tint), cropped)
}

/** A buyer's photo of broken goods: on the parcel, with a crack, from far or near. */
const damage = ({ motif: { thing: name, tint }, number }: Wish) => svg(800, 800, backdrop('#c9b79c', 800, 800) + rect(90, 560, 620, 240, '#c89b66', 16) + rect(350, 560, 100, 240, '#dcb684') + standing(thing(name), 400, 600, number % 2 ? 430 : 620, 7)
  + line(number % 2 ? 'M330 330l44 38-20 34 52 30-14 40' : 'M290 220l66 56-30 52 78 44-22 62', dark(tint, 0.75), 9), cropped)

const store = ({ motif: { thing: name, tint } }: Wish) =>
  svg(240, 240, `<defs>${gradient('a', [light(tint, 0.1), dark(tint, 0.18)], 'across')}</defs>` + rect(0, 0, 240, 240, 'url(#a)') + circle(120, 120, 92, white) + circle(120, 120, 84, light(tint, 0.82)) + put(thing(name), 120, 120, 112), cropped)

const category = ({ motif: { thing: name, tint } }: Wish) =>
  svg(160, 160, `<defs>${gradient('a', [light(tint, 0.84), light(tint, 0.62)])}</defs>` + circle(80, 80, 78, 'url(#a)') + put(thing(name), 80, 80, 96))

const headline = (title: string, width: number) => {
  const size = Math.min(58, width / Math.max(4, [...title].length))
  return text(title, 48, 150, size, white, 'font-weight="800"') + text('精选好物 · 放心选购', 50, 194, 22, white, 'opacity=".9"')
    + rect(48, 222, 132, 44, white, 22) + text('去看看', 114, 252, 21, 'url(#ink)')
}

/** Headline of a banner that is shown at half the screen's width. */
const halfHeadline = (title: string) => text(title, 40, 156, 84, white, 'font-weight="800"') + rect(40, 200, 190, 74, white, 37) + text('去看看', 135, 251, 40, 'url(#ink)')

const banner = ({ name, motif: { thing: main, tint }, number, colour, title }: Wish) => {
  const tone = vivid(tint)
  const deep = dark(tone, 0.1)
  const [left, right] = companions(name)
  const cluster = put(thing(left), -118, 34, 130, -10) + put(thing(right), 112, 40, 120, 10) + ellipse(0, 112, 150, 16, 'url(#shade)') + put(thing(main), 0, 0, 226)
  const scene = `<defs>${gradient('a', [deep, light(tone, 0.22)], 'right')}${gradient('ink', [dark(deep, 0.25), dark(deep, 0.25)])}${glow('shade', dark(tone, 0.7), 0.5)}</defs>`
    + rect(0, 0, 750, 340, 'url(#a)') + circle(title ? 560 : 375, 168, 150 + number % 3 * 30, white, 'opacity=".14"') + circle(title ? 560 : 375, 168, 110 + number % 3 * 24, white, 'opacity=".2"') + circle(30, 330, 110, white, 'opacity=".08"') + circle(720, 10, 70, white, 'opacity=".1"')
  return svg(750, 340, scene + group(cluster, `transform="translate(${title ? 560 : 375} 172)"`) + (title && (colour === 'half' ? halfHeadline(title) : headline(title, 330))), cropped)
}

const faces = `woman man woman-curly-hair boy man-curly-hair child girl man-beard woman-red-hair man-cook person-curly-hair man-bald person old-man woman-cook man-red-hair`
  .split(' ').map((face) => `${face}-light`)
const pastels = ['#bfe3b4', '#ffd9a8', '#c6d8ff', '#ffc9d4', '#d9ccf7', '#b8e5e2', '#f6e2a5']

const avatar = ({ name, number }: Wish) => {
  const isService = name === 'service'
  const paper = isService ? '#a9dd9c' : pastels[number % pastels.length]
  const face = isService ? 'woman-office-worker-light' : faces[(number + faces.length - 1) % faces.length]
  const headset = line('M74 98C74 30 166 30 166 98', '#39465c', 7) + rect(65, 86, 18, 34, '#39465c', 8) + rect(157, 86, 18, 34, '#39465c', 8)
  return svg(240, 240, `<defs>${gradient('a', [light(paper, 0.45), paper])}</defs>` + rect(0, 0, 240, 240, 'url(#a)') + put(thing(face), 120, 128, 196) + (isService ? headset : ''), cropped)
}

const cover = ({ name, motif: { thing: main, tint }, number, title }: Wish) => {
  const [left, right] = companions(name)
  const scenes = [
    put(thing(left), 150, 560, 170, -10) + put(thing(right), 460, 580, 160, 10) + standing(thing(main), 300, 640, 400),
    circle(300, 390, 240, light(tint, 0.8), 'opacity=".8"') + put(thing(main), 300, 390, 380, -8) + leaf(90, 760, 1.8, 18, mix(tint, green, 0.5)) + leaf(520, 770, 1.6, -22, mix(tint, green, 0.35)),
    ...[stages[0], stages[5]].map((stage) => group(stage(thing(main), tint), 'transform="translate(0 130) scale(.75)"')),
  ]
  return svg(600, 800, backdrop(tint, 600, 800) + scenes[number % scenes.length] + (title && text(title, 300, 120, Math.min(64, 520 / [...title].length), dark(tint, 0.6), 'font-weight="800" text-anchor="middle"')), cropped)
}

const poster = ({ name, motif: { thing: main, tint }, title }: Wish) => {
  const [left, right] = companions(name)
  return svg(750, 1334, `<defs>${gradient('a', [dark(tint, 0.1), light(tint, 0.5)])}${glow('shade', dark(tint, 0.6), 0.45)}</defs>` + rect(0, 0, 750, 1334, 'url(#a)') + circle(375, 640, 330, white, 'opacity=".25"') + circle(375, 640, 240, white, 'opacity=".35"')
    + put(thing(left), 150, 850, 190, -10) + put(thing(right), 600, 860, 180, 10) + standing(thing(main), 375, 900, 460)
    + text(title || '好物分享', 375, 210, 76, white, 'font-weight="800" text-anchor="middle"') + text('精选好物 · 放心选购', 375, 276, 32, white, 'text-anchor="middle" opacity=".92"'), cropped)
}

/** The shopping bag of the logo. */
const mark = (colour: string) => line('M11 12V9.5a5 5 0 0 1 10 0V12', colour, 2.2) + path('M7.4 11h17.2l1.5 14.2A2.6 2.6 0 0 1 23.5 28h-15a2.6 2.6 0 0 1-2.6-2.8z', colour)
const logo = (size: number) => `<defs>${gradient('logo', ['#7ed957', '#3fae3a'], 'across')}</defs>` + rect(0, 0, size, size, 'url(#logo)', size * 0.22)
  + put(mark(white) + line('M11.5 17.5c1 5.4 8 5.4 9 0', '#4db33d', 2.2), size / 2, size * 0.48, size * 0.72)

const guides = [
  { title: '逛遍全城好店', line: '千家好店，一个 Lumenda', tint: '#8fd67c', things: ['shopping-bags', 'dress', 'smartphone', 'red-apple', 'lipstick'] },
  { title: '最快 30 分钟送达', line: '附近门店，下单即送', tint: '#ffb56b', things: ['motor-scooter', 'bubble-tea', 'hamburger', 'bouquet', 'bento-box'] },
  { title: '晒好物，赚佣金', line: '分享你喜欢的，收获更多', tint: '#b59cf2', things: ['wrapped-gift', 'camera', 'coin', 'sparkling-heart', 'party-popper'] },
]
const guide = ({ number }: Wish) => {
  const { title, line: words, tint, things: [main, ...others] } = guides[(number + 2) % guides.length]
  const places = [[170, 470], [585, 440], [150, 880], [605, 890]]
  return svg(750, 1624, `<defs>${gradient('a', [white, light(tint, 0.72)])}${glow('shade', dark(tint, 0.5), 0.4)}</defs>` + rect(0, 0, 750, 1624, 'url(#a)') + circle(375, 680, 330, light(tint, 0.6)) + circle(375, 680, 240, light(tint, 0.35))
    + others.map((name, index) => put(thing(name), places[index][0], places[index][1], 130, index % 2 ? 10 : -10)).join('') + standing(thing(main), 375, 850, 390)
    + text(title, 375, 1110, 60, '#2b2f38', 'font-weight="800" text-anchor="middle"') + text(words, 375, 1174, 32, '#7b8290', 'text-anchor="middle"'), cropped)
}

/** Icons of the tab bar: outlined, or filled for the current tab. */
const tabIcons = ['home-smile', 'widget', 'videocamera-record', 'cart-large-2', 'user-rounded']
const tabIcon = (index: number, isChosen: boolean) => icon(`${tabIcons[index]}-${isChosen ? 'bold' : 'linear'}`, isChosen ? green : '#666666')
const tab = ({ number, name }: Wish) => svg(81, 81, put(tabIcon((number + 4) % 5, name.endsWith('on')), 40.5, 40.5, 72, 0, 24))

/** Picture of a business licence that a seller has uploaded. */
export const licence = () => {
  const row = (label: string, width: number, y: number) => text(label, 120, y, 22, '#6b5a3a', 'text-anchor="start"') + rect(250, y - 15, width, 12, '#d8cba9', 6)
  return svg(750, 530, rect(0, 0, 750, 530, '#fbf6e6') + rect(22, 22, 706, 486, 'none', 6, 'stroke="#c9a85c" stroke-width="6"') + rect(36, 36, 678, 458, 'none', 4, 'stroke="#e2cf9f" stroke-width="2"')
    + circle(375, 92, 30, '#d9362f') + path('M375 70l6 14h15l-12 9 5 15-14-9-14 9 5-15-12-9h15z', '#ffd75e') + text('营 业 执 照', 375, 178, 46, '#4a3a1c', 'font-weight="700" text-anchor="middle"')
    + row('名　　称', 300, 240) + row('类　　型', 220, 284) + row('经营范围', 360, 328) + row('成立日期', 180, 372) + row('住　　所', 330, 416)
    + circle(590, 400, 54, 'none', 'stroke="#d9362f" stroke-width="5" opacity=".75"') + text('★', 590, 416, 42, '#d9362f', 'text-anchor="middle" opacity=".75"'), cropped)
}

/** Picture of an invoice that a store has issued. */
const invoice = () => {
  const rule = (y: number) => path(`M40 ${y}h670`, 'none', 'stroke="#b4713a" stroke-width="2"')
  const field = (label: string, x: number, y: number, width: number) => text(label, x, y, 20, '#b4713a', 'text-anchor="start"') + rect(x + 110, y - 13, width, 11, '#c9cfd8', 5)
  return svg(750, 470, rect(0, 0, 750, 470, '#fffdf8') + text('电子发票（普通发票）', 375, 64, 32, '#b4713a', 'font-weight="700" text-anchor="middle"') + path('M210 80h330M210 86h330', 'none', 'stroke="#b4713a" stroke-width="2"')
    + rect(40, 120, 670, 300, 'none', 0, 'stroke="#b4713a" stroke-width="2"') + rule(200) + rule(240) + rule(340) + rule(380)
    + field('购买方', 60, 150, 180) + field('税号', 60, 184, 150) + field('销售方', 400, 150, 170) + field('税号', 400, 184, 140)
    + field('项目', 60, 228, 120) + field('金额', 400, 228, 90) + field('', 60, 276, 160) + field('', 400, 276, 70) + field('价税合计', 60, 368, 200) + field('开票人', 60, 408, 60)
    + circle(610, 100, 46, 'none', 'stroke="#d9362f" stroke-width="4" opacity=".7"') + text('发票专用', 610, 107, 19, '#d9362f', 'text-anchor="middle" opacity=".7"'), cropped)
}

type Drawing = (wish: Wish) => Picture
const drawings: Record<string, Drawing> = {
  goods, damage, store, banner, avatar, category, brand: category, tab, cover, video: ({ name }) => filmPicture(name), article: cover, live: cover, poster, guide,
  licence, invoice, super: superHead, logo: () => svg(240, 240, logo(240)),
}

/** Draws the picture at a path below `/images/`. Unknown paths get a picture of some goods. */
export const mallPicture = (address: string, title: string): Picture => {
  const [folder, file = folder] = address.split('/').filter(Boolean)
  const [name, ...marks] = file.replace(/\.\w+$/, '').split('-')
  const number = Number([name, ...marks].find((part) => /^\d+$/.test(part)) ?? 0)
  const colour = marks.find((part) => !/^\d+$/.test(part))
  const motif = own(motifs, name) ?? someMotif(hash(address))
  const draw = own(drawings, folder.replace(/\.\w+$/, '')) ?? cover
  if (title === '营业执照') return licence()
  return draw({ name: folder === 'tab' ? file.replace(/\.\w+$/, '') : name, motif, number, colour, title })
}
