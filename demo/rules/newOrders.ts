import { DeliverMethod, DepositState, OrderState, OrderType } from '@/api/codes/business'
import { PromotionType, ShopType } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { Member, Order, OrderLine, OrderSums } from '../records'
import { hour, minute } from '../time'
import type { Basket, Item, OrderRequest } from './basket'
import { shareOut, yuan } from './money'
import { findProduct } from './prices'
import type { Part, Quote } from './quote'
import { imageOf, specText } from './specs'

/** Time limit for paying an order, by order type. 0: an ordinary order. */
export const payTime = {
  0: 24 * hour,
  [OrderType.GroupBuying]: 30 * minute,
  [OrderType.Presale]: 24 * hour,
  [OrderType.Seckill]: 15 * minute,
  [OrderType.LadderGroup]: 24 * hour,
}
const livePayTime = 3 * minute

const lineOf = (orderProductId: number, { goods, product, price, num }: Pick<Item, 'goods' | 'product' | 'price' | 'num'>, paid: number): OrderLine => ({
  orderProductId,
  goodsId: goods.goodsId,
  productId: product.productId,
  goodsName: goods.goodsName,
  productImage: imageOf(goods, product),
  specValues: specText(goods, product),
  price,
  num,
  paid,
  shipped: 0,
})

/** Amount paid for each line, without the freight. */
export const sharesOf = ({ total, originalFee, freightVoucher }: OrderSums, lines: { price: number, num: number }[]) =>
  shareOut(yuan(total - originalFee + freightVoucher), lines.map(({ price, num }) => price * num))

const linesOf = (mall: Mall, { items, gifts, sums }: Part, firstId: number): OrderLine[] => {
  const paid = sharesOf(sums, items)
  return [
    ...items.map((item, index) => lineOf(firstId + index, item, paid[index])),
    ...gifts.map((productId, index) => ({ ...lineOf(firstId + items.length + index, { ...findProduct(mall, productId)!, price: 0, num: 1 }, 0), isGift: true })),
  ]
}

/** Deposit, full price and payment dates of a new deposit order. */
const depositOf = ({ activity, stores: [{ items: [{ product, num, price }] }] }: Basket): Order['deposit'] => {
  if (!activity) return
  const { endTime, promotionId } = activity
  const worth = activity.promotionType === PromotionType.Presale ? activity.depositWorth ?? price : price
  return {
    stage: DepositState.DepositDue, promotionId,
    amount: yuan(price * num), worth: yuan(worth * num), price: activity.promotionType === PromotionType.Presale ? activity.price : product.price,
    balanceFrom: endTime + (activity.promotionType === PromotionType.Presale ? hour : 0), balanceUntil: endTime + 49 * hour,
    isRefundable: activity.promotionType === PromotionType.LadderGroup,
  }
}

const reserveOf = ({ stores: [{ items: [{ goods }] }] }: Basket, { reserveInfoList = [] }: OrderRequest): Order['reserve'] =>
  (goods.reserve ?? []).flatMap(({ reserveInfoId, ...field }) => {
    const given = reserveInfoList.find((row) => Number(row.reserveNameId) === reserveInfoId)
    return given ? [{ reserveNameId: reserveInfoId, ...field, reserveValue: given.reserveValue }] : []
  })

const isUsedInStore = ({ store, items: [{ goods }] }: Part) => store.shopType === ShopType.SameCity || goods.verify?.isNeedVerify === 1

/** Creates the orders of a checkout, one for each store, without saving them. */
export const newOrders = (mall: Mall, member: Member, basket: Basket, quote: Quote, request: OrderRequest): Order[] => {
  const now = mall.clock.now()
  const lastId = Math.max(1000, ...mall.orders.map((row) => row.orderId))
  const lastLine = Math.max(5000, ...mall.orders.flatMap((row) => row.lines.map((line) => line.orderProductId)))
  const address = mall.addresses.find((row) => row.addressId === Number(request.addressId) && row.memberId === member.memberId)
  const coupons = [...quote.platformCoupons, ...quote.freightCoupons].filter((row) => row.checked)
  let line = lastLine + 1

  return quote.parts.map((part, index) => {
    const { store, items, sums, choice, coupons: own } = part
    const isVirtual = items.every(({ goods }) => goods.isVirtual)
    const lines = linesOf(mall, part, line)
    line += lines.length
    const deposit = basket.stage === DepositState.DepositDue ? depositOf(basket) : undefined
    // The order line shows the full price, although only the deposit is due.
    if (deposit) lines[0].price = deposit.price
    const pickupTime = choice?.pickupTime ?? (choice?.day && choice.startTime ? `${choice.day} ${choice.startTime}-${choice.endTime}` : undefined)
    return {
      orderId: lastId + index + 1,
      orderSn: `1${now}${String(lastId + index + 1).slice(-5)}`,
      parentSn: `2${now}${String(lastId + 1).slice(-5)}`,
      paySn: '',
      memberId: member.memberId,
      storeId: store.storeId,
      state: OrderState.ToPay,
      type: basket.type,
      lines,
      sums: deposit ? { ...sums, goodsAmount: yuan(deposit.price * items[0].num) } : sums,
      deliverMethod: isVirtual ? isUsedInStore(part) ? DeliverMethod.Pickup : DeliverMethod.Express : part.deliverMethod,
      // A copy: later changes in the address book don't reach the order.
      receiver: address && { ...address },
      createdAt: now,
      payUntil: now + (Number(request.liveId) ? livePayTime : payTime[basket.type]),
      pickupTime,
      isBooked: part.deliverMethod === DeliverMethod.SameCity && Boolean(choice?.startTime),
      pickupMobile: request.pickupMobile ?? (isVirtual ? member.memberMobile : undefined),
      pointId: Number(choice?.pointId) || undefined,
      parcels: [],
      lockState: 0,
      remark: choice?.remark ?? '',
      invoiceId: Number(choice?.invoiceId) || undefined,
      integral: Math.round(sums.integralCash * Number(mall.settings.integral_conversion_ratio)),
      couponCodes: [...own.filter((row) => row.checked), ...coupons].map((row) => row.copy.couponCode),
      liveId: Number(request.liveId) || undefined,
      spellTeamId: Number(request.spellTeamId) || undefined,
      reserve: reserveOf(basket, request),
      deposit,
    } satisfies Order
  })
}
