import { Calculation, DeliverMethod, DepositState, PresaleType, type OrderCheckBody, type OrderConfirmBody, type OrderGoods, type OrderSubmitBody, type StoreInfo } from '@/api/business'
import { GoodsKind, PromotionType, type Money } from '@/api/goods'
import { writtenOn } from '@/components/checkout/addresses'
import { getOrderFrom } from '@/components/checkout/orderFrom'
import { deliverMethodOf, needsPickupTime, type Order, type OrderGroup, type StoreTime } from './order'
import { pickupTexts } from './sameCity'
import { timeText } from './times'

/** Type of request: price calculation, check or submission. */
type Mode = 'confirm' | 'check' | 'submit'

/** Message about a missing choice, returned instead of a request's body. */
export type Refusal = string
export const isRefusal = (value: unknown): value is Refusal => typeof value === 'string'

/** Whether the page shows the section on delivery and pickup by a same-city store. It is hidden for virtual goods that aren't redeemed in the store. */
export const hasStoreBlock = ({ isVG, allData }: Order) => isVG === GoodsKind.Physical || allData?.verifyInfo?.isNeedVerify === 1

const pickupTimeOf = (order: Order): Refusal | Partial<StoreInfo> => {
  const { storeTime, isVG } = order
  if (!hasStoreBlock(order)) return {}
  const { choose, anyTime } = pickupTexts(isVG)
  // Without a choice of times on the page, the order gets no particular time: the buyer would come at a time they have never seen.
  if (!needsPickupTime(order)) return { pickupTime: anyTime }
  return storeTime?.startTime ? { pickupTime: timeText(storeTime), ...slotOf(storeTime) } : choose
}

const slotOf = ({ day, startTime, endTime }: StoreTime) => ({ day, startTime, endTime: endTime || undefined })

const deliveryTimeOf = ({ storeTime }: Order, mode: Mode): Refusal | Partial<StoreInfo> => {
  if (storeTime?.immediateDelivery) return {}
  if (storeTime?.startTime) return { pickupTime: timeText(storeTime), ...slotOf(storeTime) }
  return mode === 'confirm' ? {} : '请选择送达时间'
}

const storeInfoOf = (order: Order, group: OrderGroup, mode: Mode): Refusal | StoreInfo => {
  const deliverMethod = deliverMethodOf(order, group)
  const time = deliverMethod === DeliverMethod.Pickup ? pickupTimeOf(order) : deliverMethod === DeliverMethod.SameCity ? deliveryTimeOf(order, mode) : {}
  if (isRefusal(time)) return time
  return {
    storeId: group.storeId,
    deliverMethod,
    shopType: group.shopType,
    storeCouponCode: group.storeCouponCode || undefined,
    invoiceId: order.invoiceId,
    invoiceContent: order.invoiceId && order.invoice_content,
    remark: group.remark || undefined,
    ...time,
  }
}

/** One entry for each store, or a message about a missing choice. */
const goodsDataParam = (order: Order, mode: Mode): Refusal | StoreInfo[] => {
  const rows = order.goodsData.map((group) => storeInfoOf(order, group, mode))
  return rows.find(isRefusal) ?? rows as StoreInfo[]
}

/** Parameters that select the ordered part of the cart; none for a product bought without the cart. */
export const getCartSceneParams = ({ route: { isCart, cartScene, storeId = 0 } }: Pick<Order, 'route'>) =>
  isCart ? { cartScene, ...cartScene === 'o2o' && { storeId } } : {}

const goodsOf = (order: Order): OrderGoods => {
  const { isCart, productId, numbers } = order.route
  return isCart ? { isCart, ...getCartSceneParams(order) } : { isCart, productId, number: numbers }
}

const isPickedUp = ({ o2o_methodType }: Order) => o2o_methodType === DeliverMethod.Pickup
/** The phone number is sent only if the buyer has seen it on the page. */
export const pickupMobileOf = (order: Order) => isPickedUp(order) && hasStoreBlock(order) ? order.pickupMobile : undefined

const placeOf = ({ orderAddress, route }: Order) =>
  route.isCart && orderAddress?.latitude && orderAddress.longitude ? { latitude: orderAddress.latitude, longitude: orderAddress.longitude } : {}

/** Fields that the requests for calculation, check and submission have in common. */
const partsOf = ({ route, additionalProductId, platformCouponCode }: Order) => ({
  isAloneBuy: route.isAloneBuy,
  spellTeamId: route.spellTeamId,
  liveId: route.liveId,
  ...additionalProductId && { additionalProductId, platformCouponCode, ...!route.isCart && { storeId: route.storeId } },
})

const freightCodeOf = ({ o2o_methodType, couponFreightCode }: Order) => o2o_methodType ? '' : couponFreightCode

export const confirmBody = (order: Order, source: Calculation): OrderConfirmBody => {
  const { route, orderAddress, platformCouponCode, integral } = order
  const storeInfoList = goodsDataParam(order, 'confirm')
  return {
    ...partsOf(order),
    ...!isPickedUp(order) && { addressId: orderAddress?.addressId, ...placeOf(order) },
    ...goodsOf(order),
    ...!route.isCart && { storeId: route.storeId },
    storeInfoList: isRefusal(storeInfoList) ? null : storeInfoList,
    source,
    orderSn: route.orderSn,
    ...route.orderSn && source === Calculation.Update && boughtNow(order),
    platformCouponCode: platformCouponCode || undefined,
    couponFreightCode: freightCodeOf(order) || undefined,
    integral: integral || undefined,
  }
}

/** Price of one piece as shown to the buyer; for a deposit order, the part that is due. */
const shownPrice = ({ goodsData: [group], allData }: Order): Money | undefined => {
  const { promotionType, presellInfo: presale, ladderGroupInfo: ladder } = allData ?? {}
  if (promotionType === PromotionType.LadderGroup) return ladder?.ladderGroupState === DepositState.DepositDue ? ladder.firstPrice : ladder?.secondPrice
  if (promotionType !== PromotionType.Presale || presale?.type === PresaleType.FullPrice) return group?.productList[0]?.price
  return presale?.presellState === DepositState.DepositDue ? presale.firstPrice : presale?.secondPrice
}

const boughtNow = (order: Order): Partial<OrderCheckBody> => {
  const { allData, route, platformCouponCode } = order
  const isAlone = route.isAloneBuy && allData?.promotionType === PromotionType.GroupBuying
  return {
    ...!isAlone && { promotionId: allData?.promotionId, promotionType: allData?.promotionType },
    productPrice: shownPrice(order),
    platformCouponCode,
    couponFreightCode: order.o2o_methodType ? undefined : order.couponFreightCode,
  }
}

const reserveInfoList = ({ virtualPre, isVG, route }: Order) => isVG === GoodsKind.Virtual && !route.orderSn
  ? virtualPre.map(({ reserveName, reserveValue = '', reserveNameId }) => ({ reserveName, reserveValue, reserveNameId }))
  : []

/** Body of the request that checks whether the order can be placed as it stands. */
export const checkBody = (order: Order, autoAdjustLimitQuantity = false): Refusal | OrderCheckBody => {
  const { route, isVG, o2o_methodType, orderAddress } = order
  const storeInfoList = goodsDataParam(order, 'check')
  if (isRefusal(storeInfoList)) return storeInfoList
  return {
    ...partsOf(order),
    ...o2o_methodType === DeliverMethod.SameCity && { ...isVG === GoodsKind.Physical && { addressId: orderAddress?.addressId }, ...placeOf(order) },
    ...goodsOf(order),
    ...!route.isCart && boughtNow(order),
    storeInfoList,
    pickupMobile: pickupMobileOf(order),
    reserveInfoList: isVG === GoodsKind.Virtual ? reserveInfoList(order) : undefined,
    source: order.additionalProductId ? 2 : undefined,
    ...autoAdjustLimitQuantity && { autoAdjustLimitQuantity },
  }
}

export const submitBody = (order: Order): Refusal | OrderSubmitBody => {
  const { route, o2o_methodType, orderAddress, platformCouponCode, checkId, integral } = order
  const storeInfoList = goodsDataParam(order, 'submit')
  if (isRefusal(storeInfoList)) return storeInfoList
  return {
    ...partsOf(order),
    ...!isPickedUp(order) && { addressId: orderAddress?.addressId },
    ...o2o_methodType === DeliverMethod.SameCity && placeOf(order),
    ...goodsOf(order),
    storeInfoList,
    platformCouponCode,
    couponFreightCode: freightCodeOf(order),
    orderFrom: getOrderFrom(),
    reserveInfoList: reserveInfoList(order),
    checkId: route.orderSn ? order.allData?.checkId : checkId,
    pickupMobile: pickupMobileOf(order),
    source: route.orderSn ? 2 : 3,
    orderSn: route.orderSn,
    integral: integral || undefined,
  }
}

const decidedByMall = ['checkId', 'platformCouponCode', 'storeCouponCode', 'couponFreightCode']

/** All choices of the buyer as a text, to detect changes. */
export const choicesOf = (order: Order) =>
  JSON.stringify([order.couponChoices, writtenOn(order.orderAddress), submitBody(order)], (name, value: unknown) => decidedByMall.includes(name) ? undefined : value)

export const isUnchanged = (order: Order) => order.sent?.choices === choicesOf(order)
