import type { GoodsDetail, GoodsProduct, GoodsRow } from '@/api/goods'
import { searchMarks } from '@/utils/common'

interface Glimpse { goods: Partial<GoodsDetail>, product: Partial<GoodsProduct> }

/** What the list that led here has told. Its price is left out where the page may know another one: for members, or in an activity. */
export const glimpseOf = (row: GoodsRow | undefined): Glimpse | undefined => row && {
  goods: { goodsName: searchMarks(row.goodsName).map(({ text }) => text).join(''), goodsBrief: row.goodsBrief },
  product: {
    goodsPics: [row.mainImage || row.goodsImage || row.productImage || ''],
    productPrice: row.activityList?.length || Number(row.superPrice) ? undefined : row.goodsPrice,
  },
}
