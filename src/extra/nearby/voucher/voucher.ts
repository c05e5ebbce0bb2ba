import type { OrderDetail } from '@/api/business'
import { L } from '@/utils/base'

export interface Voucher {
  /** "code": the pickup code is shown; "done" and "error": only `text` is shown. */
  kind: 'code' | 'done' | 'error'
  text?: string
}

export const failure = (text: string): Voucher => ({ kind: 'error', text })

export const voucherOf = ({ orderState = 0, isVirtualGoods, pickupCode }: OrderDetail): Voucher => {
  if (orderState < 30) return failure(L('订单状态错误！'))
  if (orderState === 40) return { kind: 'done', text: isVirtualGoods === 1 ? L('提货已完成！') : L('核销已完成！') }
  return pickupCode ? { kind: 'code' } : failure(L('二维码错误'))
}

/** Texts about redeeming a service of a same-city store, or about picking up any other order. */
export const voucherWords = ({ isVirtualGoods, shopType }: OrderDetail) => isVirtualGoods !== 1 && shopType === 2
  ? { title: L('核销订单凭证'), label: L('核销码'), hint: L('请向商家出示核销码') }
  : { label: L('提货码'), hint: L('请向商家出示提货码') }
