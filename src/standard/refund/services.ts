import type { OrderProduct } from '@/api/business'

/** "0": refund without a return, "1": refund for goods that are sent back. */
export type ServiceType = '0' | '1'

export interface Service { value: ServiceType, name: string, title: string, text: string }

const services: Service[] = [
  { value: '0', name: '仅退款', title: '仅退款(无需退货)', text: '没收到货，或与卖家协商同意不用退货仅退款' },
  { value: '1', name: '退货退款', title: '退货退款', text: '已收到货，需要退还收到的货物' },
]
export const offeredServices = (onlyRefund: boolean) => onlyRefund ? services.slice(0, 1) : services

/** Goods that aren't paid or sent yet can't be returned: only a refund is possible. */
export const isOnlyRefund = (
  query: { onlyRefund?: string, afsButton?: string },
  { orderProduct, order }: { orderProduct?: Pick<OrderProduct, 'afsButton'>, order?: { orderState?: number } } = {},
) => query.onlyRefund === '1' || query.afsButton === '100' || orderProduct?.afsButton === 100 || order?.orderState === 10
