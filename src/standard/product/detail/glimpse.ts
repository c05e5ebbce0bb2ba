import type { GoodsDetail, GoodsProduct, GoodsRow } from '@/api/goods'
import { searchMarks } from '@/utils/common'

interface Glimpse { goods: Partial<GoodsDetail>, product: Partial<GoodsProduct> }

/**
 * Data from the list that led here, shown until the page is loaded. The price is left out where another one may apply:
 * for members, or in an activity.
 */
export const glimpseOf = (row: GoodsRow | undefined): Glimpse | undefined => row && {
  goods: { goodsName: searchMarks(row.goodsName).map(({ text }) => text).join(''), goodsBrief: row.goodsBrief },
  product: {
    goodsPics: [row.mainImage || row.goodsImage || row.productImage || ''],
    productPrice: row.activityList?.length || Number(row.superPrice) ? undefined : row.goodsPrice,
  },
}
