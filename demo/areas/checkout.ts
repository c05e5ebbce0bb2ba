import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Order, Store } from '../records'
import { basketOf, type Basket, type OrderRequest } from '../rules/basket'
import { limitsOf } from '../rules/limits'
import { troubled, checkGoods } from '../rules/orderCheck'
import { newOrders } from '../rules/newOrders'
import { moveStock, paid } from '../rules/orderMoves'
import { openPayment } from '../rules/payments'
import { stockOf } from '../rules/prices'
import { offerRow, quoteOf, type Part } from '../rules/quote'
import { specText } from '../rules/specs'
import { businessHours } from '../rules/storeTimes'
import type { Member } from './member'

const requestOf = ({ json }: Context) => (json ?? {}) as OrderRequest

/** Tells that a same-city store is closed, and whether it still takes orders. */
const closedFields = ({ stores }: Basket) => {
  const store = stores[0]?.store
  if (store?.shopType !== 2) return {}
  const { businessTimeType, businessTimeInfo } = businessHours(store)
  return {
    storeClosed: Boolean(store.isClosed),
    allowContinueWhenClosed: !store.isClosed || Boolean(store.takesLateOrders),
    businessTimeType,
    businessTimeTitle: '营业时间',
    businessTimeText: businessTimeInfo.map(({ weeks, timeList }) => `${weeks} ${timeList.map((row) => `${row.startTime}-${row.endTime}`).join('、')}`).join('；'),
    storeClosedMessage: store.isClosed ? store.takesLateOrders ? '店铺已打烊。现在下单，商家将在营业后尽快为您处理。' : '店铺已打烊。请在营业时间内下单。' : '',
  }
}

const productRow = (mall: Mall, member: Member) => (item: Part['items'][number]) => {
  const { goods, product, num, price, isSuper } = item
  const { singleOrderLimitNum, memberLimitNum } = limitsOf(mall, goods, member)
  return {
    goodsId: goods.goodsId, productId: product.productId, image: troubled(item).image, goodsName: goods.goodsName,
    specValues: specText(goods, product), buyNum: num, price, isSupper: isSuper, singleOrderLimitNum, memberLimitNum,
  }
}

const confirm = (context: Context) => {
  const { mall, member } = context
  const request = requestOf(context)
  const basket = basketOf(mall, member, request)
  if (!basket.stores.length) refuse('请选择要购买的商品')
  const quote = quoteOf(mall, member, basket, request)
  const { goods } = basket.stores[0].items[0]
  return {
    storeGroupList: quote.parts.map(({ store, items, sums, coupons, deliverMethod }) => ({
      storeId: store.storeId,
      storeName: store.storeName,
      shopType: store.shopType,
      defaultDeliveryMethod: deliverMethod,
      productList: items.map(productRow(mall, member)),
      sendProductList: [],
      availableCouponList: coupons.map(offerRow),
      goodsAmount: sums.goodsAmount,
      totalAmount: sums.total,
      expressFee: sums.originalFee - sums.freightVoucher,
      originalExpressFee: sums.originalFee,
      totalDiscount: sums.fullDiscount + sums.storeVoucher + sums.platformVoucher,
    })),
    availableCouponList: quote.platformCoupons.map(offerRow),
    availableFreightCouponList: quote.freightCoupons.map(offerRow),
    totalAmount: quote.total,
    totalDiscount: quote.parts.reduce((sum, { sums }) => sum + sums.fullDiscount + sums.storeVoucher + sums.platformVoucher, 0),
    isVatInvoice: true,
    memberIntegral: member.integral,
    integralScale: Number(mall.settings.integral_conversion_ratio),
    integralList: quote.integralList,
    isVirtualGoods: goods.isVirtual ? 2 : 1,
    reserveNameList: (goods.reserve ?? []).map(({ reserveInfoId: reserveNameId, ...field }) => ({ reserveNameId, ...field })),
    promotionId: 0,
    promotionType: basket.type,
    verifyInfo: goods.verify,
    ...closedFields(basket),
  }
}

const check = (context: Context) => {
  const { mall, member, now } = context
  const request = requestOf(context)
  const basket = basketOf(mall, member, request)
  checkGoods(mall, member, basket, request)
  return { checkId: `check-${now}-${mall.requests.length}`, effectiveNumber: basket.stores[0].items[0].num, ...closedFields(basket) }
}

/** Writes the orders into the books: goods leave shelves and cart, coupons and points are spent. */
const book = (mall: Mall, member: Member, orders: Order[], basket: Basket) => {
  mall.orders.unshift(...orders)
  const cartIds = basket.stores.flatMap(({ items }) => items.map((item) => item.cartId))
  mall.cartLines = mall.cartLines.filter((line) => !cartIds.includes(line.cartId))
  for (const order of orders) {
    moveStock(mall, order, 1)
    member.integral -= order.integral
    for (const copy of mall.memberCoupons) if (order.couponCodes.includes(copy.couponCode)) Object.assign(copy, { usedAt: mall.clock.now(), orderSn: order.orderSn })
  }
}

const undeliverable = (mall: Mall, basket: Basket, addressId: unknown) => {
  const district = mall.addresses.find((row) => row.addressId === Number(addressId))?.districtCode
  return basket.stores.flatMap(({ items }) => items).filter(({ goods }) => district && goods.undeliverable?.includes(district))
}

const isShut = ({ shopType, isClosed, takesLateOrders }: Store) => shopType === 2 && isClosed && !takesLateOrders

/** The orders are made behind the pay number: what goes wrong there, only the payment's data tells. */
const submit = (context: Context) => {
  const { mall, member } = context
  const request = requestOf(context)
  const basket = basketOf(mall, member, request)
  if (!basket.stores.length) refuse('请选择要购买的商品')
  if (basket.stores.some(({ store }) => isShut(store))) refuse('店铺已打烊，暂不接受下单')
  const quote = quoteOf(mall, member, basket, request)
  const orders = newOrders(mall, member, basket, quote, request)
  const { payUntil, liveId } = orders[0]

  const isShort = basket.stores.some(({ items }) => items.some(({ goods, product, num }) => goods.state !== 3 || stockOf(mall, product) < num))
  const isFar = quote.parts.some((part) => part.deliverMethod === 1) && undeliverable(mall, basket, request.addressId).length > 0
  const failure = isShort ? '商品库存不足，下单失败' : isFar ? '该地区暂不支持配送' : undefined
  if (!failure) book(mall, member, orders, basket)
  const { paySn, amount } = openPayment(mall, member, quote.total, () => orders.forEach((order) => paid(mall, order)),
    { payUntil, liveId, failure, ...isFar && { failureState: 261 } })
  for (const order of orders) order.paySn = paySn
  return told('提交成功', { paySn, needPay: amount, ...closedFields(basket) })
}

export const endpoints: Endpoints = {
  'POST v3/business/front/orderOperate/check': check,
  'POST v3/business/front/orderOperate/confirm': confirm,
  'POST v3/business/front/orderOperate/submit': submit,

  'ANY v3/business/front/orderOperate/checkSaleArea': ({ mall, member, data }) => {
    const [productId, number] = (data.products ?? '').split('-')
    const basket = basketOf(mall, member, { ...data, isCart: !productId, productId, number } as OrderRequest)
    const rows = undeliverable(mall, basket, data.addressId)
    return rows.length ? { state: 15, stateValue: '以下产品不支持当前地址配送', productList: rows.map(troubled) } : undefined
  },
}
