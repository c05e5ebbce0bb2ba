import { isAmong } from '@/api/codes/code'
import { GoodsState, PromotionType, ShopType } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { CartLine, Goods, Member, Product, Reduction, Store } from '../records'
import { receiveState, storeCoupons } from './coupons'
import { reductionOff } from './discounts'
import { limitsOf } from './limits'
import { total } from './money'
import { findProduct, priceOf, runningActivity, stockOf, superState } from './prices'
import { reductionsOf, reductionTexts } from './reductions'
import { imageOf, specText } from './specs'

export type Scene = 'normal' | 'o2o'

/** Cart of all ordinary stores, of all same-city stores, or of a single same-city store (`storeId`). */
export interface CartPart { scene: Scene, storeId: number }

export const cartPart = (data: Record<string, string>): CartPart =>
  ({ scene: data.cartScene === 'o2o' ? 'o2o' : 'normal', storeId: data.cartScene === 'o2o' ? Number(data.storeId) || 0 : 0 })

/** A cart line with its goods, product and store. */
export interface CartItem { line: CartLine, goods: Goods, product: Product, store: Store }

/** Price per piece in the cart. Deposits and group buying prices are available only on the product page. */
export const cartPrice = (mall: Mall, product: Product, member?: Member) => {
  const { goods } = findProduct(mall, product.productId)!
  const isDeposit = isAmong(runningActivity(mall, goods)?.promotionType, PromotionType.Presale, PromotionType.LadderGroup)
  return isDeposit ? product.price : priceOf(mall, product, member, 'alone')
}

/** The member's lines of a cart, the newest first. */
export const cartItems = (mall: Mall, member: Member, { scene, storeId }: CartPart): CartItem[] =>
  mall.cartLines
    .filter((line) => line.memberId === member.memberId)
    .flatMap((line) => {
      const found = findProduct(mall, line.productId)
      const store = found && mall.stores.find((row) => row.storeId === found.goods.storeId)
      return found && store ? [{ line, ...found, store }] : []
    })
    .filter(({ store }) => store.shopType === (scene === 'o2o' ? ShopType.SameCity : ShopType.Ordinary) && (!storeId || store.storeId === storeId))

export const isValid = ({ goods }: CartItem) => goods.state === GoodsState.OnSale
export const isInStock = (mall: Mall, { line, product }: CartItem) => stockOf(mall, product) >= line.buyNum
/** Whether the checkout includes the line. */
export const isChosen = (mall: Mall, item: CartItem) => item.line.isChecked && isValid(item) && isInStock(mall, item)

/** The store's reduction that applies to a cart line: the one chosen by the buyer, or the first. */
export const reductionFor = (mall: Mall, goods: Goods, chosen?: number): Reduction | undefined => {
  const all = reductionsOf(mall, goods).filter((row) => row.levels.length)
  return all.find((row) => row.promotionId === chosen) ?? all[0]
}

const lineRow = (mall: Mall, member: Member, item: CartItem) => {
  const { line, goods, product } = item
  const price = cartPrice(mall, product, member)
  const reduction = reductionFor(mall, goods, line.reductionId)
  return {
    cartId: line.cartId,
    goodsId: goods.goodsId,
    productId: product.productId,
    storeId: goods.storeId,
    goodsName: goods.goodsName,
    goodsBrief: goods.goodsBrief,
    productImage: imageOf(goods, product),
    specValues: specText(goods, product),
    productPrice: price,
    superPrice: product.superPrice,
    isSupper: superState(member, mall.clock.now()) === 1 && price === product.superPrice,
    buyNum: line.buyNum,
    productStock: stockOf(mall, product),
    productState: isInStock(mall, item) ? 1 : 3,
    isChecked: isChosen(mall, item) ? 1 : 0,
    ...reduction && { promotionId: reduction.promotionId, promotionType: reduction.promotionType },
    promotionList: reductionsOf(mall, goods).filter((row) => row.levels.length).map((row) => ({
      promotionId: row.promotionId,
      promotionType: row.promotionType,
      goodsPromotionId: row.promotionId * 10_000 + goods.goodsId % 10_000,
      promotionDes: reductionTexts(row).join('，'),
    })),
    ...limitsOf(mall, goods, member),
    liveId: line.liveId ?? 0,
  }
}

const sumOf = (mall: Mall, member: Member, items: CartItem[]) =>
  total(items.map(({ line, product }) => cartPrice(mall, product, member) * line.buyNum))

/** Description of a reduction in the cart, with the amount that it saves on the checked lines. */
const progress = (mall: Mall, member: Member, reduction: Reduction | undefined, items: CartItem[]) => {
  if (!reduction) return ''
  const chosen = items.filter((item) => isChosen(mall, item))
  const off = reductionOff(reduction, sumOf(mall, member, chosen), chosen.reduce((sum, { line }) => sum + line.buyNum, 0))
  return reductionTexts(reduction).join('，') + (off ? `，已减<${off}>元` : '')
}

const group = <T, Key>(rows: T[], keyOf: (row: T) => Key) => {
  const groups = new Map<Key, T[]>()
  for (const row of rows) groups.set(keyOf(row), [...groups.get(keyOf(row)) ?? [], row])
  return [...groups]
}

const sameCityFields = (store: Store, sum: number) => ({
  deliveryMethod: store.deliveryMethods.join(','),
  totalAmount: sum,
  goodsMinDeliveryPrice: store.minDeliveryPrice,
  selfAmountLimit: store.selfAmountLimit,
  ...store.freeDeliveryFrom && {
    o2oEstimatedDeliveryFee: sum >= store.freeDeliveryFrom ? 0 : store.deliveryFee,
    o2oFreeDeliveryRemainAmount: Math.max(0, total([store.freeDeliveryFrom, -sum])),
    o2oFreeDeliveryThreshold: store.freeDeliveryFrom,
  },
})

const allChecked = (mall: Mall, items: CartItem[]) => {
  const free = items.filter((item) => isInStock(mall, item))
  return free.length > 0 && free.every(({ line }) => line.isChecked)
}

/** A cart as all cart endpoints return it. */
export const cartOf = (mall: Mall, member: Member, part: CartPart) => {
  const items = cartItems(mall, member, part)
  const valid = items.filter(isValid)
  const chosen = valid.filter((item) => isChosen(mall, item))
  const sum = sumOf(mall, member, chosen)
  return {
    storeCartGroupList: group(valid, ({ store }) => store).map(([store, lines]) => ({
      storeId: store.storeId,
      storeName: store.storeName,
      checkedAll: allChecked(mall, lines),
      lackAll: lines.every((item) => !isInStock(mall, item)),
      hasCoupon: storeCoupons(mall, store.storeId).some((coupon) => receiveState(mall, coupon, member) === 1),
      promotionCartGroupList: group(lines, ({ goods, line }) => reductionFor(mall, goods, line.reductionId)).map(([reduction, cartList]) => ({
        promotionDes: progress(mall, member, reduction, cartList),
        cartList: cartList.map((item) => lineRow(mall, member, item)),
      })),
      ...store.shopType === ShopType.SameCity && sameCityFields(store, sumOf(mall, member, lines.filter((item) => isChosen(mall, item)))),
    })),
    invalidList: items.filter((item) => !isValid(item)).map((item) => lineRow(mall, member, item)),
    totalAmount: sum,
    goodsAmount: sum,
    totalCheck: chosen.length,
    checkedAll: allChecked(mall, valid),
    isShowCollectBtn: part.scene === 'normal',
  }
}
