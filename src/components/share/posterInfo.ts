import type { PosterInfo } from '@/components/kvr_poster/drawPoster'
import config from '@/config'
import { L } from '@/utils/base'
import { filters } from '@/utils/filters'
import { imageUrl } from '@/utils/imageUrl'

/** Data that a goods page passes to the share popup. */
export interface SharedGoods {
  goodsId?: number | string
  goodsName?: string
  goodsBrief?: string
  shareLink?: string
  shareImage?: string
  miniProgramPath?: string
  miniProgramWebUrl?: string
  defaultProduct?: {
    productId?: number | string
    productPrice?: number | string
    marketPrice?: number | string
    goodsPics?: string[]
    integralPrice?: number | string
    cashPrice?: number | string
  }
}
export type ShareKind = 'normal' | 'point'

const yuan = (amount: number | string | undefined) => `¥${filters.toFix(amount ?? 0)}`

const priceText = (kind: ShareKind, { productPrice, integralPrice, cashPrice }: NonNullable<SharedGoods['defaultProduct']>) =>
  kind === 'normal' ? yuan(productPrice) : `${integralPrice}${L('积分')}${cashPrice ? `+${yuan(cashPrice)}` : ''}`

export const posterInfo = (kind: ShareKind, goods: SharedGoods, route: { path: string, query: Record<string, string> }): PosterInfo => {
  // Leaves out the quantity that the user has chosen: whoever scans the code would buy as many.
  const query = Object.entries(route.query).flatMap(([name, value]) => name === 'number' ? [] : `${name}=${value}`).join('&')
  const product = goods.defaultProduct
  return {
    name: goods.goodsName,
    brief: goods.goodsBrief,
    url: `${config.apiUrl}${route.path.slice(1)}${query && `?${query}`}`,
    ...product && {
      marketPrice: product.marketPrice ? yuan(product.marketPrice) : '',
      image: product.goodsPics?.[0] && imageUrl(product.goodsPics[0]),
      price: priceText(kind, product),
    },
  }
}
