import { AfsButton } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { ShopType } from '@/api/goods'
import type { SellerOrder, SellerOrderDetail, SellerOrderRow } from '@/api/sellerOrder'

type Order = SellerOrder & Partial<Pick<SellerOrderRow, 'orderProductListVOList'> & Pick<SellerOrderDetail, 'orderProductList'>>

/**
 * Whether a requested refund keeps an order in the store. A same-city store still sends the other goods: the mall may take days to pay the refund.
 * The order list doesn't tell which goods are refunded, so there an order with several goods always has others.
 */
export const isStopped = ({ lockState, shopType, orderProductList, orderProductListVOList: rows = [] }: Order) => {
  const refunds = orderProductList?.map(({ afsButton }) => isAmong(afsButton, ...AfsButton.UnderWay))
  const hasOthers = refunds ? refunds.includes(true) && refunds.includes(false) : rows.length > 1
  return Boolean(lockState) && !(shopType === ShopType.SameCity && hasOthers)
}
