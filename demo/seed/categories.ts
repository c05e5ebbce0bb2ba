import type { Banner, Brand, Category, Store } from '../records'

/**
 * Each paragraph is a top category. Its other lines are the second-level categories, each followed by its third-level categories.
 * The word after "/" is the motif of the pictures. Second-level categories have the motif of their first child.
 */
const mall = `
手机数码/phone
手机通讯 智能手机/phone 老人手机/phone 充电器/charger 保护壳/phonecase
电脑办公 笔记本电脑/laptop 台式电脑/computer 键盘/keyboard 鼠标/mouse
影音穿戴 耳机/headphone 音箱/speaker 相机/camera 智能手表/watch

家用电器/lamp
厨房电器 电饭煲/cooker 电水壶/kettle 榨汁机/juicer 电烤箱/oven
生活电器 扫地机/robot 吹风机/dryer 台灯/lamp 风扇/fan

服饰鞋包/dress
女装 连衣裙/dress 女士衬衫/shirt 针织衫/sweater
男装 T恤/tshirt 牛仔裤/jeans 夹克/coat
鞋包 运动鞋/shoe 女包/handbag

美妆个护/lipstick
护肤 面霜/cream 面膜/mask 防晒/sunscreen
彩妆 口红/lipstick 香水/perfume
个护 牙刷/toothbrush 洗发水/shampoo

食品酒饮/cookie
休闲零食 坚果/nuts 饼干/cookie 巧克力/chocolate 糖果/candy
茶酒冲饮 茶叶/tea 咖啡豆/beans
粮油调味 大米/ricebag 蜂蜜/honey

家居家纺/bed
床上用品 四件套/bed 枕头/pillow 毛毯/blanket
居家日用 沙发/sofa 收纳/box 摆件/vase
餐厨 锅具/pan 餐具/bowl 茶具/teapot

母婴玩具/bear
喂养 奶瓶/bottle 婴儿辅食/bowl
玩具 积木/blocks 毛绒玩具/bear 遥控车/toycar

运动户外/ball
球类 羽毛球/racket
户外 帐篷/tent 登山包/backpack
骑行 自行车/bike 滑板/skateboard

图书文具/book
图书 小说/book 童书/books
文具 手账本/notebook 画材/paint

礼品卡券/gift
卡券 礼品卡/card 在线课程/course

海外直购/plane
`

const sameCity = `
生鲜果蔬/apple
水果 时令水果/apple 进口水果/grapes 瓜果切盒/watermelon
蔬菜 叶菜/vegetable 根茎/carrot
肉禽蛋鱼 猪牛羊/meat 禽蛋/egg 海鲜/fish

美食外卖/noodles
正餐 盖饭/rice 面食/noodles 汉堡/burger
饮品甜点 奶茶/bubbletea 现磨咖啡/coffee 蛋糕/cake

超市便利/drink
零食饮料 饮料/drink 膨化零食/chips
日用百货 纸品/paper 清洁用品/detergent

鲜花绿植/flower
鲜花 花束/flower 永生花/rose
绿植 盆栽/plant

医药健康/medicine
常备药械 感冒用药/medicine 体温计/thermometer

到店服务/scissors
生活服务 美容美发/scissors 洗车养护/car 健身课程/dumbbell 电影演出/ticket
`

const banner = (motif: string, text: string): Banner =>
  ({ imgUrl: `/images/banner/${motif}-1.png?t=${encodeURIComponent(text)}`, link_type: 'keyword', link_value: text })

/** Banners of top categories, in the three formats that the server may send: a list as JSON text, a single URL, or a list. */
const banners: Record<string, string | Banner[]> = {
  手机数码: JSON.stringify([banner('phone', '手机'), { ...banner('phone', '空'), imgUrl: '' }, banner('laptop', '笔记本')]),
  家用电器: banner('lamp', '点亮生活').imgUrl,
  服饰鞋包: [banner('dress', '连衣裙'), banner('shoe', '运动鞋')],
  生鲜果蔬: [banner('apple', '水果')],
}

/** Reads categories from a text. Their ids contain the position: 10203 is the third category in the second line of the first paragraph. */
const build = (text: string, shopType: 1 | 2, from: number): Category[] =>
  text.trim().split('\n\n').flatMap((paragraph, top) => {
    const [head, ...lines] = paragraph.split('\n')
    const topId = (from + top) * 10000
    const row = (categoryId: number, pid: number, grade: 1 | 2 | 3, word: string): Category => {
      const [categoryName, motif = head.split('/')[1]] = word.split('/')
      return { categoryId, pid, grade, categoryName, shopType, motif, mobileImage: banners[categoryName] }
    }
    return [
      row(topId, 0, 1, head),
      ...lines.flatMap((line, second) => {
        const [name, ...thirds] = line.split(' ')
        const secondId = topId + (second + 1) * 100
        return [row(secondId, topId, 2, `${name}/${thirds[0].split('/')[1]}`), ...thirds.map((word, third) => row(secondId + third + 1, secondId, 3, word))]
      }),
    ]
  })

export const categories: Category[] = [...build(mall, 1, 1), ...build(sameCity, 2, 20)]

export const categoryNamed = (name: string): Category => {
  const found = categories.find((row) => row.categoryName === name)
  if (!found) throw new Error(`No category ${name}`)
  return found
}

/** A category and its parents. */
export const pathOf = ({ categoryId }: { categoryId: number }) =>
  categories.filter((row) => [categoryId, Math.floor(categoryId / 100) * 100, Math.floor(categoryId / 10000) * 10000].includes(row.categoryId))

/** Ids of the store's shelves that contain the goods. A shelf contains all goods that have the shelf's name in the name of a category. */
export const shelvesOf = (goods: { categoryId: number }, { labels }: Store) => labels
  .flatMap((label) => [label, ...label.children ?? []])
  .filter((label) => pathOf(goods).some((row) => row.categoryName.includes(label.innerLabelName)))
  .map((label) => label.innerLabelId)

export const topOf = ({ categoryId }: { categoryId: number }) => categories.find((row) => row.categoryId === Math.floor(categoryId / 10000) * 10000)!

const brandLines = `
A 安沐 soap 温和洗护
B 白屿 bed 好睡的织物
C 澄氏 pan 一口好锅
D 朵栖 dress 都市女装
F 枫语 book 慢慢读
G 谷雨里 tea 春茶与山货
H 禾山 rice 一粒好米
H 海盐社 candy 手作糖果
J 鲸语 headphone 听见细节
K 可岚 cream 敏感肌护理
L 岚电 lamp 省电的家电
M 木野 sofa 原木家具
N 南麓 coffee 云南庄园咖啡
Q 青屿 vase 东方器物
R 若川 shirt 天然面料
S 山止 tent 轻量露营
T 拓野 shoe 越野与慢跑
W 微澜 watch 腕上健康
X 星曜 phone 影像手机
X 小满 bear 安心玩具
Y 云梧 laptop 轻薄本
Z 知夏 lipstick 国风彩妆`

export const brands: Brand[] = brandLines.trim().split('\n').map((line, index) => {
  const [brandInitial, brandName, motif, brandDesc] = line.split(' ')
  return { brandId: index + 1, brandName, brandInitial, brandDesc, motif }
})

/** Id of the brand with which the goods' name begins. */
export const brandOf = (goodsName: string) => brands.find((row) => goodsName.startsWith(row.brandName))?.brandId
