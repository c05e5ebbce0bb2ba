import { OrderState, type OrderDetail } from '@/api/business'
import { ShopType, GoodsKind } from '@/api/goods'
import { L } from '@/utils/base'

export interface Voucher {
  /** "code": the pickup code is shown; "done" and "error": only `text` is shown. */
  kind: 'code' | 'done' | 'error'
  text?: string
}

export const failure = (text: string): Voucher => ({ kind: 'error', text })

export const voucherOf = ({ orderState = OrderState.Cancelled, isVirtualGoods, pickupCode }: OrderDetail): Voucher => {
  if (orderState < OrderState.Shipped) return failure(L('订单状态错误！'))
  if (orderState === OrderState.Completed) return { kind: 'done', text: isVirtualGoods === GoodsKind.Physical ? L('提货已完成！') : L('核销已完成！') }
  return pickupCode ? { kind: 'code' } : failure(L('二维码错误'))
}

/** Texts about redeeming a service of a same-city store, or about picking up any other order. */
export const voucherWords = ({ isVirtualGoods, shopType }: OrderDetail) => isVirtualGoods !== GoodsKind.Physical && shopType === ShopType.SameCity
  ? { title: L('核销订单凭证'), label: L('核销码'), hint: L('请向商家出示核销码') }
  : { label: L('提货码'), hint: L('请向商家出示提货码') }
