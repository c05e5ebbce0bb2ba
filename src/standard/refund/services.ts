import type { OrderProduct } from '@/api/business'

/** What a buyer can ask for: "0" money for goods that he keeps or never got, "1" money for goods that he sends back. */
export type ServiceType = '0' | '1'

export interface Service { value: ServiceType, name: string, title: string, text: string }

const services: Service[] = [
  { value: '0', name: '仅退款', title: '仅退款(无需退货)', text: '没收到货，或与卖家协商同意不用退货仅退款' },
  { value: '1', name: '退货退款', title: '退货退款', text: '已收到货，需要退还收到的货物' },
]
export const offeredServices = (onlyRefund: boolean) => onlyRefund ? services.slice(0, 1) : services

/** Goods that were not paid or not sent can't come back. */
export const isOnlyRefund = (
  query: { onlyRefund?: string, afsButton?: string },
  { orderProduct, order }: { orderProduct?: Pick<OrderProduct, 'afsButton'>, order?: { orderState?: number } } = {},
) => query.onlyRefund === '1' || query.afsButton === '100' || orderProduct?.afsButton === 100 || order?.orderState === 10
