import type { OrderProduct } from '@/api/business'
import { openPage } from '@/shell'

/** Opens the checkout for the final payment of a deposit order. */
export const openBalance = (orderSn: string, { goodsId, productId, productNum }: OrderProduct) =>
  openPage('/subcontracting/order/confirmOrder', { goodsId, productId, numbers: productNum, ifcart: 2, orderSn })
