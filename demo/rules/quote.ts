import { DeliverMethod, DepositState } from '@/api/codes/business'
import { ShopType } from '@/api/codes/goods'
import { CouponType } from '@/api/codes/promotion'
import type { Mall } from '../mall'
import type { Coupon, Member, MemberCoupon, OrderSums, Reduction, Store } from '../records'
import { pathOf } from '../seed/categories'
import { dayText } from '../time'
import type { Basket, Item, OrderRequest, StoreChoice } from './basket'
import { couponContent } from './coupons'
import { couponOff, reductionOff } from './discounts'
import { shareOut, total, yuan } from './money'

/** A coupon that the order could use. */
export interface Offer { coupon: Coupon, copy: MemberCoupon, off: number, checked: boolean, isPromise?: true }

export interface Part {
  store: Store
  items: Item[]
  choice?: StoreChoice
  deliverMethod: DeliverMethod
  coupons: Offer[]
  /** Ids of free gifts. */
  gifts: number[]
  sums: OrderSums
}

/** Price of a checkout, split by store. */
export interface Quote {
  parts: Part[]
  platformCoupons: Offer[]
  freightCoupons: Offer[]
  /** Points that the member can use, with those of an earlier attempt at the same final payment. */
  memberIntegral: number
  integral: number
  integralList: number[]
  total: number
}

const codesOf = (text?: string) => (text ?? '').split(',').filter(Boolean)
export const sumOf = (items: Item[]) => total(items.map(({ price, num }) => price * num))

const isFor = ({ goodsIds, categoryIds }: Coupon, { goods }: Item) =>
  (goodsIds?.includes(goods.goodsId) ?? true) && (categoryIds ? pathOf(goods).some((row) => categoryIds.includes(row.categoryId)) : true)

/**
 * The member's coupons that are valid for these goods, the highest discount first. `storeId` 0: coupons of the mall. With `fee`, the freight: only freight coupons.
 * `orderSn` is the order whose final payment is due. The coupons of an earlier attempt to pay it are offered again.
 */
const offers = (mall: Mall, member: Member, orderSn: string | undefined, storeId: number, items: Item[], fee?: number): Offer[] => {
  const now = mall.clock.now()
  return mall.memberCoupons
    .filter((copy) => copy.memberId === member.memberId && (!copy.usedAt || orderSn && copy.orderSn === orderSn))
    .map((copy) => ({ copy, coupon: mall.coupons.find((row) => row.couponId === copy.couponId)! }))
    .filter(({ coupon }) => coupon.storeId === storeId && coupon.startTime <= now && now < coupon.endTime && (coupon.couponType === CouponType.Freight) === (fee !== undefined))
    .flatMap(({ copy, coupon }) => {
      const sum = sumOf(items.filter((item) => isFor(coupon, item)))
      // Offers the coupon for a free product even before the order contains the product: choosing the coupon adds it.
      if (!sum && coupon.freeFor && items.some(({ goods }) => goods.storeId === coupon.freeFor)) return [{ copy, coupon, off: coupon.value, checked: false, isPromise: true }]
      return sum && sum >= coupon.limit ? [{ copy, coupon, off: couponOff(coupon, copy, fee ?? sum), checked: false }] : []
    })
    .sort((a, b) => b.off - a.off)
}

/** Selects the coupons that the buyer has chosen, or with `best` the one with the highest discount. */
const pick = (rows: Offer[], codes: string[], best: boolean) => {
  const usable = rows.filter((row) => !row.isPromise)
  for (const row of usable) row.checked = best ? row === usable[0] && row.off > 0 : codes.includes(row.copy.couponCode)
  return rows
}

const fullDiscount = (items: Item[]) => {
  const groups = new Map<Reduction, Item[]>()
  for (const item of items) if (item.reduction) groups.set(item.reduction, [...groups.get(item.reduction) ?? [], item])
  return total([...groups].map(([reduction, rows]) => reductionOff(reduction, sumOf(rows), rows.reduce((sum, { num }) => sum + num, 0))))
}

const giftsOf = (items: Item[]) => [...new Set(items.map((item) => item.reduction))]
  .flatMap((reduction) => reduction?.gift && sumOf(items.filter((item) => item.reduction === reduction)) >= reduction.gift.full ? reduction.gift.productId : [])

const feeOf = (store: Store, items: Item[], deliverMethod: number, hasPlace: boolean, sum: number) => {
  if (deliverMethod === DeliverMethod.Pickup || items.every(({ goods }) => goods.isVirtual)) return 0
  if (store.shopType === ShopType.SameCity) return store.freeDeliveryFrom && sum >= store.freeDeliveryFrom ? 0 : store.deliveryFee
  return hasPlace ? Math.max(...items.map(({ goods }) => goods.freight)) : 0
}

/** Amounts of points that the buyer can choose to use. The settings limit them to a share of the price. */
const pointSteps = ({ settings }: Pick<Mall, 'settings'>, sum: number): number[] => {
  const ratio = Number(settings.integral_conversion_ratio)
  const most = Math.floor(sum * Number(settings.integral_max_deduct_rate) / 100)
  if (settings.integral_cash_out_is_enable !== '1' || sum < Number(settings.integral_use_lowest_amount)) return []
  return [1, 2, 5, 10, 20, 50, 100, 200, 500, most].filter((step, index, all) => step > 0 && step <= most && all.indexOf(step) === index).map((step) => step * ratio)
}

export const quoteOf = (mall: Mall, member: Member, { stores, stage }: Basket, request: OrderRequest): Quote => {
  const choices = request.storeInfoList ?? []
  const mayChoose = Number(request.source) === 1 && !request.platformCouponCode && !request.couponFreightCode && !choices.some((row) => row.storeCouponCode)
  const isDeposit = stage === DepositState.DepositDue
  const { orderSn } = request
  const memberIntegral = member.integral + (mall.orders.find((row) => orderSn && row.orderSn === orderSn)?.integral ?? 0)

  const parts = stores.map(({ store, items }): Part => {
    const choice = choices.find((row) => Number(row.storeId) === store.storeId)
    const deliverMethod = Number(choice?.deliverMethod) as 1 | 2 | 3 || (store.shopType === ShopType.SameCity ? DeliverMethod.SameCity : DeliverMethod.Express)
    const coupons = isDeposit ? [] : pick(offers(mall, member, orderSn, store.storeId, items), codesOf(choice?.storeCouponCode).slice(0, 1), mayChoose)
    const goodsAmount = sumOf(items)
    const off = fullDiscount(items)
    const originalFee = isDeposit ? 0 : feeOf(store, items, deliverMethod, Boolean(request.addressId), goodsAmount)
    const storeVoucher = Math.min(yuan(goodsAmount - off), total(coupons.filter((row) => row.checked).map((row) => row.off)))
    return {
      store, items, choice, deliverMethod, coupons, gifts: giftsOf(items),
      sums: { goodsAmount, fullDiscount: off, storeVoucher, platformVoucher: 0, integralCash: 0, originalFee, freightVoucher: 0, total: 0 },
    }
  })

  const allItems = parts.flatMap((part) => part.items)
  const leftOf = ({ sums }: Part) => yuan(sums.goodsAmount - sums.fullDiscount - sums.storeVoucher - sums.platformVoucher - sums.integralCash)
  const lefts = () => parts.map(leftOf)

  const platformCoupons = isDeposit ? [] : pick(offers(mall, member, orderSn, 0, allItems), codesOf(request.platformCouponCode).slice(0, 1), mayChoose)
  const voucher = Math.min(total(lefts()), platformCoupons.find((row) => row.checked)?.off ?? 0)
  shareOut(voucher, lefts()).forEach((share, index) => void (parts[index].sums.platformVoucher = share))

  const isSameCity = stores.some(({ store }) => store.shopType === ShopType.SameCity)
  const integralList = isDeposit || isSameCity ? [] : pointSteps(mall, total(lefts()))
  const integral = Math.min(Number(request.integral) || 0, memberIntegral, integralList.at(-1) ?? 0)
  shareOut(yuan(integral / Number(mall.settings.integral_conversion_ratio)), lefts()).forEach((share, index) => void (parts[index].sums.integralCash = share))

  const fees = parts.map((part) => part.sums.originalFee)
  const freightOffers = parts.flatMap(({ store, items, sums }) => sums.originalFee ? offers(mall, member, orderSn, store.storeId, items, sums.originalFee) : [])
  const freightCoupons = isDeposit || isSameCity || !total(fees)
    ? []
    : pick([...freightOffers, ...offers(mall, member, orderSn, 0, allItems, total(fees))], codesOf(request.couponFreightCode), mayChoose)
  const freightOff = Math.min(total(fees), total(freightCoupons.filter((row) => row.checked).map((row) => row.off)))
  shareOut(freightOff, fees).forEach((share, index) => void (parts[index].sums.freightVoucher = share))

  for (const part of parts) part.sums.total = yuan(leftOf(part) + part.sums.originalFee - part.sums.freightVoucher)
  return { parts, platformCoupons, freightCoupons, memberIntegral, integral, integralList, total: total(parts.map((part) => part.sums.total)) }
}

/** A coupon in the format of the checkout. */
export const offerRow = ({ coupon, copy, off, checked }: Offer) => ({
  couponCode: copy.couponCode,
  couponType: coupon.couponType,
  value: copy.value ?? (coupon.value || undefined),
  content: couponContent(coupon),
  useTime: `${dayText(coupon.startTime)}~${dayText(coupon.endTime)}`,
  description: coupon.rules ?? '',
  discount: off,
  checked,
})
