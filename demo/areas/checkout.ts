import { AnswerState } from '@/api/codes/answer'
import { DeliverMethod, DepositState, OrderProblem, OrderState, OrderType, PresaleType } from '@/api/codes/business'
import { GoodsState, PromotionType, ShopType } from '@/api/codes/goods'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member, Order, Store } from '../records'
import { basketOf, wholePrice, type Basket, type Item, type OrderRequest } from '../rules/basket'
import { limitsOf } from '../rules/limits'
import { total, yuan } from '../rules/money'
import { newOrders, sharesOf } from '../rules/newOrders'
import { checkGoods, troubled } from '../rules/orderCheck'
import { giveBack, moveStock, spend } from '../rules/orderCosts'
import { currentOrders, paid } from '../rules/orderMoves'
import { openPayment } from '../rules/payments'
import { findProduct, ladderLevel, ladderPrice, stockOf } from '../rules/prices'
import { offerRow, quoteOf, sumOf, type Quote } from '../rules/quote'
import { imageOf, specText } from '../rules/specs'
import { businessHours } from '../rules/storeTimes'
import { hour, timeText } from '../time'

const requestOf = ({ json }: Context) => (json ?? {}) as OrderRequest

/** Opening hours of a same-city store, and whether it takes orders while it is closed. */
const closedFields = ({ stores: [{ store }] }: Basket) => {
  if (store.shopType !== ShopType.SameCity) return {}
  const { businessTimeType, businessTimeTypeValue, businessTimeInfo } = businessHours(store)
  const timesOf = (row: typeof businessTimeInfo[number]) => row.timeList.map(({ startTime, endTime }) => `${startTime}-${endTime}`).join('、')
  return {
    storeClosed: Boolean(store.isClosed),
    allowContinueWhenClosed: !isShut(store),
    businessTimeType,
    businessTimeTitle: businessTimeTypeValue,
    businessTimeText: businessTimeInfo.map((row) => [row.weeks, timesOf(row)].filter(Boolean).join(' ')).join('；'),
    storeClosedMessage: store.isClosed ? isShut(store) ? '店铺已打烊。请在营业时间内下单。' : '店铺已打烊。现在下单，商家将在营业后尽快为您处理。' : '',
  }
}
const isShut = ({ shopType, isClosed, takesLateOrders }: Store) => shopType === ShopType.SameCity && Boolean(isClosed) && !takesLateOrders

const productRow = (mall: Mall, member: Member) => ({ goods, product, num, price, isSuper }: Item) => {
  const { singleOrderLimitNum, memberLimitNum } = limitsOf(mall, goods, member)
  return {
    image: imageOf(goods, product), goodsName: goods.goodsName, specValues: specText(goods, product), buyNum: num,
    price, isSupper: isSuper, singleOrderLimitNum, memberLimitNum,
  }
}

/** Amounts of the deposit and the final payment for a presale or ladder group. For the final payment, the promotion saved in `order` applies. */
const stageInfo = (mall: Mall, { activity, type, stage = DepositState.DepositDue, stores: [{ items: [{ num, price, product }] }] }: Basket, order?: Order) => {
  const group = mall.activities.find((row) => row.promotionId === (order?.deposit ?? activity)?.promotionId)
  if (type === OrderType.Presale && group?.promotionType === PromotionType.Presale) {
    const { deposit = 0, depositWorth = deposit } = group
    if (!deposit) return { presellInfo: { type: PresaleType.FullPrice, presellState: DepositState.DepositDue } }
    const secondPrice = yuan(group.price - depositWorth)
    return {
      presellInfo: {
        type: PresaleType.Deposit, presellState: stage, firstPrice: deposit, secondPrice, firstMoney: yuan(deposit * num), secondMoney: yuan(secondPrice * num),
        remainStartTime: timeText(order?.deposit?.balanceFrom ?? group.endTime + hour), firstExpand: yuan(depositWorth * num), finalDiscount: yuan((depositWorth - deposit) * num),
      },
    }
  }
  if (type === OrderType.LadderGroup && group?.promotionType === PromotionType.LadderGroup) {
    const level = ladderLevel(group)
    const whole = ladderPrice(group, product.price)
    return {
      ladderGroupInfo: {
        ladderGroupState: stage, firstPrice: group.deposit, secondPrice: stage === DepositState.BalanceDue ? price : yuan(whole - group.deposit),
        firstMoney: yuan(group.deposit * num), remainAmount: yuan((whole - group.deposit) * num), ladderLevel: level, discount: yuan(product.price - whole),
      },
    }
  }
  return {}
}

/** Adds a coupon that members get automatically at the checkout, once per member. Returns whether a coupon was added. */
const receiveAutomatic = (mall: Mall, { memberId }: Member, { stores, stage }: Basket) => {
  const sum = total(stores.map(({ items }) => sumOf(items)))
  const coupon = mall.coupons.find((row) => row.isAutomatic && row.limit <= sum)
  if (!coupon || stage || mall.memberCoupons.some((copy) => copy.couponId === coupon.couponId && copy.memberId === memberId)) return false
  mall.memberCoupons.unshift({ couponCode: `A${coupon.couponId}-${memberId}`, couponId: coupon.couponId, memberId, receivedAt: mall.clock.now() })
  return true
}

/** Discounts granted by the store. */
const discountOf = ({ fullDiscount, storeVoucher }: Order['sums']) => total([fullDiscount, storeVoucher])

const groupRow = (mall: Mall, member: Member) => ({ store, items, gifts, sums, coupons, deliverMethod }: Quote['parts'][number]) => ({
  storeId: store.storeId,
  storeName: store.storeName,
  shopType: store.shopType,
  defaultDeliveryMethod: deliverMethod,
  productList: items.map(productRow(mall, member)),
  sendProductList: gifts.map((productId) => ({ goodsName: findProduct(mall, productId)!.goods.goodsName, num: 1 })),
  availableCouponList: coupons.map(offerRow),
  goodsAmount: sums.goodsAmount,
  // The total includes a same-city store's delivery fee, but not the freight of parcels.
  totalAmount: store.shopType === ShopType.SameCity ? sums.total : yuan(sums.total - sums.originalFee + sums.freightVoucher),
  expressFee: yuan(sums.originalFee - sums.freightVoucher),
  originalExpressFee: sums.originalFee,
  totalDiscount: discountOf(sums),
})

const newCheckId = ({ mall, now }: Context) => `${now}-${mall.requests.length}`

const confirm = (context: Context) => {
  const { mall, member } = context
  const request = requestOf(context)
  const order = request.orderSn ? depositOrder(context) : undefined
  const basket = basketOf(mall, member, request)
  if (!basket.stores.length) refuse('请选择要购买的商品')
  const autoReceivePlatformCoupon = Number(request.source) === 1 && receiveAutomatic(mall, member, basket)
  const quote = quoteOf(mall, member, basket, request)
  const { goods } = basket.stores[0].items[0]
  return {
    storeGroupList: quote.parts.map(groupRow(mall, member)),
    availableCouponList: quote.platformCoupons.map(offerRow),
    autoReceivePlatformCoupon,
    availableFreightCouponList: quote.freightCoupons.map(offerRow),
    totalAmount: quote.total,
    totalDiscount: total(quote.parts.map(({ sums }) => discountOf(sums))),
    isVatInvoice: quote.parts.every(({ store }) => store.isOwnStore),
    memberIntegral: quote.memberIntegral,
    integralScale: Number(mall.settings.integral_conversion_ratio),
    integralList: quote.integralList,
    isVirtualGoods: goods.isVirtual ? 2 : 1,
    reserveNameList: (goods.reserve ?? []).map(({ reserveInfoId: reserveNameId, ...field }) => ({ reserveNameId, ...field })),
    orderReserveList: order?.reserve,
    promotionId: basket.activity?.promotionId ?? 0,
    promotionType: basket.type,
    ...stageInfo(mall, basket, order),
    verifyInfo: goods.verify,
    checkId: order && newCheckId(context),
    ...closedFields(basket),
  }
}

const check = (context: Context) => {
  const { mall, member } = context
  const request = requestOf(context)
  const basket = basketOf(mall, member, request)
  checkGoods(mall, member, basket, request)
  return { checkId: newCheckId(context), effectiveNumber: basket.stores[0].items[0].num, ...closedFields(basket) }
}

const undeliverable = (mall: Mall, { stores }: Basket, addressId: unknown) => {
  const district = mall.addresses.find((row) => row.addressId === Number(addressId))?.districtCode
  return stores.flatMap(({ items }) => items).filter(({ goods }) => district && goods.undeliverable?.includes(district))
}

/** Reason why the orders of a checkout can't be created. */
const failureOf = (mall: Mall, basket: Basket, { parts }: Quote, addressId: unknown) => {
  const items = basket.stores.flatMap((part) => part.items)
  if (items.some(({ goods, product, num }) => goods.state !== GoodsState.OnSale || stockOf(mall, product) < num)) return { failure: '商品库存不足，提交订单失败' }
  const isFar = parts.some((part) => part.deliverMethod === DeliverMethod.Express) && undeliverable(mall, basket, addressId).length > 0
  return isFar ? { failure: '该地区暂不支持配送', failureState: AnswerState.RegionNotServed } : {}
}

/** Saves new orders, reduces the stock, empties the cart of the ordered goods, and uses coupons and points. */
const book = (mall: Mall, orders: Order[], basket: Basket) => {
  mall.orders.unshift(...orders)
  const cartIds = basket.stores.flatMap(({ items }) => items.map((item) => item.cartId))
  mall.cartLines = mall.cartLines.filter((line) => !cartIds.includes(line.cartId))
  for (const order of orders) {
    moveStock(mall, order, 1)
    spend(mall, order)
  }
}

/**
 * Creates the orders and returns their pay number. If the orders can't be created, the app uses the pay number to ask for the reason.
 * Each `checkId` is accepted only once. Without a `checkId`, a repeated request creates the orders again.
 */
const submit = (context: Context) => {
  const { mall, member } = context
  const request = requestOf(context)
  const { checkId } = request
  if (checkId && mall.payments.some((payment) => payment.checkId === checkId)) refuse('订单已提交，请勿重复提交')
  const basket = basketOf(mall, member, request)
  if (!basket.stores.length) refuse('请选择要购买的商品')
  if (basket.stores.some(({ store }) => isShut(store))) refuse('店铺已打烊，暂不接受下单')
  const quote = quoteOf(mall, member, basket, request)
  const trouble = failureOf(mall, basket, quote, request.addressId)
  const orders = newOrders(mall, member, basket, quote, request)
  if (!trouble.failure) book(mall, orders, basket)

  const { payUntil, liveId } = orders[0]
  const payment = openPayment(mall, member, quote.total, { payUntil, liveId, checkId, ...trouble }, () => orders.forEach((order) => paid(mall, order)))
  for (const order of orders) order.paySn = payment.paySn
  return told('提交成功', { paySn: payment.paySn, needPay: payment.amount, ...closedFields(basket) })
}

const depositOrder = ({ mall, member, json, now }: Context) => {
  const { orderSn } = json as OrderRequest
  const order = currentOrders(mall).find((row) => row.orderSn === orderSn && row.memberId === member.memberId) ?? refuse('订单不存在')
  if (order.state !== OrderState.ToPay || order.deposit?.stage !== DepositState.BalanceDue) refuse('该订单无需支付尾款')
  if (order.deposit!.balanceFrom > now) refuse('尾款支付尚未开始')
  return order
}

/** Creates the final payment of a deposit order, with its own coupons and points. Closes the payment of an earlier attempt. */
const submitBalance = (context: Context) => {
  const { mall, member } = context
  const request = requestOf(context)
  if (!request.checkId) refuse('请先确认订单')
  const order = depositOrder(context)
  const deposit = order.deposit!
  giveBack(mall, order)
  const basket = basketOf(mall, member, request)
  const quote = quoteOf(mall, member, basket, request)
  const [fresh] = newOrders(mall, member, basket, quote, request)
  const [line] = order.lines
  line.price = wholePrice(mall, deposit)
  const bonus = yuan(deposit.worth - deposit.amount)
  const sums = { ...fresh.sums, goodsAmount: yuan(line.price * line.num), fullDiscount: bonus, total: yuan(fresh.sums.total + deposit.amount) }
  line.paid = sharesOf(sums, order.lines)[0]
  const { deliverMethod, pickupTime, isBooked, pickupMobile, couponCodes, integral, invoiceId, remark } = fresh
  const receiver = deliverMethod === DeliverMethod.Pickup ? undefined : fresh.receiver ?? order.receiver
  Object.assign(order, {
    sums, receiver, deliverMethod, pickupTime, isBooked, pickupMobile, couponCodes, integral, invoiceId: invoiceId ?? order.invoiceId, remark: remark || order.remark,
  })
  spend(mall, order)
  const payment = openPayment(mall, member, quote.total, { payUntil: deposit.balanceUntil }, () => paid(mall, order))
  order.paySn = payment.paySn
  return told('提交成功', { paySn: payment.paySn, needPay: payment.amount })
}

/** The free product that a same-city store offers, with the coupon that makes it free. */
const freeGoods = ({ mall, member, data }: Context) => {
  const coupon = mall.coupons.find((row) => row.freeFor === Number(data.storeId))
  const copy = coupon && mall.memberCoupons.find((row) => row.couponId === coupon.couponId && row.memberId === member.memberId)
  if (!coupon || copy?.usedAt) return
  const goods = mall.goods.find((row) => row.goodsId === coupon.goodsIds![0])!
  const [product] = goods.products
  return {
    showPopup: true,
    needReceiveCoupon: !copy,
    couponId: coupon.couponId,
    couponCode: copy?.couponCode,
    productId: product.productId,
    productImage: imageOf(goods, product),
    productPrice: product.price,
    goodsName: goods.goodsName,
    specValues: specText(goods, product),
  }
}

export const endpoints: Endpoints = {
  'POST v3/business/front/orderOperate/check': check,
  'POST v3/business/front/orderOperate/confirm': confirm,
  'POST v3/business/front/orderOperate/balanceConfirm': confirm,
  'POST v3/business/front/orderOperate/submit': submit,
  'POST v3/business/front/orderOperate/balanceSubmit': submitBalance,
  'GET v3/business/front/cart/freeGoodsPopup': freeGoods,

  'ANY v3/business/front/orderOperate/checkSaleArea': ({ mall, member, data }) => {
    const [productId, number] = (data.products ?? '').split('-')
    const basket = basketOf(mall, member, { ...data, isCart: !productId, productId, number } as OrderRequest)
    const rows = undeliverable(mall, basket, data.addressId)
    return rows.length ? { state: OrderProblem.NotDelivered, stateValue: '以下产品不支持当前地址配送', productList: rows.map(troubled) } : undefined
  },
}
