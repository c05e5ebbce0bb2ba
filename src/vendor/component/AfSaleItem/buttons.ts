import { AfterSaleState, RefundType } from '@/api/afterSale'
import type { SellerAfterSale } from '@/api/sellerOrder'

/** `action` is a method of `AfSaleOperate`. */
export interface AfSaleButton { action: 'openAgree' | 'openDisagree' | 'openAddress' | 'lookLogistics', text: string, isPrimary: boolean }

const refuse: AfSaleButton = { action: 'openDisagree', text: '拒绝退款申请', isPrimary: false }
const follow: AfSaleButton = { action: 'lookLogistics', text: '查看物流', isPrimary: true }

const auditButtons = ({ state, returnType }: SellerAfterSale): AfSaleButton[] => {
  if (state === AfterSaleState.GoodsSentBack) return [{ action: 'openAgree', text: '已收到货，同意退款', isPrimary: true }, refuse]
  if (state !== AfterSaleState.RefundRequested && state !== AfterSaleState.ReturnRequested) return []
  return [refuse, returnType === RefundType.Return ? { action: 'openAddress', text: '同意并发送地址', isPrimary: true } : { action: 'openAgree', text: '同意退款申请', isPrimary: true }]
}

/** Actions that a store has for an after-sales request. There are none for goods of its suppliers. */
export const afSaleButtons = (record: SellerAfterSale, hasParcel: boolean): AfSaleButton[] =>
  record.goodsSource ? [] : [...auditButtons(record), ...hasParcel ? [follow] : []]
