import { AfsButton, DeliverMethod, isAmong, OrderState, type OrderDetail, type OrderProduct } from '@/api/business'
import { ShopType } from '@/api/goods'
import { L } from '@/utils/base'

/** A same-city order can be cancelled with a refund until the store has accepted it. */
const canShowPendingMerchantRefund = ({ shopType, deliverMethod, orderState }: OrderDetail, { afsButton }: OrderProduct) =>
  shopType === ShopType.SameCity && deliverMethod === DeliverMethod.SameCity && orderState === OrderState.ToAccept && !afsButton

const canShowSupplementRefund = ({ isSupplementOrder, showRefundButton }: OrderDetail) => Boolean(isSupplementOrder && showRefundButton)

/** Texts of the after-sales buttons for a line of an order. A button without a text is hidden. */
export const afterSaleButtons = (order: OrderDetail, line: OrderProduct) => {
  const { afsButton, afsButtonValue = '', isGift } = line
  const isUnderWay = isAmong(afsButton, ...AfsButton.UnderWay)
  const canApply = !isGift && !isUnderWay && (isAmong(afsButton, ...AfsButton.Requestable) || canShowPendingMerchantRefund(order, line) || canShowSupplementRefund(order))
  return {
    progress: isUnderWay ? afsButtonValue : '',
    apply: canApply ? afsButtonValue || L('申请退款') : '',
  }
}
