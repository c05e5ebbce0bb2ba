/** Goods for one situation each. `known.goods` has their ids under the same names. */
import type { Goods, VerifyInfo } from '../records'
import { goods } from './goodsKit'

const verify = (rules: Partial<VerifyInfo>): VerifyInfo =>
  ({ isNeedVerify: 1, effectiveType: 1, effectivePeriod: 1, afterSaleService: 1, isAutoRefund: 1, ...rules })

const virtual = (rules?: Partial<VerifyInfo>) => ({ isVirtual: true, freight: 0, parameters: [], verify: verify(rules ?? {}) })

const own = 1001
const nearby = 790002

const ordinary = {
  /** No specs, no market price, no member price. */
  plain: goods(2001, own, '茶具', '青屿 白瓷盖碗', '一手可握', 68, { specs: [] }),
  /** The size L is missing in 白色. */
  withTwoSpecs: goods(2002, 1013, 'T恤', '若川 新疆长绒棉T恤', '越洗越软', 119, {
    marketPrice: 159, specs: ['颜色 白色 黑色 军绿', '尺码 M L XL'], product: (row, index) => index === 1 ? undefined : row,
  }),
  /** The product that is selected first is sold out, the others aren't. */
  chosenSoldOut: goods(2003, 1005, '运动鞋', '拓野 竞速碳板跑鞋', '破风而行', 899, { marketPrice: 1099, product: (row, index) => ({ ...row, stock: index ? 12 : 0 }) }),
  soldOut: goods(2004, 1002, '智能手机', '星曜 纪念版手机', '限量一千台', 6999, { specs: [], stock: 0, sales: 1000 }),
  /** Taken off sale by the store. */
  offShelf: goods(2005, 1003, '连衣裙', '朵栖 冬季羊毛裙', '已下架', 399, { state: 4 }),
  inAudit: goods(2006, 1003, '女包', '朵栖 新款链条包', '审核中', 459, { state: 2 }),
  withVideo: goods(2007, own, '相机', '星曜 口袋云台相机', '拍下正在发生', 2499, { marketPrice: 2799, video: '/video/camera.mp4' }),
  /** Eight parameters, so that the list is folded. */
  withManyParameters: goods(2008, 1011, '笔记本电脑', '云梧 Air 13 学生版', '开学季', 4299, {
    marketPrice: 4799,
    parameters: [['屏幕', '13.3 英寸'], ['分辨率', '2880×1800'], ['处理器', '八核'], ['重量', '1.1 kg'], ['电池', '65 Wh'], ['接口', 'USB-C ×2'], ['保修期', '两年'], ['产地', '苏州']],
  }),
  withoutBrand: goods(2009, own, '收纳', '棉麻收纳筐 三只装', '自然色', 45, { specs: [], parameters: [] }),
  withSuperPrice: goods(2010, 1006, '面霜', '可岚 夜间精华霜 50g', '会员专享价', 259, { marketPrice: 329, superPrice: 219 }),
  /** In lists, these goods have no `goodsPrice`, only a `productPrice`. */
  withoutGoodsPrice: goods(2011, own, '糖果', '海盐社 试吃装', '尝一颗再说', 9.9, { specs: [], hidesPrice: true }),
  /** Buyers see 680 sales, because `virtualSales` are added to the real number, which is 0. */
  withShownSales: goods(2012, 1018, '口红', '知夏 胭脂膏', '今日上新', 99, { sales: 0, virtualSales: 680 }),
  /** Can't be sent to the district 临安区. */
  undeliverable: goods(2013, own, '沙发', '木野 三人位皮沙发', '大件送装一体', 4599, { freight: 99, undeliverable: ['330112000000'] }),
  orderLimited: goods(2014, own, '大米', '禾山 新米尝鲜装 1kg', '煮一碗尝尝', 9.9, { marketPrice: 19.9, singleOrderLimit: 2 }),
  /** Member 1 has already bought three of the five allowed. */
  memberLimited: goods(2015, own, '牙刷', '安沐 旅行牙刷', '折起来只有手掌长', 12.9, { memberLimit: 5 }),
  /** Member 1 has already bought as many as allowed. */
  memberLimitReached: goods(2016, own, '坚果', '谷雨里 新人坚果包', '新客一元尝鲜', 1, { memberLimit: 1, specs: [] }),
  /** 45 reviews of every kind. */
  withReviews: goods(2017, own, '耳机', '鲸语 Pro 主动降噪耳机', '戴上就安静了', 799, { marketPrice: 999, sales: 24600 }),
  withoutReviews: goods(2018, 1016, '摆件', '青屿 玻璃风铃', '听见夏天', 59, { specs: [] }),
  sixDigitPrice: goods(2019, own, '摆件', '青屿 大师手作紫砂摆件', '孤品', 128000, { specs: [], stock: 1, sales: 0 }),

  /** The buyer has to fill in fields of every type. */
  virtualWithFields: goods(2020, 1024, '在线课程', '手机摄影入门课', '二十讲，随时回看', 99, {
    ...virtual({ isNeedVerify: 0 }),
    reserve: ['手机号', '身份证号', '数字', '微信昵称', '邮箱'].map((reserveName, index) =>
      ({ reserveInfoId: index + 1, reserveName, reserveType: (index + 1) as 1 | 2 | 3 | 4 | 5, isRequired: index % 2 ? 0 : 1 })),
  }),
  /** Valid only on the day after the purchase; no refund. */
  virtualNextDay: goods(2021, 1024, '礼品卡', '西湖游船日票', '次日可用', 55, virtual({ effectiveType: 2, effectivePeriod: 2, afterSaleService: 0, isAutoRefund: 0 })),
  /** Valid two hours after payment, for thirty days. */
  virtualLater: goods(2022, 1024, '礼品卡', '城市咖啡通兑券', '付款两小时后可用', 39, virtual({ effectiveType: 3, effectiveHour: 2, effectivePeriod: 3, effectiveDay: 30, isAutoRefund: 0 })),
  /** Valid between two fixed dates. */
  virtualSpan: goods(2023, 1024, '礼品卡', '博物馆年票', '全年不限次', 120, virtual({ effectivePeriod: 4, effectiveStartTime: '2024-01-01 00:00:00', effectiveEndTime: '2035-12-31 23:59:59' })),

  seckillRunning: goods(2030, 1002, '充电器', '星曜 100W 充电器', '限时秒杀', 199, { marketPrice: 259, specs: [] }),
  seckillUpcoming: goods(2031, 1004, '风扇', '岚电 落地扇', '秒杀预告', 329, { marketPrice: 399 }),
  seckillSoldOut: goods(2032, 1012, '音箱', '鲸语 迷你音箱', '已抢完', 159, { marketPrice: 199, stock: 0 }),
  /** Presale with a deposit; the rest is paid later. */
  presaleDeposit: goods(2033, 1002, '智能手机', '星曜 X6 Pro 5G 手机', '新品预售', 4999, { sales: 386 }),
  presaleDepositUpcoming: goods(2034, 1019, '智能手表', '微澜 W4 智能手表', '预售即将开始', 1299, { sales: 0 }),
  /** Presale whose whole price is paid at once. */
  presaleFull: goods(2035, 1007, '茶叶', '谷雨里 头采龙井 预订', '清明后七日发货', 398, { specs: [], sales: 95 }),
  presaleFullUpcoming: goods(2036, 1020, '大米', '禾山 秋收新米 预订', '九月开镰', 79, { sales: 0 }),
  /** Group buying with three open teams. A buyer who opens a new team pays less. */
  groupRunning: goods(2037, 1008, '四件套', '木野 纯棉四件套', '八人成团', 299, { marketPrice: 399 }),
  /** Has a price for buyers who open a team, but it is switched off. */
  groupWithoutLeaderPrice: goods(2038, 1014, '咖啡豆', '南麓 冷萃咖啡液 10 颗', '两人成团', 69, { specs: [] }),
  groupUpcoming: goods(2039, 1009, '积木', '小满 轨道积木', '拼团即将开始', 239),
  /** Ladder group that has reached its second price level. */
  ladderRunning: goods(2040, 1017, '锅具', '澄氏 珐琅锅 22cm', '人越多越便宜', 459),
  /** Ladder group that hasn't reached a price level yet. */
  ladderWithoutLevel: goods(2041, 1021, '枕头', '白屿 羽绒枕', '阶梯团刚开始', 199, { marketPrice: 259 }),
  ladderUpcoming: goods(2042, 1005, '帐篷', '山止 六角大帐篷', '阶梯团预告', 899, { marketPrice: 1099 }),
}

const sameCity = {
  sameCityPlain: goods(2101, nearby, '时令水果', '塘栖枇杷 500g', '白沙品种', 25.9, { marketPrice: 32, specs: [] }),
  sameCityWithSpecs: goods(2102, nearby, '进口水果', '智利车厘子', '双J大果', 59.9, { marketPrice: 79.9, specs: ['规格 500克 1千克 2.5千克'], step: 50 }),
  sameCitySoldOut: goods(2103, nearby, '海鲜', '现捞梭子蟹 一只', '今日售罄', 45, { stock: 0 }),
  sameCityWithSuperPrice: goods(2104, nearby, '猪牛羊', '谷饲牛腱子 500g', '会员价更低', 49.9, { superPrice: 42.9 }),
  /** At most three pieces per order. */
  sameCityOrderLimited: goods(2105, nearby, '禽蛋', '福利鸡蛋 10 枚', '当天捡的', 6.9, { marketPrice: 15.9, singleOrderLimit: 3 }),
  /** Member 1 has already bought three of the five allowed. */
  sameCityMemberLimited: goods(2106, nearby, '叶菜', '一元小葱', '一把提香', 1, { memberLimit: 5 }),
  /** Member 1 has already bought as many as allowed. */
  sameCityMemberLimitReached: goods(2107, nearby, '瓜果切盒', '新人水果切盒', '切好即食', 0.1, { memberLimit: 1 }),
  /** Services that the buyer uses in the store by showing a code. */
  sameCityVirtual: goods(2108, nearby, '美容美发', '采摘园门票 一大一小', '到店核销', 88, virtual({ effectivePeriod: 3, effectiveDay: 90 })),
  sameCityHaircut: goods(2109, 790011, '美容美发', '总监剪发一次', '预约到店', 68, { marketPrice: 128, ...virtual({ effectivePeriod: 3, effectiveDay: 30 }) }),
  /** Valid from two days after the payment. */
  sameCityLater: goods(2114, nearby, '美容美发', '果园采摘两人行', '付款 48 小时后可用', 128, virtual({ effectiveType: 3, effectiveHour: 48, effectivePeriod: 3, effectiveDay: 60 })),
  /** A service without a code: the buyer gives a phone number in the store. */
  sameCityWithoutCode: goods(2113, nearby, '美容美发', '亲子烘焙体验课', '到店报手机号即可', 38, virtual({ isNeedVerify: 0 })),
  /** Goods that same-city stores add to an order for free. */
  freeDrink: goods(2111, 790012, '饮料', '白桃气泡水', '冰镇解腻', 6, { specs: [] }),
  freeSideDish: goods(2112, 790014, '面食', '凉拌黄瓜', '一小碟', 5, { specs: [] }),
  sameCityGroup: goods(2110, nearby, '时令水果', '建德草莓 2 斤', '两人成团', 69.9, { specs: [] }),
}

export const specialGoods: Record<keyof typeof ordinary | keyof typeof sameCity, Goods> = { ...ordinary, ...sameCity }
