import { AfsButton, isAmong, OrderState, type OrderProduct } from '@/api/business'
import type { Code } from '@/api/codes/code'

/** Kinds of refunds. `Return`: the buyer sends the goods back. */
export const ServiceType = { RefundOnly: '0', Return: '1' } as const
export type ServiceType = Code<typeof ServiceType>

interface Service { value: ServiceType, name: string, title: string, text: string }

const services: Service[] = [
  { value: ServiceType.RefundOnly, name: '仅退款', title: '仅退款(无需退货)', text: '没收到货，或与卖家协商同意不用退货仅退款' },
  { value: ServiceType.Return, name: '退货退款', title: '退货退款', text: '已收到货，需要退还收到的货物' },
]
export const offeredServices = (onlyRefund: boolean) => onlyRefund ? services.slice(0, 1) : services

/** Whether the buyer can only get a refund. Goods that aren't paid or shipped yet can't be returned. */
export const isOnlyRefund = (
  query: { onlyRefund?: string, afsButton?: string },
  { orderProduct, order }: { orderProduct?: Pick<OrderProduct, 'afsButton'>, order?: { orderState?: OrderState } } = {},
) => query.onlyRefund === '1' || [query.afsButton, orderProduct?.afsButton].some((button) => Number(button) === AfsButton.Refund) || isAmong(order?.orderState, OrderState.ToPay, OrderState.ToAccept)
