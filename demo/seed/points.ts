/** The points mall: ordinary goods with prices in points, and member 1's orders. */
import { OrderProblem } from '@/api/codes/business'
import type { Mall } from '../mall'
import { day, hour } from '../time'

/** Id that a goods or product of the ordinary mall has in the points mall. */
export const pointsId = (id: number) => id + 500_000

export interface PointsGoods {
  goodsId: number
  integralPrice: number
  cashPrice: number
  labelId: number
  /** Change of the promotion or the price that the order check reports, to test how the app reacts. */
  change?: typeof OrderProblem['PromotionChanged' | 'PriceChanged']
}

const at = (goodsId: number, integralPrice: number, cashPrice: number, labelId: number, change?: PointsGoods['change']): PointsGoods =>
  ({ goodsId, integralPrice, cashPrice, labelId, change })

export const specialPoints = {
  pointsOnly: at(2001, 1200, 0, 11),
  withSpecs: at(2002, 900, 19.9, 21),
  cashOnly: at(2009, 0, 29.9, 11),
  chosenSoldOut: at(2003, 3000, 199, 21),
  soldOut: at(2004, 60000, 0, 31),
  offShelf: at(2005, 2000, 9.9, 21),
  withVideo: at(2007, 20000, 999, 31),
  virtual: at(2020, 500, 0, 12),
  newPrice: at(2018, 600, 9, 12, 7),
  newPromotion: at(2012, 800, 0, 13, 5),
  tooDear: at(2019, 900_000, 0, 12),
}
export const seedPointsGoods = (mall: Mall): PointsGoods[] => [
  ...Object.values(specialPoints),
  ...mall.goods.filter(({ goodsId, state, isVirtual }) => goodsId > 3000 && goodsId <= 3090 && goodsId % 3 === 0 && state === 3 && !isVirtual)
    .map(({ goodsId, products: [{ price }] }, index) => at(goodsId, Math.ceil(price * 6 / 10) * 10, index % 3 ? Math.round(price * 4) / 10 : 0, [11, 12, 21, 31, 13][index % 5])),
]

/** The first category has enough entries for the link "查看更多", the last one has none. */
const names: [name: string, children: string[]][] = [
  ['居家好物', ['茶具杯盏/teapot', '摆件香薰/vase', '美妆个护/lipstick', '床品/bed', '灯具/lamp', '收纳/box']],
  ['服饰', ['穿搭/dress', '鞋靴/shoe']],
  ['数码', ['影音数码/camera']],
  ['敬请期待', []],
]
export const pointsLabels = names.map(([labelName, children], index) => ({
  labelId: index + 1,
  labelName,
  children: children.map((text, place) => {
    const [name, motif] = text.split('/')
    return { labelId: 10 * (index + 1) + place + 1, labelName: name, image: `/images/category/${motif}.png` }
  }),
}))

export type PointsState = 0 | 10 | 20 | 30 | 40

export interface PointsOrderRecord {
  orderSn: string
  paySn: string
  memberId: number
  state: PointsState
  productId: number
  num: number
  integral: number
  cash: number
  createdAt: number
  times: Partial<Record<PointsState, number>>
  reason?: string
  receiver?: { name: string, mobile: string, address: string }
  reserve: { reserveName: string, reserveValue: string }[]
  /** The mall's own staff delivers the order. */
  isOwnDelivery?: boolean
  hasNoTrace?: boolean
}

export const pointsOrderSn = (index: number) => `7${String(index + 1).padStart(12, '0')}`

/** The first ten orders show each state, with physical and with virtual goods. */
export const seedPointsOrders = (mall: Mall): PointsOrderRecord[] => {
  const now = mall.clock.now()
  const states: PointsState[] = [10, 20, 30, 40, 0]
  const { withSpecs, virtual } = specialPoints
  return Array.from({ length: 24 }, (_, index): PointsOrderRecord => {
    const state = index < 10 ? states[index % 5] : 40
    const { goodsId, integralPrice, cashPrice } = index >= 5 && index < 10 ? virtual : index % 2 ? mall.pointsGoods[11 + index] : withSpecs
    const goods = mall.goods.find((row) => row.goodsId === goodsId)!
    const createdAt = now - (index < 10 ? 0 : index * day) - (index + 1) * hour
    const passed = state ? states.slice(0, states.indexOf(state) + 1) : [10, 0] as PointsState[]
    return {
      orderSn: pointsOrderSn(index),
      paySn: '',
      memberId: 1,
      state,
      productId: goods.products[0].productId,
      num: 1,
      integral: integralPrice,
      cash: goods.isVirtual ? 5 : cashPrice,
      createdAt,
      times: Object.fromEntries(passed.map((step, place) => [step, createdAt + place * 10 * 60_000])),
      reason: state ? undefined : '不想买了',
      receiver: goods.isVirtual ? undefined : { name: '林晓', mobile: '13800000001', address: '浙江省杭州市西湖区文三路 100 号' },
      reserve: (goods.reserve ?? []).map(({ reserveName }, place) => ({ reserveName, reserveValue: place ? '' : '13800000001' })),
      isOwnDelivery: index === 11,
      hasNoTrace: index === 12,
    }
  })
}
