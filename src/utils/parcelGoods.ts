import type { OrderDetail } from '@/api/business'
import type { PackedGoods } from '@/api/delivery'

/** Describes the goods of a parcel by their specs: an order may contain several sizes of the same goods. Only the order itself names the specs. */
export const parcelGoods = (rows: PackedGoods[], order?: OrderDetail): PackedGoods[] => {
  const ordered = (order?.childOrdersVOS ?? []).flatMap(({ orderProductListVOList }) => orderProductListVOList)
  return rows.map((row) => ({ ...row, goodsBrief: ordered.find(({ productId }) => productId === row.productId)?.specValues || row.goodsBrief }))
}
