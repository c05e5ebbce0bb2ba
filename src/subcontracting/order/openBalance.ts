import { DeliverMethod, type OrderProduct, type OrderRow } from '@/api/business'
import { ShopType } from '@/api/goods'
import { openPage } from '@/shell'

type DepositOrder = Pick<OrderRow, 'orderSn' | 'shopType' | 'storeId' | 'deliverMethod' | 'isVirtualGoods' | 'receiverAddress' | 'receiverMobile'>

/** Opens the checkout for the final payment of a deposit order, with the order's address and phone number. For a same-city store, the buyer also chooses the time of delivery or pickup there. */
export const openBalance = ({ orderSn, shopType, storeId, deliverMethod, isVirtualGoods, receiverAddress, receiverMobile }: DepositOrder, { goodsId, productId, productNum }: OrderProduct) =>
  openPage('/subcontracting/order/confirmOrder', {
    goodsId, productId, numbers: productNum, ifcart: 2, isVG: isVirtualGoods, orderSn, receiverAddress, receiverMobile,
    ...shopType === ShopType.SameCity && { storeId, mType: deliverMethod === DeliverMethod.Pickup ? 2 : 1 },
  })
