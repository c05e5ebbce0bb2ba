import { isAmong } from '@/api/codes/code'
import { GoodsState, PromotionType } from '@/api/codes/goods'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { CartLine, Member, Product } from '../records'
import { cartItems, cartOf, cartPart, cartPrice, isInStock, isValid, type CartItem } from '../rules/cart'
import { findProduct, runningActivity, stockOf } from '../rules/prices'
import { filledCarts, type GoodsNames } from '../seed/carts'
import { specialGoods } from '../seed/specialGoods'
import { change as changeFollows } from './follow'

export const seed = (mall: Mall) => {
  for (const memberId of Object.keys(filledCarts)) fill(mall, Number(memberId))
  mall.mergeGuestCart = (member, lines) => {
    for (const { productId, buyNum, isLive } of lines) put(mall, member, findProduct(mall, productId)?.product, Number(buyNum), Number(isLive) || undefined)
  }
}

/** Adds a product to the cart, or raises its quantity if it is already there. */
const put = (mall: Mall, member: Member, product: Product | undefined, buyNum: number, liveId?: number) => {
  if (!product) return
  const now = mall.clock.now()
  const shownPrice = cartPrice(mall, product, member)
  const known = mall.cartLines.find((line) => line.memberId === member.memberId && line.productId === product.productId)
  const cartId = known?.cartId ?? Math.max(0, ...mall.cartLines.map((line) => line.cartId)) + 1
  const line: CartLine = {
    ...known, cartId, memberId: member.memberId, productId: product.productId, isChecked: true, addedAt: now, shownPrice,
    buyNum: (known?.buyNum ?? 0) + buyNum,
    ...liveId && { liveId },
  }
  mall.cartLines = [line, ...mall.cartLines.filter((row) => row !== known)]
}

const fill = (mall: Mall, memberId: number, names: GoodsNames = filledCarts[memberId] ?? filledCarts[3]) => {
  const member = mall.members.find((row) => row.memberId === memberId)!
  for (const [name, buyNum] of names) put(mall, member, findProduct(mall, specialGoods[name].products[0].productId)?.product, buyNum)
}

const add = ({ mall, member, data }: Context) => {
  const { goods, product } = findProduct(mall, data.productId) ?? refuse('商品不存在或已删除')
  const number = Number(data.number)
  if (!(number > 0)) refuse('请选择购买数量')
  if (goods.state !== GoodsState.OnSale) refuse('商品已下架')
  if (isAmong(runningActivity(mall, goods)?.promotionType, PromotionType.Presale, PromotionType.LadderGroup)) refuse('该商品请直接购买')
  const inCart = mall.cartLines.find((line) => line.memberId === member.memberId && line.productId === product.productId)?.buyNum ?? 0
  if (inCart + number > stockOf(mall, product)) refuse('库存不足')
  put(mall, member, product, number, Number(data.liveId || data.isLive) || undefined)
  return told('加入购物车成功！')
}

/** Returns the requested cart. Saves the displayed prices, and unchecks lines that can't be ordered. */
const shown = ({ mall, member, data }: Context) => {
  for (const item of cartItems(mall, member, cartPart(data))) {
    item.line.shownPrice = cartPrice(mall, item.product, member)
    item.line.isChecked &&= isValid(item) && isInStock(mall, item)
  }
  return cartOf(mall, member, cartPart(data))
}

const asked = ({ mall, member, data }: Context) => {
  const ids = (data.cartIds ?? data.cartId ?? '').split(',').map(Number)
  return mall.cartLines.filter((line) => line.memberId === member.memberId && ids.includes(line.cartId))
}

const remove = (mall: Mall, lines: CartLine[]) => void (mall.cartLines = mall.cartLines.filter((line) => !lines.includes(line)))

const changeNum = (context: Context) => {
  const { mall, data } = context
  const [line] = asked(context)
  if (!line) refuse('购物车中没有该商品')
  const number = Number(data.number)
  if (!(number >= 1)) refuse('购买数量不能小于1')
  if (number > stockOf(mall, findProduct(mall, line.productId)!.product)) refuse('库存不足')
  line.buyNum = number
  return told('修改成功', shown(context))
}

const invalid = (mall: Mall, items: CartItem[]) =>
  items.filter((item) => !isValid(item) || (item.line.isChecked && !isInStock(mall, item))).map(({ line }) => line)

export const endpoints: Endpoints = {
  'POST v3/business/front/cart/add': add,
  'GET v3/business/front/cart/cartList': shown,
  'GET v3/business/front/cart/cartNum': ({ mall, member, data }) => cartItems(mall, member, cartPart(data)).filter(isValid).length,
  'POST v3/business/front/cart/changeNum': changeNum,

  'POST v3/business/front/cart/checkedCarts': (context) => {
    for (const line of asked(context)) line.isChecked = context.data.checked === '1'
    return shown(context)
  },
  'POST v3/business/front/cart/deleteCarts': (context) => {
    remove(context.mall, asked(context))
    return told('删除成功', shown(context))
  },
  'POST v3/business/front/cart/moveToCollection': (context) => {
    const { mall, member } = context
    const lines = asked(context)
    changeFollows(mall.followedGoods, member, lines.map((line) => line.productId).join(), true)
    remove(mall, lines)
    return told('收藏成功', shown(context))
  },
  'POST v3/business/front/cart/changePromotion': (context) => {
    for (const line of asked(context)) line.reductionId = Number(context.data.promotionId)
    return shown(context)
  },
  // Requests from the checkout have no `cartIds`. They remove all lines that can't be ordered.
  'POST v3/business/front/cart/emptyInvalid': (context) => {
    const { mall, member, data } = context
    remove(mall, data.cartIds ? asked(context) : invalid(mall, cartItems(mall, member, cartPart(data))))
    return told('清除成功')
  },
}

export const actions: Actions = {
  fillCart: {
    label: '装满购物车（各种情形的商品）',
    fields: { memberId: '1' },
    run: (mall, { memberId }) => fill(mall, Number(memberId), filledCarts[3]),
  },
  price: {
    label: '商品改价',
    fields: { productId: '200101', price: '88' },
    run: (mall, { productId, price }) => void ((findProduct(mall, productId) ?? refuse('没有该商品')).product.price = Number(price)),
  },
  stock: {
    label: '修改库存',
    fields: { productId: '200101', stock: '0' },
    run: (mall, { productId, stock }) => void ((findProduct(mall, productId) ?? refuse('没有该商品')).product.stock = Number(stock)),
  },
  shelve: {
    label: '商品上下架（3 在售，4 下架）',
    fields: { goodsId: '2001', state: '4' },
    run: (mall, { goodsId, state }) => void ((mall.goods.find((row) => row.goodsId === Number(goodsId)) ?? refuse('没有该商品')).state = Number(state) as GoodsState),
  },
}
