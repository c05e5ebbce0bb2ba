import type { OrderProduct } from '@/api/business'
import { openPage } from '@/shell'

/** Opens the checkout, which submits the balance of a deposit order. */
export const openBalance = (orderSn: string, { goodsId, productId, productNum }: OrderProduct) =>
  openPage('/subcontracting/order/confirmOrder', { goodsId, productId, numbers: productNum, ifcart: 2, orderSn })
