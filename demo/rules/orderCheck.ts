import { AnswerState } from '@/api/codes/answer'
import { OrderProblem } from '@/api/codes/business'
import { GoodsState, PromotionType } from '@/api/codes/goods'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Activity, Member } from '../records'
import type { Basket, Item, OrderRequest } from './basket'
import { mostOf } from './limits'
import { stockOf } from './prices'
import { imageOf, specText } from './specs'

/** Goods with a problem, in the format of the checkout's error message. */
export const troubled = ({ goods, product, num, price, cartId }: Item) =>
  ({ image: imageOf(goods, product), goodsName: goods.goodsName, specValues: specText(goods, product), price, buyNum: num, cartId })

const except = (state: OrderProblem, stateValue: string, items: Item[], more: object = {}): never =>
  refuse(stateValue, AnswerState.OrderException, { state, stateValue, productList: items.map(troubled), ...more })

/** Maximum number of pieces in this order. Promotions have their own limit. */
const mostHere = (mall: Mall, member: Member, { goods }: Item, { activity }: Basket) => Math.min(mostOf(mall, goods, member), activity?.buyLimit || Infinity)

/** Lowers quantities to the purchase limit, and returns the changed lines. */
const lower = (mall: Mall, member: Member, items: Item[], basket: Basket) => items.map((item) => {
  const effectiveNum = mostHere(mall, member, item, basket)
  const line = mall.cartLines.find((row) => row.cartId === item.cartId)
  if (line && effectiveNum) line.buyNum = effectiveNum
  if (line && !effectiveNum) line.isChecked = false
  item.num = effectiveNum
  return { cartId: item.cartId, productId: item.product.productId, effectiveNum }
})

/** Whether the team that the buyer wants to join is full or has expired. */
const isOver = (mall: Mall, activity?: Activity, spellTeamId?: unknown) => {
  if (!Number(spellTeamId) || activity?.promotionType !== PromotionType.GroupBuying) return false
  const team = activity.teams.find((row) => row.spellTeamId === Number(spellTeamId))
  return !team || team.members.length >= activity.size || team.endTime <= mall.clock.now()
}

/** Refuses an order if its goods are unavailable or have changed. The error response names the problem and the goods. */
export const checkGoods = (mall: Mall, member: Member, basket: Basket, request: OrderRequest) => {
  const { stores, type, activity } = basket
  const items = stores.flatMap((part) => part.items)
  if (!items.length) refuse('请选择要购买的商品')

  // If some goods are still available, the app offers to order only these.
  const off = items.filter(({ goods }) => goods.state !== GoodsState.OnSale)
  if (off.length) except(off.length < items.length ? OrderProblem.InvalidGoods : OrderProblem.Blocked, '部分商品已失效，无法购买', off)
  const short = items.filter(({ product, num }) => stockOf(mall, product) < num)
  if (short.length) except(short.length < items.length ? OrderProblem.InvalidProducts : OrderProblem.BlockedGoods, '商品库存不足', short)

  const isChanged = Number(request.promotionType) > 0 && Number(request.promotionType) !== type
  if (isChanged || isOver(mall, activity, request.spellTeamId)) except(OrderProblem.PromotionChanged, '商品促销信息发生变化', items)

  const tooMany = items.filter((item) => item.num > mostHere(mall, member, item, basket))
  if (tooMany.length) {
    const adjustmentList = request.autoAdjustLimitQuantity ? lower(mall, member, tooMany, basket) : []
    const isBuyable = !request.isCart && adjustmentList.some((row) => row.effectiveNum)
    if (!isBuyable) except(OrderProblem.LimitExceeded, '商品超出限购数量', tooMany, { limitAdjusted: adjustmentList.length > 0, adjustmentList })
  }

  const dearer = items.filter(({ shownPrice, price }) => shownPrice !== undefined && shownPrice !== price)
  for (const { cartId, price } of dearer) {
    const line = mall.cartLines.find((row) => row.cartId === cartId)
    if (line) line.shownPrice = price
  }
  if (dearer.length) except(OrderProblem.PriceChanged, '商品价格发生变化', dearer)
}
