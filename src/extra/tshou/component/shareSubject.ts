import type { Id, Money } from '@/api/goods'
import type { ActivityInfo } from '@/components/goodsPage/activity'
import type { PosterInfo } from '@/components/kvr_poster/drawPoster'
import config from '@/config'
import { weBtoa } from '@/utils/base'
import { getPartNumber } from '@/utils/common'
import { imageUrl } from '@/utils/imageUrl'
import { activityPrice } from './activityPrice'

/** Data to share: a goods row, the details of goods, or the promoter's own shop. */
export interface ShareSubject {
  productId?: Id
  goodsId?: Id
  goodsName?: string
  goodsBrief?: string
  goodsImage?: string
  productImage?: string
  shareImage?: string
  productPrice?: Money
  shareLink?: string
  defaultProduct?: { productId?: Id, productPrice: Money, marketPrice?: Money, goodsPics?: string[], activity?: ActivityInfo }
}

export const productOf = ({ defaultProduct, productId }: ShareSubject) => defaultProduct ? defaultProduct.productId : productId

/** URL parameter with the promoter's key. Users who open such a link are assigned to the promoter. */
const keyOf = (memberId: Id | undefined) => memberId ? `&u=${weBtoa(memberId)}` : ''

/** Adds the promoter's key to a link to goods, if the server has sent the link without the key. */
export const withKey = (link: string | undefined, memberId: Id | undefined) =>
  !link || /[?&]u=/.test(link) ? link : link + (link.includes('?') ? keyOf(memberId) : keyOf(memberId).replace('&', '?'))

const priceText = (price: Money | undefined) => `¥${getPartNumber(price, 'all')}`

export const posterOf = (subject: ShareSubject, memberId: Id | undefined): PosterInfo => {
  const { defaultProduct: product, goodsId, goodsName, goodsBrief, goodsImage, productImage, shareImage, productPrice } = subject
  const image = product ? product.goodsPics?.[0] : goodsImage || productImage || shareImage
  return {
    name: goodsName,
    image: image && imageUrl(image),
    brief: goodsBrief,
    price: priceText(product ? activityPrice(product) ?? product.productPrice : productPrice),
    marketPrice: product?.marketPrice ? priceText(product.marketPrice) : '',
    url: `${config.apiUrl}standard/product/detail?productId=${productOf(subject)}&goodsId=${goodsId}${keyOf(memberId)}`,
  }
}
