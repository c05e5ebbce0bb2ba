import { DeliverMethod, DeliverType, OrderState } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { GoodsKind, ShopType } from '@/api/goods'
import type { SellerOrderRow } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { awaitsStore, isService, taskText, wayText } from '@/vendor/order/stateTexts'

type Test = (order: SellerOrderRow) => boolean

const isPhysical: Test = ({ isVirtualGoods }) => isVirtualGoods === GoodsKind.Physical

/** Whether the store can track the order's parcels. */
export const hasParcels: Test = (order) => order.deliverMethod === DeliverMethod.Express && isPhysical(order)
  && isAmong(order.orderState, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Completed)

/** Delivery method of an order, and whether the freight shows beside it. Pickup has no freight. */
export const deliverText = (order: SellerOrderRow): { text: string, hasFee: boolean } | undefined => {
  const { deliverMethod, shopType } = order
  if (!isPhysical(order)) return isService(order) ? { text: L('到店服务'), hasFee: false } : undefined
  const texts: Partial<Record<DeliverMethod, string>> = {
    [DeliverMethod.Express]: '快递配送', [DeliverMethod.Pickup]: shopType === ShopType.SameCity ? '到店自提' : '自提点自提', [DeliverMethod.SameCity]: '同城配送',
  }
  return { text: L(texts[deliverMethod!] ?? ''), hasFee: deliverMethod !== DeliverMethod.Pickup }
}

/** The seller's next task, or how the order was completed. */
export const cardTitle = (order: SellerOrderRow): string => {
  const { orderState, deliverMethod } = order
  switch (orderState) {
    case OrderState.ToShip: return taskText(order)
    case OrderState.PartlyShipped: return L('部分货物已发出') + (awaitsStore(order) ? `，${L('请尽快发出剩余货物')}` : '')
    case OrderState.Shipped: return isService(order) ? L('待买家到店使用') : wayText(order, L('已完成备货，等待买家提货'))
    case OrderState.Completed:
      return L(deliverMethod === DeliverMethod.Pickup ? '买家已核销' : deliverMethod === DeliverMethod.SameCity ? '买家已收货' : '买家已确认收货')
    default: return ''
  }
}

/** One line of details about an order. */
export interface CardRow {
  label: string
  text?: string
  /** Phone number; a tap calls it. */
  mobile?: string
  /** Text that the copy button copies. */
  copy?: string
  /** Further lines below this one. */
  notes?: string[]
  /** A tap opens the parcel tracking. */
  isParcel?: true
}

const joined = (texts: (string | undefined)[], separator: string) => texts.filter(Boolean).join(separator)

const rows: { isShown: Test, row: (order: SellerOrderRow) => CardRow }[] = [
  {
    isShown: ({ orderState, deliverMethod, shopType }) => deliverMethod === DeliverMethod.Pickup && shopType === ShopType.SameCity
      && isAmong(orderState, OrderState.ToShip, OrderState.Shipped, OrderState.Completed),
    row: ({ receiverName, receiverMobile }) => ({ label: '到店人信息', text: receiverName, mobile: receiverMobile }),
  },
  {
    isShown: (order) => isAmong(order.orderState, OrderState.ToShip, OrderState.PartlyShipped) && order.deliverMethod !== DeliverMethod.Pickup && isPhysical(order),
    row: ({ receiverName, receiverMobile, receiverAddress }) => ({
      label: '收货地址', text: receiverName, mobile: receiverMobile, copy: joined([receiverName, receiverMobile, receiverAddress], ' '), notes: receiverAddress ? [receiverAddress] : [],
    }),
  },
  {
    isShown: ({ orderState, isVirtualGoods, orderReserveList }) =>
      orderState === OrderState.ToShip && isVirtualGoods === GoodsKind.Virtual && Boolean(orderReserveList?.length),
    row: ({ orderReserveList = [] }) => ({ label: '预留信息', notes: orderReserveList.map(({ reserveName, reserveValue }) => `${reserveName}：${reserveValue || '--'}`) }),
  },
  {
    isShown: ({ orderState, deliverMethod, pickupTime }) =>
      isAmong(orderState, OrderState.ToShip, OrderState.Shipped) && Boolean(pickupTime) && deliverMethod !== DeliverMethod.Express,
    row: ({ deliverMethod, shopType, pickupTime }) =>
      ({ label: deliverMethod === DeliverMethod.SameCity ? '买家预定送达时间' : shopType === ShopType.SameCity ? '买家预约到店时间' : '提货时间', text: pickupTime }),
  },
  {
    isShown: ({ orderState }) => orderState === OrderState.Completed,
    row: ({ deliverMethod, finishTime }) => ({ label: deliverMethod === DeliverMethod.Pickup ? '核销时间' : '收货时间', text: finishTime || '--' }),
  },
  {
    isShown: (order) => hasParcels(order) && order.deliverType === DeliverType.Carrier,
    row: ({ expressName, expressNumber }) => ({ label: '物流信息', text: joined([expressName, expressNumber], ' '), copy: expressNumber, isParcel: true }),
  },
  {
    isShown: (order) => hasParcels(order) && order.deliverType === DeliverType.NoCarrier,
    row: ({ deliverName, deliverMobile }) => ({ label: '配送信息', text: deliverName, mobile: deliverMobile, isParcel: true }),
  },
  {
    isShown: ({ orderState }) => orderState === OrderState.Cancelled,
    row: ({ refuseReason, refuseRemark }) => ({ label: '取消原因', text: joined([refuseReason, refuseRemark], ',') || '--' }),
  },
]

/** Details that the seller needs for an order in its current state. */
export const cardRows = (order: SellerOrderRow): CardRow[] => rows.filter(({ isShown }) => isShown(order)).map(({ row }) => row(order))
