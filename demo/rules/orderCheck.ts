import { refuse } from '../answer'
import type { Member } from '../areas/member'
import type { Mall } from '../mall'
import type { Basket, Item, OrderRequest } from './basket'
import { mostOf } from './limits'
import { stockOf } from './prices'
import { specText } from './specs'

/** Goods of an exception as the app lists them. */
export const troubled = ({ goods, product, num, price, cartId }: Item) =>
  ({ image: goods.images[0], goodsName: goods.goodsName, specValues: specText(goods, product), price, buyNum: num, cartId })

const except = (state: number, stateValue: string, items: Item[], more: object = {}): never =>
  refuse(stateValue, 267, { state, stateValue, productList: items.map(troubled), ...more })

/** Lowers what is above a purchase limit; answers the lines that it has changed. */
const lower = (mall: Mall, member: Member, items: Item[]) => items.map((item) => {
  const effectiveNum = mostOf(mall, item.goods, member)
  const line = mall.cartLines.find((row) => row.cartId === item.cartId)
  if (line && effectiveNum) line.buyNum = effectiveNum
  if (line && !effectiveNum) line.isChecked = false
  item.num = effectiveNum
  return { cartId: item.cartId, productId: item.product.productId, effectiveNum }
})

/** Refuses an order whose goods can't be had as they were shown: 267 with the kind and the goods. */
export const checkGoods = (mall: Mall, member: Member, { stores, type }: Basket, request: OrderRequest) => {
  const items = stores.flatMap((part) => part.items)
  if (!items.length) refuse('请选择要购买的商品')

  // With something left to order the buyer may take the rest out and go on.
  const off = items.filter(({ goods }) => goods.state !== 3)
  if (off.length) except(off.length < items.length ? 2 : 1, '部分商品已失效，无法购买', off)
  const short = items.filter(({ product, num }) => stockOf(mall, product) < num)
  if (short.length) except(short.length < items.length ? 4 : 3, '商品库存不足', short)

  if (Number(request.promotionType) && Number(request.promotionType) !== type) except(5, '商品促销信息发生变化', items)

  const tooMany = items.filter(({ goods, num }) => num > mostOf(mall, goods, member))
  if (tooMany.length) {
    const adjustmentList = request.autoAdjustLimitQuantity ? lower(mall, member, tooMany) : []
    const isBuyable = !request.isCart && adjustmentList.some((row) => row.effectiveNum)
    if (!isBuyable) except(6, '商品超出限购数量', tooMany, { limitAdjusted: adjustmentList.length > 0, adjustmentList })
  }

  const dearer = items.filter(({ shownPrice, price }) => shownPrice !== undefined && shownPrice !== price)
  for (const { cartId, price } of dearer) {
    const line = mall.cartLines.find((row) => row.cartId === cartId)
    if (line) line.shownPrice = price
  }
  if (dearer.length) except(7, '商品价格发生变化', dearer)
}
