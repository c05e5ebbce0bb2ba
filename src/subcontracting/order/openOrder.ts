import type { OrderProduct } from '@/api/business'
import { openPage } from '@/shell'

type Id = number | string

export const openStore = (shopType: number | undefined, storeId: Id) =>
  shopType === 2 ? openPage('/extra/o2o/store/index', { storeId }) : openPage('/standard/store/shopHomePage', { vid: storeId })

/** The checkout asks for the balance of a deposit order. */
export const openBalance = (orderSn: string, { goodsId, productId, productNum }: OrderProduct) =>
  openPage('/subcontracting/order/confirmOrder', { goodsId, productId, numbers: productNum, ifcart: 2, orderSn })
