/** Orders for the sellers' pages, from other buyers than member 1. */
import type { Mall } from '../mall'
import type { Order, OrderLine, ReturnAddress } from '../records'
import { lower } from '../rules/lower'
import { hour } from '../time'
import { placeAfterSales, type SeededAfterSale } from './afterSales'
import { goods } from './goodsKit'
import { seededSn, type SeededOrder } from './orders'
import { place } from './placeOrders'

type Goods = SeededOrder['goods']
const [suqing, zhouyuan, tangtang] = [3, 4, 9]

const row = (memberId: number, goods: Goods, ago: number, then: SeededOrder['then'] = {}, more: Partial<SeededOrder> = {}): SeededOrder =>
  ({ memberId, goods, ago, then, ...more })

const paid = { pay: 0.1 }
const shipped = { pay: 0.1, ship: 20 }
const completed = { pay: 0.1, ship: 20, complete: 70 }
const fetched = { deliverMethod: 2, pointId: 1, bookedFrom: '10:00' } as const

/** A warranty that the store activates by hand after the purchase. It is no longer on sale. */
const warranty = goods(2060, 1002, '礼品卡', '星曜 延长保修一年', '凭序列号开通', 99, {
  specs: [], parameters: [], isVirtual: true, freight: 0, state: 4,
  verify: { isNeedVerify: 0, effectiveType: 1, effectivePeriod: 1, afterSaleService: 1, isAutoRefund: 1 },
})

/** Discounts of every kind, for the order's detail page. */
const reduced = { fullDiscount: 100, storeVoucher: 20, platformVoucher: 30, integralCash: 5, originalFee: 12, freightVoucher: 4 }

const seeded = {
  toPay: row(suqing, ['3012*2'], 0.4),
  toPayGroup: row(tangtang, [3014], 0.2, {}, { set: { type: 102 } }),
  toShip: row(suqing, ['3010*2'], 1, paid, { set: { remark: '请在工作日送货，谢谢。' } }),
  /** Several goods that the seller can ship in several parcels. */
  toShipInParts: row(suqing, ['3012*3', '3013*2', 3014], 2, paid),
  toShipLocked: row(zhouyuan, [3013], 30, paid),
  toShipVirtual: row(zhouyuan, [2060], 3, paid, {
    set: { state: 20, deliverMethod: 1, doneAt: undefined, reserve: [{ reserveNameId: 1, reserveName: '序列号', reserveType: 4, isRequired: 1, reserveValue: 'XY-2077-0042' }, { reserveNameId: 2, reserveName: '备注', reserveType: 4, isRequired: 0, reserveValue: '' }] },
  }),
  toShipConsigned: row(tangtang, [3011], 5, paid),
  toStockUp: row(suqing, [3014], 4, paid, fetched),
  toFetch: row(zhouyuan, [3012], 26, { ...paid, stockUp: 4 }, fetched),
  fetched: row(tangtang, ['3014*2'], 98, { ...paid, stockUp: 4, complete: 30 }, { ...fetched, pointId: 2 }),
  partlyShipped: row(suqing, [3013, '3012*2', 3014], 51, { pay: 0.1, shipOne: [10, 26] }),
  shipped: row(zhouyuan, [3010], 41, shipped),
  shippedInTwo: row(tangtang, [3012, 3014], 45, { pay: 0.1, shipOne: [10, 26] }),
  shippedByStore: row(suqing, [3011], 31, { pay: 0.1, bring: 24 }),
  /** The order has discounts of every kind, and the store has lowered its price. */
  reduced: row(suqing, [3010], 60, shipped),
  completed: row(suqing, [3012], 201, completed, { set: { isEvaluated: true } }),
  completedForCompany: row(zhouyuan, ['3013*4'], 210, completed),
  completedForTax: row(tangtang, ['3012*10'], 220, completed),
  cancelled: row(suqing, [3014], 82, { cancel: 2 }, { set: { refuseRemark: '换个颜色再买' } }),
  cancelledSilently: row(zhouyuan, [3013], 85, { cancel: 2 }, { set: { refuseReason: undefined } }),
  closed: row(tangtang, [3012], 122, paid, { set: { state: 50, refuseReason: '全部商品已退款' } }),

  serviceToVerify: row(suqing, ['sameCityVirtual'], 12, paid, { deliverMethod: 2, bookedFrom: '14:00' }),
  serviceVerified: row(zhouyuan, ['sameCityVirtual*2'], 90, { ...paid, complete: 50 }),
  bringing: row(suqing, ['sameCityPlain*2'], 0.6, { pay: 0.05, accept: 0.1, stockUp: 0.2, callRider: 0.25, moveRider: [0.3, 0.4, 0.55] }, { deliverMethod: 3 }),
  broughtByStore: row(tangtang, ['sameCityWithSpecs'], 20, { pay: 0.05, accept: 0.1, stockUp: 0.2, selfDeliver: 0.3, complete: 1 }, { deliverMethod: 3 }),
} satisfies Record<string, SeededOrder>

type SellerOrderName = keyof typeof seeded
export const sellerOrderNames = Object.keys(seeded) as SellerOrderName[]
const firstIndex = 200
export const sellerOrderSn = (name: SellerOrderName) => seededSn(1, firstIndex + sellerOrderNames.indexOf(name))

/** Older orders, so that the list has several pages. Some of them are refunded below. */
const older = Array.from({ length: 24 }, (_, index) => row([suqing, zhouyuan, tangtang][index % 3], [3010 + index % 5], 480 + index * 50, completed))
/** One order per week that isn't refunded, so that each weekly bill has an amount to pay. */
const untroubled = Array.from({ length: 14 }, (_, week) => row([suqing, zhouyuan, tangtang][week % 3], [3010 + week % 5], 200 + week * 168, completed))
const olderSn = (index: number) => seededSn(1, firstIndex + sellerOrderNames.length + index)

const sale = (index: number, type: 1 | 3, states: SeededAfterSale['states'], more?: SeededAfterSale['more']): SeededAfterSale => ({ orderSn: olderSn(index), type, states, more })

const afterSales = {
  refundToHandle: { ...sale(0, 3, [100]), orderSn: sellerOrderSn('toShipLocked') },
  refundInReview: sale(0, 3, [100, 200]),
  refunded: sale(1, 3, [100, 200, 300], () => ({ platformRemark: '凭证齐全，同意退款' })),
  refundClosed: sale(2, 3, [100, 202], () => ({ storeRemark: '买家撤销申请' })),
  refundRefused: sale(3, 3, [100, 103], () => ({ storeRemark: '商品已激活，不符合退款条件' })),
  refundConsigned: sale(4, 3, [100]),
  returnToHandle: sale(5, 1, [101]),
  returnAwaited: sale(6, 1, [101, 201]),
  returnOnItsWay: sale(7, 1, [101, 201, 102]),
  /** The carrier doesn't have any tracking data yet. */
  returnJustSent: sale(8, 1, [101, 201, 102], (now) => ({ parcel: { expressCode: 'ZT', expressName: '中通快递', expressNumber: 'ZT700012345678', fee: 10, sentAt: now + hour } })),
  returnReceived: sale(9, 1, [101, 201, 102, 203]),
  returned: sale(10, 1, [101, 201, 102, 203, 300]),
  returnClosed: sale(11, 1, [101, 202], () => ({ storeRemark: '买家超时未寄回商品' })),
} satisfies Record<string, SeededAfterSale>

type SellerAfterSaleName = keyof typeof afterSales
export const sellerAfterSaleNames = Object.keys(afterSales) as SellerAfterSaleName[]
const numberOf = (index: number) => `520240001${String(index + 1).padStart(5, '0')}`
export const sellerAfsSn = (name: SellerAfterSaleName) => numberOf(sellerAfterSaleNames.indexOf(name))

/** Twelve more refunds, for a list with several pages. */
const olderSales = Array.from({ length: 12 }, (_, index) => sale(12 + index, 3, [100, 200, 300]))

export const returnAddresses: ReturnAddress[] = [
  { addressId: 1, storeId: 1002, contactName: '星曜售后中心', telphone: '13700010002', areaInfo: '浙江省杭州市西湖区', address: '文三路 398 号 1 幢 2 楼' },
  { addressId: 2, storeId: 1002, contactName: '星曜华南仓', telphone: '13700020002', areaInfo: '广东省深圳市龙岗区', address: '坂田街道五和大道 118 号' },
  { addressId: 3, storeId: 790002, contactName: '鲜到家延安路店', telphone: '13700030002', areaInfo: '浙江省杭州市上城区', address: '延安路 116 号' },
]

const invoiceOwners = { completed: 1, completedForCompany: 2, completedForTax: 3 }

/** Requests an invoice for an order, with a copy of one of member 1's invoice titles. */
const askForInvoice = (mall: Mall, order: Order, like: number) => {
  const title = mall.invoiceTitles.find((row) => row.invoiceId === like)!
  order.invoiceId = 900 + like
  mall.invoiceTitles.push({ ...title, invoiceId: order.invoiceId, memberId: order.memberId, isDefault: 0 })
}

const consign = ({ lines: [line] }: { lines: OrderLine[] }) => void (line.isConsigned = true)

export const placeSellerOrders = (mall: Mall) => {
  mall.goods.push(structuredClone(warranty))
  for (const [index, order] of [...Object.values(seeded), ...older, ...untroubled].entries()) mall.orders.push(...place(mall, order, firstIndex + index))
  mall.orders.sort((a, b) => b.createdAt - a.createdAt)
  const find = (orderSn: string) => mall.orders.find((order) => order.orderSn === orderSn)!

  const { sums, lines: [line] } = find(sellerOrderSn('reduced'))
  Object.assign(sums, reduced, { total: sums.goodsAmount - 155 + 8 })
  line.paid = sums.goodsAmount - 155
  lower(mall, find(sellerOrderSn('reduced')), { goods: line.paid - 50, fee: 5 })

  for (const [name, like] of Object.entries(invoiceOwners)) askForInvoice(mall, find(sellerOrderSn(name as SellerOrderName)), like)
  consign(find(sellerOrderSn('toShipConsigned')))
  consign(find(olderSn(4)))

  placeAfterSales(mall, [
    ...sellerAfterSaleNames.map((name) => [sellerAfsSn(name), afterSales[name]] as [string, SeededAfterSale]),
    ...olderSales.map((row, index) => [numberOf(sellerAfterSaleNames.length + index), row] as [string, SeededAfterSale]),
  ].reverse())
}
