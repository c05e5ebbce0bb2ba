import { AfsButton } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { ShopType } from '@/api/goods'
import type { SellerOrder, SellerOrderDetail, SellerOrderRow } from '@/api/sellerOrder'

type Order = SellerOrder & Partial<Pick<SellerOrderRow, 'orderProductListVOList'> & Pick<SellerOrderDetail, 'orderProductList'>>

/**
 * Whether a refund keeps an order in the store. If only some goods are refunded, a same-city store still sends the others, because the mall may take
 * days to pay the money back. The order list doesn't name the refunded goods: there, an order with several goods counts as partly refunded.
 */
export const isStopped = ({ lockState, shopType, orderProductList, orderProductListVOList: rows = [] }: Order) => {
  const refunds = orderProductList?.map(({ afsButton }) => isAmong(afsButton, ...AfsButton.UnderWay))
  const hasOthers = refunds ? refunds.includes(true) && refunds.includes(false) : rows.length > 1
  return Boolean(lockState) && !(shopType === ShopType.SameCity && hasOthers)
}
