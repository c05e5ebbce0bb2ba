/** Frames of the short videos. `demo/films/make.ts` renders the videos from them; the covers are the videos' first frames, drawn without captions. */
import { thing } from './icons'
import { companions, motifs } from './motifs'
import { circle, cropped, dark, gradient, group, light, own, put, rect, sparkle, svg, text, vivid, type Picture } from './shapes'

/** Each row: product, presenter, and the captions of the three shots. */
const table = `
phone woman 用了整整一个月 夜景拍得真清楚 一天一充刚刚好
keyboard woman 敲了整整一周 安静得像下雨 手腕也不酸了
speaker woman 音箱别贴着墙 往前挪三十公分 人声一下就近了
laptop woman 我的桌面长这样 先收线再摆放 留一半给空白
watch woman 戴着它睡了一周 深睡只有一小时 十一点放下手机
fan woman 别对着人吹 对着墙角吹 空调调高两度
cooker man 番茄先炒出汁 牛腩和米一起焖 开盖就能吃
tent man 帐篷三秒就搭好 溪边要选高处 夜里真的有星星
headphone man 三款一起试戴 地铁里谁最静 戴一天谁最轻
handbag person 电脑放得下 雨伞也有位置 背一天肩不疼
sunscreen woman 两指长才够用 等三分钟再出门 两小时补一次
bread woman 五点的第一炉 面团睡了一整夜 切开听听声音
bike man 今天也骑车上班 七公里二十分钟 比堵车还快
coffee woman 先闷三十秒 绕着圈慢慢倒 办公室都香了
jeans person 直筒裤配球鞋 卷一道露脚踝 上衣塞一半
vase man 枝条斜着剪 水只要三分满 一枝就很好看
lipstick woman 先薄薄涂一层 中间再加深 抿一下就出门
nuts man 七种坚果一包 下午四点吃它 开袋两周吃完
racket man 手腕放松再发力 步子比手更重要 打完记得拉伸
juicer woman 冰块先放进去 水果切小一点 三十秒一杯
book man 手机放到客厅 今晚只读十页 灯光要暖一点
pan man 锅热了再放油 鸡蛋别急着翻 洗的时候用软布
camera person 走着拍也不抖 一按就跟着你 放进口袋就走
`

export const films = Object.fromEntries(table.trim().split('\n').map((row) => {
  const [name, presenter, ...words] = row.split(' ')
  return [name!, { presenter, words }]
}))

const width = 540
const height = 960
/** Top edge of the table on which everything stands. */
const desk = 740
const shot = 2
/** Duration of the transition between two shots, in seconds. */
const push = 0.3
export const filmSeconds = 3 * shot

const white = '#ffffff'
const wave = (seconds: number, period: number) => Math.sin(2 * Math.PI * seconds / period)
const soft = (part: number) => part <= 0 ? 0 : part >= 1 ? 1 : part * part * (3 - 2 * part)
/** Timing of a movement that overshoots its end a little. `part`: elapsed share of the time. */
const spring = (part: number) => part <= 0 ? 0 : part >= 1 ? 1 : 1 + 2.2 * (part - 1) ** 3 + 1.2 * (part - 1) ** 2

type Shot = (name: string, seconds: number) => string

const shots: Shot[] = [
  // The presenter shows the product.
  (name, seconds) => put(thing(`${films[name].presenter}-tipping-hand-light`), 215, 610, 500)
    + put(thing(motifs[name].thing), 408, 448 + 3 * Math.round(4 * wave(seconds, 2)), 205, 8),
  // The product in close-up.
  (name, seconds) => circle(270, 530, 195, white, 'opacity=".2"')
    + put(thing(motifs[name].thing), 270, 530 - 3 * Math.round(5 * wave(seconds, 2)), 350, -6)
    + sparkle(80, 380, 26 + 10 * wave(seconds, 1)) + sparkle(462, 400, 22 - 10 * wave(seconds, 1)) + sparkle(440, 690, 26 + 10 * wave(seconds + 0.3, 1)),
  // The product between two related ones.
  (name, seconds) => companions(name).map((other, index) =>
    put(thing(other), index ? 425 : 115, 655, 190 * spring((seconds - push - 0.25 * index) / 0.4) + 0.01, index ? 6 : -6)).join('')
  + put(thing(motifs[name].thing), 270, 580 + 3 * Math.round(3 * wave(seconds, 2)), 320),
]

const caption = (words: string) => text(words, 270, 296, 56, white, 'font-weight="800" text-anchor="middle" stroke="url(#ink)" stroke-width="12" stroke-linejoin="round" paint-order="stroke"')

/** A video's frame at `seconds`. Without `seconds`: the video's cover, which has no captions. The video starts and ends in the middle of the first shot. */
export const filmPicture = (film: string, seconds?: number): Picture => {
  const name = own(films, film) ? film : 'phone'
  const tone = vivid(motifs[name].tint)
  const time = ((seconds ?? 0) + shot / 2) % filmSeconds
  const current = Math.floor(time / shot)
  const at = time % shot
  const draw = (index: number, since: number, aside: number) =>
    group(shots[index](name, since) + (seconds === undefined ? '' : caption(films[name].words[index])), `transform="translate(${3 * Math.round(width / 3 * aside)} 0)"`)
  const pushed = soft(at / push)
  return svg(width, height, `<defs>${gradient('air', [dark(tone, 0.22), light(tone, 0.1)])}${gradient('ink', [dark(tone, 0.55), dark(tone, 0.55)])}</defs>`
    + rect(0, 0, width, height, 'url(#air)') + circle(60, 200, 180, white, 'opacity=".08"') + circle(500, 760, 230, white, 'opacity=".1"')
    + (pushed < 1 ? draw((current + 2) % 3, at + shot, -pushed) : '') + draw(current, at, 1 - pushed)
    + rect(0, desk, width, height - desk, dark(tone, 0.42)) + rect(0, desk, width, 10, white, 0, 'opacity=".25"'), cropped)
}
