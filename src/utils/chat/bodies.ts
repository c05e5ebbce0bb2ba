import type { ChatOrder, DeliverMethod, OrderProduct } from '@/api/business'
import { MsgType } from '@/api/codes/helpdesk'
import type { Id, Money, ShopType } from '@/api/goods'
import { readJson } from '@/utils/attempt'
import { unescapeSigns } from '@/utils/common'

/** Contents of chat messages: one interface for each message type. */
export interface TextBody { content: string }
export interface PictureBody { pic: string, width: number, height: number }
export interface GoodsBody { goodsId?: Id, productId?: Id, goodsImage?: string, goodsName: string, goodsPrice?: Money }
export interface OrderBody extends Omit<GoodsBody, 'goodsId'> {
  orderSn: string
  orderStateValue?: string
  createTime: string
  specValues?: string
  deliverMethod?: DeliverMethod
  shopType?: ShopType
}

const brackets = /<(\/?([a-z][a-z\d]*)(\s+[\w-]+=("[^"]*"|'[^']*'|[^\s"'<>]+))*\s*\/?>)?/gi
const looseAnd = /&(?!(#\d+|#x[\da-f]+|[a-z][a-z\d]*);)/gi

/** Whether a word in angle brackets is a tag of HTML. A single capital letter is a typed text, such as the size in "<S>". */
const isTag = (name = '') => /[a-z]|../.test(name) && !(document.createElement(name) instanceof HTMLUnknownElement)

/** Escapes each "<" that begins no tag and each "&" that begins no entity, so that a text appears as it was typed. */
export const textHtml = (content = '') =>
  content.replace(looseAnd, '&amp;').replace(brackets, (run, _rest, name?: string) => isTag(name) ? run : run.replace('<', '&lt;'))

/** Parses a message's JSON; an empty record when it is malformed. */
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

/** Builds a goods message from a record, whose fields depend on its source. */
export const goodsBody = (row: GoodsLike, from: GoodsFrom): GoodsBody => {
  const { goodsId, productId, goodsImage, goodsName, goodsPrice } = ways[from](row)
  return { goodsId, productId, goodsImage, goodsName, goodsPrice }
}

type SentOrder = Omit<ChatOrder, 'orderState' | 'orderProductList'>

/** Builds an order message with one of the order's goods. */
export const orderBody = ({ orderSn, orderStateValue, createTime, deliverMethod, shopType }: SentOrder, goods: GoodsBody & { specValues?: string }): OrderBody => {
  const { productId, goodsImage, goodsName, goodsPrice, specValues } = goods
  return { orderSn, orderStateValue, createTime, deliverMethod, shopType, productId, goodsImage, goodsName, goodsPrice, specValues }
}

/** Renames the fields of an order's line for `orderBody`. */
export const orderLine = (line: OrderProduct) => ({ ...line, goodsImage: line.productImage, goodsPrice: line.productShowPrice })

const signs: Partial<Record<MsgType, string>> = { [MsgType.Picture]: '[图片]', [MsgType.Goods]: '[商品]', [MsgType.Order]: '[订单]' }

/** The last message in one line, for the list of conversations. */
export const formatMsgContent = ({ msgType, msgContent }: { msgType: MsgType, msgContent: unknown }): string => {
  if (msgType !== MsgType.Text) return signs[msgType] ?? ''
  const { content = '' } = readBody<TextBody>(msgContent)
  return unescapeSigns(content.replace(/<img[^>]*>/gi, '[表情]').replace(/<\/?(div|br|span)[^>]*>/gi, ''))
}

/** Width and height of a picture on the screen, in rpx. */
export const pictureBox = ({ width, height }: Partial<PictureBody>) => {
  const [wide, high] = [Number(width) || 300, Number(height) || 300]
  return wide > 300 ? { width: 300, height: Math.round(high / wide * 300) } : { width: wide, height: high }
}
