import type { ChatOrder, OrderProduct } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import { readJson } from '@/utils/attempt'
import { unescapeSigns } from '@/utils/common'

/** What the kinds of messages hold. */
export interface TextBody { content: string }
export interface PictureBody { pic: string, width: number, height: number }
export interface GoodsBody { goodsId?: Id, productId?: Id, goodsImage?: string, goodsName: string, goodsPrice?: Money }
export interface OrderBody extends Omit<GoodsBody, 'goodsId'> {
  orderSn: string
  orderStateValue?: string
  createTime: string
  specValues?: string
  deliverMethod?: number
  shopType?: number
}

const looseBracket = /<(?!\/?[a-z][a-z\d]*(\s+[\w-]+=("[^"]*"|'[^']*'|[^\s"'<>]+))*\s*\/?>)/gi
const looseAnd = /&(?!(#\d+|#x[\da-f]+|[a-z][a-z\d]*);)/gi

/** What somebody has typed goes out as it is: a "<" that begins no tag, and a "&" that begins no sign, are ones that they meant. */
export const textHtml = (content = '') => content.replace(looseAnd, '&amp;').replace(looseBracket, '&lt;')

/** Reads a message's JSON text; one that can't be read holds nothing. */
export const readBody = <Body>(content: unknown): Partial<Body> => {
  const body = typeof content === 'string' ? readJson(content) : content
  return body as Partial<Body> | undefined ?? {}
}

export type GoodsLike = GoodsBody & { defaultProductId?: Id, productPrice?: Money, productImage?: string, productShowPrice?: Money, mainImage?: string }

const ways = {
  card: (row: GoodsLike) => row,
  footprint: (row: GoodsLike) => ({ ...row, goodsPrice: row.productPrice }),
  orderLine: (row: GoodsLike) => ({ ...row, goodsImage: row.productImage, goodsPrice: row.productShowPrice }),
  recommended: (row: GoodsLike) => ({ ...row, productId: row.defaultProductId }),
  storeGoods: (row: GoodsLike) => ({ ...row, goodsImage: row.mainImage }),
}
export type GoodsFrom = keyof typeof ways

/** A goods to send, by where it was found. */
export const goodsBody = (row: GoodsLike, from: GoodsFrom): GoodsBody => {
  const { goodsId, productId, goodsImage, goodsName, goodsPrice } = ways[from](row)
  return { goodsId, productId, goodsImage, goodsName, goodsPrice }
}

type SentOrder = Omit<ChatOrder, 'orderState' | 'orderProductList'>

/** An order to send, with one of its goods. */
export const orderBody = ({ orderSn, orderStateValue, createTime, deliverMethod, shopType }: SentOrder, goods: GoodsBody & { specValues?: string }): OrderBody => {
  const { productId, goodsImage, goodsName, goodsPrice, specValues } = goods
  return { orderSn, orderStateValue, createTime, deliverMethod, shopType, productId, goodsImage, goodsName, goodsPrice, specValues }
}

/** A line of an order list as `orderBody` takes it. */
export const orderLine = (line: OrderProduct) => ({ ...line, goodsImage: line.productImage, goodsPrice: line.productShowPrice })

const signs: Record<number, string> = { 2: '[图片]', 3: '[商品]', 4: '[订单]' }

/** The last message in one line, as a list of conversations shows it. */
export const formatMsgContent = ({ msgType, msgContent }: { msgType: Id, msgContent: unknown }): string => {
  if (Number(msgType) !== 1) return signs[Number(msgType)] ?? ''
  const { content = '' } = readBody<TextBody>(msgContent)
  return unescapeSigns(content.replace(/<img[^>]*>/gi, '[表情]').replace(/<\/?(div|br|span)[^>]*>/gi, ''))
}

/** Width and height of a picture on the screen, in rpx. */
export const pictureBox = ({ width, height }: Partial<PictureBody>) => {
  const [wide, high] = [Number(width) || 300, Number(height) || 300]
  return wide > 300 ? { width: 300, height: Math.round(high / wide * 300) } : { width: wide, height: high }
}
