/** What makes a whole goods of a few words. */
import { motifOf } from '../pictures/motifs'
import type { Goods, Product, Spec } from '../records'
import { brandOf, categoryNamed, topOf } from './categories'

const goodsImage = (motif: string, number: number, colour?: string) => `/images/goods/${motif}-${number % 6 + 1}${colour ? `-${colour}` : ''}.png`

/** The mall's specs with the values used so far; the same word always has the same id. */
const specCatalogue: Spec[] = ['颜色', '尺码', '鞋码', '存储', '规格', '口味', '面值'].map((specName, index) => ({ specId: index + 1, specName, values: [] }))

function spec(text: string, imageOf: (colour: string) => string): Spec {
  const [specName, ...words] = text.split(' ')
  const { specId, values: known } = specCatalogue.find((row) => row.specName === specName)!
  const values = words.map((specValue) => {
    const value = known.find((row) => row.specValue === specValue) ?? { specValueId: specId * 100 + known.length + 1, specValue }
    if (!known.includes(value)) known.push(value)
    return specName === '颜色' ? { ...value, image: imageOf(specValue) } : value
  })
  return { specId, specName, values }
}

const combine = (specs: Spec[]): number[][] =>
  specs.reduce<number[][]>((rows, { values }) => rows.flatMap((row) => values.map((value) => [...row, value.specValueId])), [[]])

/** The colours from another one on, so that not every dress comes first in the same. */
const turned = (text: string, by: number) => {
  const [specName, ...words] = text.split(' ')
  const from = by % words.length
  return specName === '颜色' ? [specName, ...words.slice(from), ...words.slice(0, from)].join(' ') : text
}

/** What goods of a category are chosen by, and what a step in the last of it costs. */
const usualSpecs: Record<string, [specs: string[], step?: number]> = {
  智能手机: [['颜色 曜石黑 云母白 远山青', '存储 8+256GB 12+512GB'], 500],
  笔记本电脑: [['存储 16+512GB 32+1TB'], 900],
  耳机: [['颜色 黑色 白色 浅粉']],
  智能手表: [['颜色 黑色 银色']],
  连衣裙: [['颜色 米白 藏青 豆沙', '尺码 S M L XL']],
  女士衬衫: [['颜色 白色 浅蓝', '尺码 S M L']],
  针织衫: [['颜色 燕麦 黑色', '尺码 S M L']],
  T恤: [['颜色 白色 黑色 军绿', '尺码 M L XL XXL']],
  夹克: [['颜色 黑色 卡其', '尺码 M L XL']],
  牛仔裤: [['尺码 M L XL XXL']],
  运动鞋: [['颜色 黑色 白色', '鞋码 39 40 41 42 43']],
  口红: [['颜色 正红 豆沙 枫叶']],
  四件套: [['颜色 雾蓝 米白', '规格 1.5米床 1.8米床'], 40],
  坚果: [['规格 250克 500克'], 25],
  茶叶: [['规格 50克 100克 250克'], 60],
  奶茶: [['规格 中杯 大杯', '口味 全糖 半糖 无糖'], 0],
  花束: [['规格 11支 19支 33支'], 60],
}

/** A parameter and what it can be; a goods takes one by its number. The filter of the goods list offers them. */
const usualParameters: Record<string, Record<string, string[]>> = {
  手机数码: { 保修期: ['一年', '两年'], 产地: ['深圳', '东莞', '苏州'], 连接方式: ['无线', '有线'] },
  家用电器: { 能效等级: ['一级', '二级'], 保修期: ['一年', '三年'], 电压: ['220V'] },
  服饰鞋包: { 材质: ['棉', '羊毛', '聚酯纤维', '亚麻', '真丝', '牛皮', '帆布', '天丝'], 适用季节: ['春秋', '夏季', '冬季', '四季'], 风格: ['通勤', '简约', '运动'] },
  美妆个护: { 适用肤质: ['所有肤质', '干性', '油性', '敏感'], 保质期: ['三年'] },
  食品酒饮: { 保质期: ['六个月', '十二个月', '十八个月'], 储存方式: ['阴凉干燥处', '冷藏'] },
  家居家纺: { 材质: ['棉', '实木', '陶瓷', '不锈钢'], 风格: ['日式', '北欧', '新中式'] },
}
const plainParameters = { 产地: ['浙江', '江苏', '云南'], 保质期: ['见包装'] }

export type Extra = Partial<Omit<Goods, 'motif' | 'images' | 'specs' | 'products' | 'parameters'>> & {
  marketPrice?: number
  superPrice?: number
  stock?: number
  specs?: string[]
  /** What a value of the last spec costs more than the one before. */
  step?: number
  parameters?: Goods['parameters']
  /** The last word on each product; an empty answer leaves it out. */
  product?: (product: Product, index: number) => Product | undefined
}

const describe = (brief: string, images: string[]) =>
  `<p style="font-size:16px;color:#333333;text-align:center">${brief}</p>`
  + images.map((image) => `<p><img src="${image}" style="width:100%" /></p>`).join('\n')
  + '<p style="font-size:14px;color:#999999">商品图片仅供参考，请以收到的实物为准。</p>'

/** A goods with all that is usual for its category. */
export function goods(goodsId: number, storeId: number, categoryName: string, goodsName: string, goodsBrief: string, price: number, extra: Extra = {}): Goods {
  const category = categoryNamed(categoryName)
  const [usual, usualStep = 0] = usualSpecs[categoryName] ?? [[]]
  const { marketPrice, superPrice, stock = 20 + (goodsId * 17) % 300, specs: words = usual.map((text) => turned(text, goodsId)), step = usualStep, parameters, product = (row) => row, ...rest } = extra
  const motif = motifOf(goodsName) ?? category.motif
  const colour = words.find((text) => text.startsWith('颜色'))?.split(' ')[1]
  const images = [0, 1, 2].map((more) => goodsImage(motif, goodsId + more, colour))
  const specs = words.map((text) => spec(text, (dye) => goodsImage(motif, goodsId, dye)))
  const last = specs.at(-1)?.values ?? []
  const products = combine(specs).flatMap((specValueIds, index) => {
    const more = step * Math.max(0, last.findIndex((value) => value.specValueId === specValueIds.at(-1)))
    const plus = (sum?: number) => sum === undefined ? undefined : sum + more
    return product({ productId: goodsId * 100 + index + 1, specValueIds, price: price + more, marketPrice: plus(marketPrice), superPrice: plus(superPrice), stock }, index) ?? []
  })
  const choices = usualParameters[topOf(category).categoryName] ?? plainParameters
  return {
    goodsId,
    storeId,
    goodsName,
    goodsBrief,
    categoryId: category.categoryId,
    brandId: brandOf(goodsName),
    motif,
    images,
    details: describe(goodsBrief, images),
    parameters: parameters ?? Object.entries(choices).map(([name, values]) => [name, values[goodsId % values.length]]),
    specs,
    products,
    state: 3,
    sales: (goodsId * 7919) % 12000,
    isVirtual: false,
    freight: goodsId % 4 ? 0 : 8,
    innerLabelIds: [],
    onlineTime: 0,
    ...rest,
  }
}
