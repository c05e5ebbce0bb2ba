import { AfsButton } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { nameWithSpecs } from '@/utils/nameWithSpecs'

/** The order's goods that are being refunded. */
export const refundNotes = ({ orderProductList = [] }: SellerOrderDetail): string[] =>
  orderProductList.filter(({ afsButton }) => isAmong(afsButton, ...AfsButton.UnderWay)).map((goods) => `${nameWithSpecs(goods)}：${goods.afsButtonValue}`)

/** Facts that the seller needs before the goods leave the store: refunds, and the buyer's remark. The order list shows neither. */
export const packingNotes = (order: SellerOrderDetail): string[] =>
  [...refundNotes(order), ...order.orderRemark ? [`${L('订单备注')}：${order.orderRemark}`] : []]
