import { OrderState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import { GoodsState, ShopType } from '@/api/codes/goods'
import { CommissionState } from '@/api/codes/spreader'
import type { Mall } from '../mall'
import type { Goods, Member, Order, OrderLine, Product } from '../records'
import { topOf } from '../seed/categories'
import { promoterLabels, type Promoter } from '../seed/promoters'
import { total, yuan } from './money'
import { changeBalance } from './payments'
import { activityOf, findProduct } from './prices'

/** A promoter's commission: 5 to 12 percent of the price, depending on the product. */
export const commissionOf = ({ productId, price }: Pick<Product, 'productId' | 'price'>) => yuan(price * (5 + Math.floor(productId / 100) % 8) / 100)

/** Goods that promoters can share: physical goods of ordinary stores, on sale and without a promotion. */
export const promotable = (mall: Mall, labelId?: string): { goods: Goods, product: Product }[] => {
  const shops = new Set(mall.stores.filter(({ shopType }) => shopType === ShopType.Ordinary).map(({ storeId }) => storeId))
  const rows = mall.goods.filter((goods) => goods.state === GoodsState.OnSale && !goods.isVirtual && shops.has(goods.storeId) && !activityOf(mall, goods))
    .map((goods) => ({ goods, product: goods.products[0]! }))
  const label = promoterLabels.find((row) => String(row.labelId) === labelId)
  if (!label) return rows
  const best = [...rows].sort((a, b) => b.goods.sales - a.goods.sales)
  return label.labelId === 1 ? best.slice(0, 45) : best.filter(({ goods }) => topOf(goods).categoryName === label.labelName)
}

export const promoterOf = (mall: Mall, memberId: unknown) => mall.promoters.find((row) => row.memberId === Number(memberId))

/** Member id of a promoter. Links contain it as Base64, scanned codes as a plain number. */
export const readKey = (key: string) => /^\d+$/.test(key) ? Number(key) : Number(Buffer.from(key, 'base64').toString())

/** Commission that a promoter has earned with a product so far. */
const earnedWith = (mall: Mall, { memberId }: Promoter, productId: number) =>
  total(mall.promoterOrders.filter((order) => order.memberId === memberId && order.productId === productId && order.state === CommissionState.Settled).map((order) => order.commission))

/** Goods in the format of the promoters' lists, with the commission that the promoter has earned. */
export const promotedRow = (mall: Mall, productId: number, promoter?: Promoter) => {
  const { goods, product } = findProduct(mall, productId)!
  return {
    productId,
    goodsId: goods.goodsId,
    storeId: goods.storeId,
    goodsName: goods.goodsName,
    goodsBrief: goods.goodsBrief,
    goodsImage: goods.images[0],
    productPrice: product.price,
    commission: commissionOf(product),
    isJoinStore: promoter?.productIds.includes(productId) ?? false,
    commissionSum: promoter && earnedWith(mall, promoter, productId),
  }
}

/** Ids of the products that a promoter has sold, those with the highest commission first. */
export const ranking = (mall: Mall, promoter: Promoter) =>
  [...new Set(mall.promoterOrders.filter((order) => order.memberId === promoter.memberId).map((order) => order.productId))]
    .sort((a, b) => earnedWith(mall, promoter, b) - earnedWith(mall, promoter, a))

/** Money spent and number of orders. Both can be a condition for becoming a promoter. */
export const purchasesOf = (mall: Mall, { memberId }: Member) => {
  const orders = mall.orders.filter((order) => order.memberId === memberId && order.state === OrderState.Completed)
  return { buyAmount: total(orders.map((order) => order.sums.total)), buyNum: orders.length }
}

/** Assigns a member to the promoter whose link was opened, unless the member already has a promoter. */
export const bindGuest = (mall: Mall, { memberId, memberNickName, memberName: name, memberMobile }: Member, key?: string) => {
  const promoter = key && promoterOf(mall, readKey(key))
  const memberName = memberNickName || name
  const isKnown = mall.invitations.some((row) => row.memberName === memberName)
  if (!promoter || !promoter.isSpreader || promoter.memberId === memberId || isKnown) return
  mall.invitations.unshift({
    inviter: String(promoter.memberId), memberName, memberMobile: memberMobile.replace(/(.{3}).{4}/, '$1****'), time: mall.clock.now(),
    get earned() {
      return total(mall.promoterOrders.filter(({ buyer, state }) => buyer === memberName && state === CommissionState.Settled).map(({ commission }) => commission))
    },
  })
}

/** Records the commission for the buyer's promoter. The promoter gets it after the buyer has received the goods. Refunded goods earn no commission. */
export const earnCommission = (mall: Mall, order: Order) => {
  const { memberNickName, memberName } = mall.members.find((row) => row.memberId === order.memberId)!
  const buyer = memberNickName || memberName
  const promoter = promoterOf(mall, mall.invitations.find((row) => row.memberName === buyer)?.inviter)
  const shared = promoter && new Set(promotable(mall).map(({ goods }) => goods.goodsId))
  const lines = order.lines.filter(({ goodsId, isGift }) => shared?.has(goodsId) && !isGift)
  if (!promoter || !lines.length) return
  const isKept = ({ afs }: OrderLine) => afs?.button !== 402
  mall.promoterOrders.unshift({
    orderSn: order.orderSn, memberId: promoter.memberId, buyer, productId: lines[0].productId, amount: order.sums.total, level: 1, time: mall.clock.now(),
    get state() {
      return isAmong(order.state, OrderState.Cancelled, OrderState.Closed) || !lines.some(isKept) ? CommissionState.Invalid
        : order.state === OrderState.Completed ? CommissionState.Settled : CommissionState.Frozen
    },
    get commission() {
      return total((lines.some(isKept) ? lines.filter(isKept) : lines).map((line) => commissionOf(line) * line.num))
    },
  })
}

/** Adjusts the promoter's balance to the current commission of an order: nothing before the buyer has received the goods, less after a refund. */
export const settleCommission = (mall: Mall, { orderSn }: Order) => {
  const row = mall.promoterOrders.find((earned) => earned.orderSn === orderSn)
  if (!row) return
  const due = row.state === CommissionState.Settled ? row.commission : 0
  const change = yuan(due - (row.received ?? 0))
  row.received = due
  const promoter = mall.members.find(({ memberId }) => memberId === row.memberId)!
  if (change) changeBalance(mall, promoter, change, change > 0 ? '推手佣金' : '佣金退回', change > 0 ? '佣金已转入余额' : '订单退款，佣金随之失效')
}
