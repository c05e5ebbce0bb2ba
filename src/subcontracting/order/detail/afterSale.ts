import type { OrderDetail, OrderProduct } from '@/api/business'
import { L } from '@/utils/base'

const isAmong = (codes: number[], code: number | undefined) => code !== undefined && codes.includes(code)

/** A same-city order can be cancelled with a refund until the store has accepted it. */
const canShowPendingMerchantRefund = ({ shopType, deliverMethod, orderState }: OrderDetail, { afsButton }: OrderProduct) =>
  shopType === 2 && deliverMethod === 3 && orderState === 15 && !afsButton

const canShowSupplementRefund = ({ isSupplementOrder, showRefundButton }: OrderDetail) => Boolean(isSupplementOrder && showRefundButton)

/** Texts of the after-sales buttons for a line of an order. A button without a text is hidden. */
export const afterSaleButtons = (order: OrderDetail, line: OrderProduct) => {
  const { afsButton, afsButtonValue = '', isGift } = line
  const canApply = !isGift && (isAmong([100, 200, 300], afsButton) || canShowPendingMerchantRefund(order, line) || canShowSupplementRefund(order))
  return {
    progress: isAmong([301, 401, 402, 403, 404], afsButton) ? afsButtonValue : '',
    apply: canApply ? afsButtonValue || L('申请退款') : '',
  }
}
