import type { Store } from '../records'
import { demoCity } from './regions'

/** Coordinates of a place, given in metres east and north of the city's centre. */
export const placeAt = (east: number, north: number) => ({
  longitude: +(demoCity.longitude + east / 96_000).toFixed(6),
  latitude: +(demoCity.latitude + north / 111_000).toFixed(6),
})

/**
 * Reads a store's shelves (its own categories) from a text: each word is a shelf, with its subcategories in brackets.
 * A shelf contains the goods whose category name contains the shelf's name.
 */
const shelves = (storeId: number, text: string): Store['labels'] =>
  text.split(' ').filter(Boolean).map((word, index) => {
    const [innerLabelName, parts = ''] = word.split(/[()]/)
    const innerLabelId = storeId * 100 + (index + 1) * 10
    const children = parts.split(',').filter(Boolean).map((name, part) => ({ innerLabelId: innerLabelId + part + 1, innerLabelName: name }))
    return { innerLabelId, innerLabelName, children }
  })

type Extra = Partial<Omit<Store, 'labels'>> & { shelves?: string }

const fill = (storeId: number, storeName: string, motif: string, { shelves: text = '', ...extra }: Extra): Store => {
  const tenth = storeId % 10
  return {
    storeId,
    storeName,
    motif,
    shopType: 1,
    isOwnStore: false,
    followNumber: 120 + (storeId * 37) % 4000,
    scores: { description: 4 + tenth / 10, service: +(4.9 - tenth / 20).toFixed(2), deliver: 4.7 },
    phone: `0571-8${String(1000000 + (storeId * 7919) % 8999999)}`,
    ...placeAt(900, 1200),
    adcode: '330106',
    address: '文三路 398 号',
    deliveryMethods: [1],
    deliveryRange: 0,
    minDeliveryPrice: 0,
    deliveryFee: 0,
    selfAmountLimit: 0,
    sales: 300 + (storeId * 53) % 9000,
    notice: '',
    labels: shelves(storeId, text),
    ...extra,
  }
}

const shop = (storeId: number, name: string, motif: string, extra: Extra = {}) => fill(storeId, name, motif, extra)

/** A same-city store, placed in metres east and north of the city's centre. */
const near = (storeId: number, name: string, motif: string, [east, north]: [number, number], extra: Extra = {}) => {
  // Uses one score for everything, because some pages show the service score and others the average.
  const score = +(4.9 - storeId % 5 / 10).toFixed(1)
  return fill(storeId, name, motif, {
    shopType: 2,
    scores: { description: score, service: score, deliver: score },
    ...placeAt(east, north),
    adcode: '330102',
    address: `延安路 ${100 + (storeId % 100) * 8} 号`,
    deliveryMethods: [2, 3],
    deliveryRange: 6000,
    minDeliveryPrice: 20,
    deliveryFee: 5,
    deliverySlots: 3,
    pickupSlots: 3,
    ...extra,
  })
}

const everyDay = [1, 2, 3, 4, 5, 6, 7]

export const stores: Store[] = [
  shop(1001, 'Lumenda 自营旗舰店', 'gift', {
    isOwnStore: true, followNumber: 128600, sales: 96000, deliveryMethods: [1, 2], notice: '多数商品包邮，七天无理由退换。',
    shelves: '新品 手机数码(手机,电脑,影音) 家用电器(厨房,生活) 食品 家居',
  }),
  // Has a running live stream.
  shop(1002, '星曜手机官方店', 'phone', { live: { liveId: 1, liveState: 2 }, shelves: '智能手机(折叠屏,轻薄,长续航,影像,游戏,长辈,青春版) 充电器 保护壳 耳机 音箱 相机 智能手表 卡券' }),
  // Has announced a live stream.
  shop(1003, '朵栖女装旗舰店', 'dress', { live: { liveId: 2, liveState: 1 }, shelves: '上新 连衣裙 衬衫 针织' }),
  shop(1004, '岚电生活电器', 'lamp', { shelves: '厨房 生活' }),
  shop(1005, '拓野户外运动', 'tent', { shelves: '运动鞋 户外' }),
  shop(1006, '可岚护肤', 'cream', { shelves: '护肤 彩妆' }),
  shop(1007, '谷雨里茶与山货', 'tea', { shelves: '茶叶 蜂蜜' }),
  shop(1008, '木野家居', 'sofa', { shelves: '床上用品 家居日用 餐厨' }),
  shop(1009, '小满母婴玩具', 'bear'),
  // Has exactly five goods.
  shop(1010, '书岛图书文具', 'book'),
  shop(1011, '云梧电脑专营', 'laptop'),
  shop(1012, '鲸语音频', 'headphone'),
  shop(1013, '若川男装', 'shirt'),
  shop(1014, '南麓咖啡', 'coffee'),
  shop(1015, '海盐社糖果铺', 'candy'),
  shop(1016, '青屿器物', 'vase'),
  shop(1017, '澄氏厨具', 'pan'),
  shop(1018, '知夏彩妆', 'lipstick'),
  shop(1019, '微澜智能穿戴', 'watch'),
  shop(1020, '禾山米业', 'rice'),
  shop(1021, '白屿家纺', 'bed'),
  shop(1022, '安沐个护', 'soap'),
  shop(1023, '骑行者俱乐部', 'bike'),
  shop(1024, '快卡礼品卡券', 'gift'),
  // New store without goods and with low scores.
  shop(1025, '初夏小铺', 'flower', { followNumber: 0, sales: 0, scores: { description: 1.2, service: 3, deliver: 0 } }),

  // Less than 10 m from the centre; always open.
  near(790001, '邻里超市武林店', 'drink', [0, 0], { deliveryFee: 0, minDeliveryPrice: 0, shelves: '饮料 零食 日用' }),
  // Store for most tests: has subcategories, opening hours by weekday, a notice, and offers of every kind.
  near(790002, '鲜到家生鲜延安路店', 'apple', [420, 310], {
    isOwnStore: true, followNumber: 8600, sales: 52300, minDeliveryPrice: 29, selfAmountLimit: 10, freeDeliveryFrom: 59,
    notice: '新鲜直采，坏果包赔。下单后最快 30 分钟送达。',
    hours: [{ weeks: [1, 2, 3, 4, 5], from: '07:00', to: '22:00' }, { weeks: [6, 7], from: '08:00', to: '00:00' }],
    shelves: '水果(时令,进口,切盒) 蔬菜(叶菜,根茎) 肉禽蛋 海鲜 到店服务',
  }),
  near(790003, '一碗盖饭', 'rice', [-350, 620], { hours: [{ weeks: everyDay, from: '10:00', to: '21:30' }], shelves: '盖饭 小食' }),
  // Pickup only; the buyer names a day.
  near(790004, '麦穗面包自提站', 'bread', [800, -200], { deliveryMethods: [2], selfAmountLimit: 15, pickupSlots: 1 }),
  // Delivery only; the buyer chooses a point of time.
  near(790005, '山泉桶装水', 'drink', [1500, 900], { deliveryMethods: [3], deliverySlots: 2 }),
  // Closed, but accepts orders for a later time.
  near(790006, '夜猫子烧烤', 'meat', [-1200, 400], { isClosed: true, takesLateOrders: true, hours: [{ weeks: everyDay, from: '18:00', to: '00:00' }] }),
  // Closed, and doesn't accept orders.
  near(790007, '老街早点', 'bread', [600, 1500], { isClosed: true, hours: [{ weeks: everyDay, from: '05:30', to: '10:30' }] }),
  // Pickup without a choice of time.
  near(790008, '甜隅蛋糕', 'cake', [-700, -900], { pickupSlots: undefined, minDeliveryPrice: 48 }),
  near(790009, '花时间鲜花', 'flower', [1100, -1300], { shelves: '花束 永生花' }),
  near(790010, '安康大药房', 'medicine', [300, -480]),
  // Stores with services and drinks.
  near(790011, '剪艺造型', 'scissors', [-260, 180], { deliveryMethods: [2] }),
  near(790012, '茶里有料', 'bubbletea', [150, 240]),
  // No goods.
  near(790013, '即将开业的小店', 'box', [2100, 300]),
  near(790014, '牛小灶拉面', 'noodles', [-1800, 1300]),
  near(790015, '堡客汉堡', 'burger', [900, 2100]),
  near(790016, '渔港海鲜', 'fish', [2600, -700]),
  near(790017, '绿叶菜铺', 'vegetable', [-2200, -1500]),
  near(790018, '净车工坊', 'car', [3100, 1800], { deliveryMethods: [2] }),
  near(790019, '燃动健身', 'ball', [-2900, 900], { deliveryMethods: [2] }),
  near(790020, '星空影城', 'ticket', [1700, 2800], { deliveryMethods: [2] }),
  near(790021, '植语园艺', 'plant', [-3300, 2100]),
  near(790022, '小镇咖啡', 'coffee', [500, -2600]),
  near(790023, '每日鲜奶', 'bottle', [-1500, -3100]),
  near(790024, '干净日用', 'soap', [3600, -2400]),
  // Delivers only within 500 m.
  near(790025, '楼下便利', 'drink', [-60, -90], { deliveryRange: 500 }),
]
