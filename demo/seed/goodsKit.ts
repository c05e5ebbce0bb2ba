/** Creates complete goods from a few texts. */
import { motifOf } from '../pictures/motifs'
import type { Goods, Product, Spec } from '../records'
import { brandOf, categoryNamed } from './categories'

const goodsImage = (motif: string, number: number, colour?: string) => `/images/goods/${motif}-${number % 6 + 1}${colour ? `-${colour}` : ''}.png`

/** Specs (properties such as colour) with the values used so far. The same word always has the same id. */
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

/** Rotates a list of colours, so that similar goods start with different colours. */
const turned = (text: string, by: number) => {
  const [specName, ...words] = text.split(' ')
  const from = by % words.length
  return specName === '颜色' ? [specName, ...words.slice(from), ...words.slice(0, from)].join(' ') : text
}

/** Specs by category. Each value of the last spec costs `step` yuan more than the value before. */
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

/** Parameters (such as the material) by category. A parameter without a default applies only if the goods' name or brief contains its value. */
const usualParameters = `
智能手机,老人手机,智能手表,相机 保修期:一年 产地:深圳
充电器 保修期:一年 产地:东莞
笔记本电脑,台式电脑 保修期:两年 产地:苏州
耳机 保修期:一年 产地:东莞 连接方式:无线
键盘,鼠标,音箱 保修期:一年 连接方式
电饭煲,风扇 能效等级:一级 保修期:三年 电压:220V
电水壶,电烤箱,吹风机,台灯 保修期:一年 电压:220V
榨汁机,扫地机 保修期:一年
连衣裙 材质 适用季节:夏季 风格
女士衬衫,针织衫 材质 适用季节:春秋 风格:通勤
T恤 材质 适用季节:夏季 风格:简约
牛仔裤 材质:牛仔布 适用季节:四季 风格:简约
夹克 适用季节:春秋 风格:工装
运动鞋 适用季节:四季 风格:运动
女包 风格:通勤
面霜,面膜,防晒 适用肤质:所有肤质 保质期:三年
口红,香水,洗发水 保质期:三年
坚果,饼干,糖果,大米 产地 保质期:十个月 储存方式:阴凉干燥处
巧克力,茶叶,咖啡豆,蜂蜜,婴儿辅食 产地 保质期:十八个月 储存方式:阴凉干燥处
时令水果,进口水果,瓜果切盒,叶菜,根茎,禽蛋,海鲜 产地 储存方式:冷藏
保护壳,羽毛球,四件套,枕头,毛毯,沙发,收纳,摆件,锅具,餐具,茶具,奶瓶 材质`.trim().split('\n').map((line) => line.split(' '))

/** Words in the goods' name or brief that set a parameter. They override the default. */
const telling: Record<string, RegExp> = {
  材质: /长绒棉|水洗棉|纯棉|亚麻|天丝|真丝|丝绒|羊毛|羊羔绒|羽绒|乳胶|布艺|硅胶|凯夫拉|碳素|玻璃|白瓷|粗陶|紫砂|珐琅|铸铁|榉木|黑胡桃/,
  产地: /杭州西湖|临安|保山|五常|东北|塘栖|建德|临海|仙居|奉化|智利|新西兰|舟山/,
  连接方式: /无线|蓝牙|有线/,
  适用季节: /冬季/,
  风格: /通勤/,
}

const parametersOf = (categoryName: string, words: string): Goods['parameters'] => {
  const [, ...usual] = usualParameters.find(([names]) => names.split(',').includes(categoryName)) ?? []
  return usual.flatMap((text) => {
    const [name, value] = text.split(':')
    const told = telling[name]?.exec(words)?.[0] ?? value
    return told ? [[name, told]] : []
  })
}

export type Extra = Partial<Omit<Goods, 'motif' | 'images' | 'specs' | 'products'>> & {
  marketPrice?: number
  superPrice?: number
  stock?: number
  specs?: string[]
  /** Each value of the last spec costs this much more than the value before. */
  step?: number
  /** Adjusts each product; undefined leaves the product out. */
  product?: (product: Product, index: number) => Product | undefined
}

/** HTML of the goods' description. Contains no sizes in px, because pages scale them differently. */
const describe = (brief: string, images: string[]) =>
  `<p style="color:#333333;text-align:center">${brief}</p>`
  + images.map((image) => `<p><img src="${image}" style="width:100%" /></p>`).join('\n')
  + '<p style="font-size:0.85em;color:#999999">商品图片仅供参考，请以收到的实物为准。</p>'

/** A goods with the usual values of its category. */
export function goods(goodsId: number, storeId: number, categoryName: string, goodsName: string, goodsBrief: string, price: number, extra: Extra = {}): Goods {
  const category = categoryNamed(categoryName)
  const [usual, usualStep = 0] = usualSpecs[categoryName] ?? [[]]
  const { marketPrice, superPrice, stock = 20 + (goodsId * 17) % 300, specs: words = usual.map((text) => turned(text, goodsId)), step = usualStep, product = (row) => row, ...rest } = extra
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
    parameters: parametersOf(categoryName, goodsName + goodsBrief),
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
