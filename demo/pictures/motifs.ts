/** Subject of a picture, such as "phone" or "dress". */

export interface Motif {
  /** Name of the drawing, for the function `thing`. */
  thing: string
  /** Main colour of the background. */
  tint: string
  /** Chinese names of the motif, the simplest first. */
  words: string[]
  /** Whether the drawing can be recoloured. */
  isDyed: boolean
}

/** One motif per line: name, drawing, tint, Chinese names, and a star if it comes in several colours. */
const table = `
phone smartphone #8fa4f5 手机 *
charger charger #8fb3e8 充电器,充电头
powerbank power-bank #8fa5d8 充电宝
phonecase phone-case #7fd6c7 手机壳,保护壳 *
laptop laptop #8fa9e0 笔记本电脑,轻薄本,创作本,学生版,笔记本
computer desktop-computer #86b6e8 台式电脑,主机,显示器
keyboard keyboard #b6a9e6 键盘
mouse computer-mouse #b9b3e0 鼠标
headphone headphone #a79be6 耳机,降噪耳机 *
earbuds earbuds #9db8e8 无线耳机,真无线蓝牙耳机,蓝牙耳机
speaker speaker #93a4c8 音箱,音响
camera camera #a9a3c4 相机,摄像机,云台
watch watch #8f9ff0 智能手表,手表,手环 *
television television #9aa8bd 电视
gamepad video-game #9a8fe0 游戏机,手柄

lamp desk-lamp #f3c969 台灯,灯
cooker rice-cooker #a5cfc6 电饭煲
kettle kettle #a9c3dc 电水壶,水壶
juicer juicer #f8b978 榨汁机,榨汁杯
oven oven #f0b27a 电烤箱,烤箱
robot robot-vacuum #a9c9b8 扫地机,扫拖一体机
dryer hair-dryer #f0a3bf 吹风机
fan fan #92c6ee 风扇,循环扇,落地扇

dress dress #8fb8ee 连衣裙,裙 *
shirt womans-clothes #f2a3cb 女士衬衫,衬衫,衬衣 *
tshirt t-shirt #a8d88b T恤,短袖 *
sweater sweater #ecc08f 针织衫,毛衣 *
jeans jeans #8ebde6 牛仔裤,裤
coat coat #e3c9a0 夹克,外套,大衣 *
shoe running-shoe #a8b4cc 运动鞋,跑鞋,鞋 *
heels high-heeled-shoe #ec9bb0 高跟鞋 *
backpack backpack #f09a94 双肩包,登山包,书包 *
handbag handbag #e8b98a 女包,手提包,托特包,链条包
hat womans-hat #e8c79a 帽子,草帽
cap billed-cap #98b4ee 棒球帽 *
scarf scarf #f0a29a 围巾 *
socks socks #93b2f0 袜子
sunglasses sunglasses #b3aac9 太阳镜,墨镜
ring ring #a9cfe8 戒指,首饰
umbrella umbrella #b3a3dc 雨伞 *
luggage luggage #86c8ee 行李箱,旅行箱 *

lipstick lipstick #f29ac4 口红,唇釉,胭脂膏
cream cream #f2bcc2 面霜,精华霜,霜
lotion lotion-bottle #f5bba8 乳液,身体乳
mask face-mask #9fd4dc 面膜
sunscreen sunscreen #f8cf72 防晒霜,防晒喷雾,防晒
perfume perfume #f2aac2 香水,淡香水
nailpolish nail-polish #d9a8d4 指甲油
toothbrush toothbrush #f0a0a0 牙刷
shampoo shampoo #a6d4b8 洗发水,沐浴露
razor razor #93b4f0 剃须刀

cookie cookie #ecc48e 饼干,曲奇
nuts peanuts #e8c08a 坚果,花生,山核桃仁
chestnut chestnut #d8ab84 板栗,栗子
chocolate chocolate-bar #d3a48c 巧克力
candy candy #f8b07a 糖果,牛轧糖,糖
chips chips #a8d48a 薯片
tea tea-tin #9cc6a4 茶叶,龙井,红梅,乌龙,茶
coffee hot-beverage #d2b096 现磨咖啡,咖啡,拿铁,美式
beans coffee-beans #cfa98a 咖啡豆,挂耳咖啡
wine wine #d099a6 葡萄酒,红酒,酒
ricebag rice-bag #ecd3a4 大米,香米,胚芽米,新米,米粉
honey honey-pot #f3c464 蜂蜜,土蜂蜜,椴树蜜
can canned-food #f0a39a 罐头,午餐肉

bed bed #a3aed8 四件套,床,床品
pillow pillow #b9cdee 枕头,枕
blanket blanket #e5bfa6 毛毯,盖毯,夏被,被
sofa couch-and-lamp #93acea 沙发
chair chair #d3ad98 椅子,椅
box storage #e0c8a4 收纳,收纳箱,收纳筐
vase vase #a3c8c2 摆件,花瓶
candle candle #f0d29a 香薰,蜡烛
frame framed-picture #d8bd94 相框,画框
chime wind-chime #a6cfe0 风铃
pan cooking #a8aec6 炒锅,平底锅,煎锅
pot casserole #f09c86 锅具,炖锅,珐琅锅,锅
bowl bowl-with-spoon #8fcfe4 餐具,饭碗,餐盘,碗
teapot teaset #a8ccc4 茶具,盖碗,茶壶

bottle baby-bottle #f4c0b6 奶瓶
bear teddy-bear #e8c096 毛绒玩具,抱抱熊,玩偶
blocks blocks #f3cd74 积木,轨道积木
toycar toy-car #f6c684 遥控车,遥控越野车,玩具车
puzzle puzzle-piece #a3d68e 拼图
kite kite #93c4f0 风筝

ball basketball #f6b07c 篮球
soccer soccer-ball #9db8ee 足球
racket badminton #8fd0ee 羽毛球,羽毛球拍,球拍
tennis tennis #b8d87a 网球
dumbbell dumbbell #a3b0cc 健身课程,哑铃,健身
tent tent #a8d48c 帐篷,大帐篷,天幕
bike bicycle #f2a9ba 自行车
skateboard skateboard #a9a3d6 滑板

book closed-book #ee9cb2 小说,图书,书 *
books books #a3cf94 童书,绘本
notebook notebook-with-decorative-cover #a99fd2 手账本,笔记本子
pen fountain-pen #86b8e0 钢笔,笔
paint artist-palette #f2c0b0 画材,水彩
course open-book #93c8ea 在线课程,入门课,课程,指导
guitar guitar #ee9ca8 吉他,乐器

gift wrapped-gift #f6c06c 礼物,礼包
card gift-card #a3dc94 礼品卡,购物卡
ticket admission-tickets #f2a09a 门票,通票,通兑票,日票,年票,通兑券,券,票
plane airplane #93c4ee 机票,旅行

cat cat-face #f8c47a 猫粮,猫
dog dog-face #dcbf9e 狗粮,狗
goldfish tropical-fish #f5c878 观赏鱼

apple red-apple #f5a097 时令水果,苹果,水果
tangerine tangerine #fbbd7c 蜜橘,橘子,橙子,采摘
peach peach #fcb693 水蜜桃,桃子
loquat loquat #fbca7c 枇杷
bayberry bayberry #e89ab0 杨梅
cherries cherries #f2a0a4 车厘子,樱桃
strawberry strawberry #f69ba4 草莓
grapes grapes #b8a3d8 葡萄,提子
kiwi kiwi-fruit #aede8c 奇异果,猕猴桃
watermelon watermelon #f2a29c 西瓜,瓜切盒,麒麟瓜切盒,水果切盒
banana banana #f8dc7a 香蕉
mango mango #fbc774 芒果
lemon lemon #f6e07c 柠檬
pineapple pineapple #f3cc78 菠萝
blueberry blueberries #b0a6e0 蓝莓

vegetable leafy-green #a0d49c 叶菜,小青菜,杭白菜,小葱,时蔬,时蔬盲盒,蔬菜
carrot carrot #fbb682 胡萝卜,根茎
cucumber cucumber #a8d48c 黄瓜
tomato tomato #f5a096 番茄,西红柿
corn ear-of-corn #f3d878 玉米
potato potato #e3c59a 土豆
eggplant eggplant #bfa0da 茄子
mushroom mushroom #eeb3a6 蘑菇
pepper bell-pepper #a3d08e 青椒
meat cut-of-meat #f0a3a0 猪牛羊,牛腱子,牛肉,羊肉
bacon bacon #ec9fb0 五花肉,猪肉,培根
skewers skewers #e8b090 羊肉串,烧烤,串
chicken poultry-leg #e6b88a 鸡腿,鸡肉
egg egg #eecfa6 禽蛋,土鸡蛋,鸡蛋
fish fish #8fcdf0 海鲜,带鱼段,带鱼,鱼
shrimp shrimp #f8a890 围虾,基围虾,虾
crab crab #f5a096 梭子蟹,大闸蟹,蟹

rice curry-rice #f2bf86 盖饭,卤肉饭,牛腩饭,鸡腿饭,饭
bento bento-box #b6a9c9 便当,套餐
noodles steaming-bowl #f5a49a 面食,拉面,牛肉面,面
buns steamed-buns #e6c79a 小笼包,包子,馒头
dumpling dumpling #eccf9e 饺子,馄饨
burger hamburger #f0be82 汉堡,肉堡,牛肉堡
pizza pizza #f5bf74 披萨
fries french-fries #f6ae8c 薯条
sushi sushi #f8b09a 寿司
bread bread #eccb9c 面包,吐司
croissant croissant #f0ca90 可颂,牛角包
cake shortcake #eebf9c 蛋糕,芝士,烘焙体验课
birthday birthday-cake #f3c094 奶油蛋糕,生日蛋糕
icecream soft-ice-cream #f3d8ac 冰淇淋
bubbletea bubble-tea #dfbd98 奶茶,鲜奶茶,杨枝甘露
drink soda #f2a09a 饮料,汽水,可乐
sparkling cup-with-straw #f2a6c0 气泡水
juice beverage-box #b4da84 橙汁,果汁
water water-barrel #93cbf2 桶装水,矿泉水
milk glass-of-milk #b4d4f0 鲜牛奶,牛奶,酸奶

paper tissues #9ad2c4 抽纸,纸品,纸巾,日用百货
soap soap #f0abd4 清洁用品,香皂
detergent detergent #90bcf0 洗衣液,洗洁精

flower bouquet #f5a9c6 花束,鲜花,洋桔梗,尤加利,花
rose rose #f39aa4 永生花,玫瑰,永生玫瑰,永生玫瑰音乐盒
tulip tulip #f2a3d0 郁金香
sunflower sunflower #f6d070 向日葵
plant potted-plant #a8d694 盆栽,龟背竹,绿植
cactus cactus #98cf98 仙人掌,多肉

medicine tablet-drugs #98d4b4 感冒用药,感冒灵颗粒,颗粒,药
pill pill #f6b48c 胶囊,维生素
thermometer thermometer #f2a098 体温计,电子体温计
bandage adhesive-bandage #8fd0f2 创可贴

scissors scissors #f0a8a0 美容美发,剪发
car automobile #f0a39c 洗车养护,洗车,轿车
shop convenience-store #a3cdec 便利店,超市
`

export const motifs: Record<string, Motif> = Object.fromEntries(table.trim().split(/\n+/).map((row) => {
  const [name, thing, tint, words, star] = row.split(' ')
  return [name, { thing, tint, words: words.split(','), isDyed: star === '*' }]
}))

const names = Object.keys(motifs)
const byWord = names.flatMap((name) => motifs[name].words.map((word) => ({ name, word })))

/** The motif for a goods' name. Chinese names end with the product itself, so the word nearest to the end decides. If several words end there, the longest decides. */
export const motifOf = (goodsName: string): string | undefined => {
  const found = byWord.flatMap(({ name, word }) => {
    const at = goodsName.lastIndexOf(word)
    return at < 0 ? [] : { name, end: at + word.length, length: word.length }
  })
  return found.sort((a, b) => b.end - a.end || b.length - a.length)[0]?.name
}

export const someMotif = (number: number) => motifs[names[number % names.length]]

/** Drawings that fit beside a motif: the neighbours in the table. */
export const companions = (name: string) => {
  const all = Object.keys(motifs)
  const at = Math.max(0, all.indexOf(name))
  return [1, 2].map((step) => motifs[all[at + step] ?? all[at - step]].thing)
}
