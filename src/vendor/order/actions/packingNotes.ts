import { AfsButton } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { nameWithSpecs } from '@/utils/nameWithSpecs'

/** Facts that the seller needs before the goods leave the store: refunds, and the buyer's remark. The order list shows neither. */
export const packingNotes = ({ orderProductList = [], orderRemark }: SellerOrderDetail): string[] => [
  ...orderProductList.filter(({ afsButton }) => isAmong(afsButton, ...AfsButton.UnderWay)).map((goods) => `${nameWithSpecs(goods)}：${goods.afsButtonValue}`),
  ...orderRemark ? [`${L('订单备注')}：${orderRemark}`] : [],
]
