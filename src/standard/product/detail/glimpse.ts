import type { GoodsDetail, GoodsProduct, GoodsRow } from '@/api/goods'
import { searchMarks } from '@/utils/common'

interface Glimpse { goods: Partial<GoodsDetail>, product: Partial<GoodsProduct> }

/**
 * Data from the list where the buyer tapped the goods, shown until the page is loaded.
 * The price is left out if an activity or a member price may change it.
 */
export const glimpseOf = (row: GoodsRow | undefined): Glimpse | undefined => row && {
  goods: { goodsName: searchMarks(row.goodsName).map(({ text }) => text).join(''), goodsBrief: row.goodsBrief },
  product: {
    goodsPics: [row.mainImage || row.goodsImage || row.productImage || ''],
    productPrice: row.activityList?.length || Number(row.superPrice) ? undefined : row.goodsPrice,
  },
}
