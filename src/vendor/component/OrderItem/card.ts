import type { SellerOrderRow } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { isService, taskText, wayText } from '@/vendor/order/stateTexts'

type Test = (order: SellerOrderRow) => boolean

const isPhysical: Test = ({ isVirtualGoods }) => isVirtualGoods === 1
const isIn = (...states: number[]): Test => ({ orderState }) => orderState !== undefined && states.includes(orderState)
const isByExpress: Test = (order) => order.deliverMethod === 1 && isPhysical(order)

/** Whether the store can track the order's parcels. */
export const hasParcels: Test = (order) => isIn(30, 31, 40)(order) && isByExpress(order)

/** Delivery method of an order, and whether the freight shows beside it. Pickup has no freight. */
export const deliverText = (order: SellerOrderRow): { text: string, hasFee: boolean } | undefined => {
  const { deliverMethod, shopType } = order
  if (!isPhysical(order)) return isService(order) ? { text: L('到店服务'), hasFee: false } : undefined
  const texts: Record<number, string> = { 1: '快递配送', 2: shopType === 2 ? '到店自提' : '自提点自提', 3: '同城配送' }
  return { text: L(texts[deliverMethod!] ?? ''), hasFee: deliverMethod !== 2 }
}

/** The seller's next task, or how the order was completed. */
export const cardTitle = (order: SellerOrderRow): string => {
  switch (order.orderState) {
    case 20: return taskText(order)
    case 31: return `${L('部分货物已发出')}，${L('请尽快发出剩余货物')}`
    case 30: return isService(order) ? L('待买家到店使用') : wayText(order, L('已完成备货，等待买家提货'))
    case 40: return L({ 2: '买家已核销', 3: '买家已收货' }[order.deliverMethod!] ?? '买家已确认收货')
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
    isShown: (order) => isIn(20, 30, 40)(order) && order.deliverMethod === 2 && order.shopType === 2,
    row: ({ receiverName, receiverMobile }) => ({ label: '到店人信息', text: receiverName, mobile: receiverMobile }),
  },
  {
    isShown: (order) => isIn(20, 31)(order) && order.deliverMethod !== 2 && isPhysical(order),
    row: ({ receiverName, receiverMobile, receiverAddress }) => ({
      label: '收货地址', text: receiverName, mobile: receiverMobile, copy: joined([receiverName, receiverMobile, receiverAddress], ' '), notes: receiverAddress ? [receiverAddress] : [],
    }),
  },
  {
    isShown: (order) => isIn(20)(order) && order.isVirtualGoods === 2 && Boolean(order.orderReserveList?.length),
    row: ({ orderReserveList = [] }) => ({ label: '预留信息', notes: orderReserveList.map(({ reserveName, reserveValue }) => `${reserveName}：${reserveValue || '--'}`) }),
  },
  {
    isShown: (order) => isIn(20, 30)(order) && Boolean(order.pickupTime) && order.deliverMethod !== 1,
    row: ({ deliverMethod, shopType, pickupTime }) =>
      ({ label: deliverMethod === 3 ? '买家预定送达时间' : shopType === 2 ? '买家预约到店时间' : '提货时间', text: pickupTime }),
  },
  { isShown: isIn(40), row: ({ deliverMethod, finishTime }) => ({ label: deliverMethod === 2 ? '核销时间' : '收货时间', text: finishTime || '--' }) },
  {
    isShown: (order) => hasParcels(order) && order.deliverType === 1,
    row: ({ expressName, expressNumber }) => ({ label: '物流信息', text: joined([expressName, expressNumber], ' '), copy: expressNumber, isParcel: true }),
  },
  {
    isShown: (order) => hasParcels(order) && order.deliverType === 2,
    row: ({ deliverName, deliverMobile }) => ({ label: '配送信息', text: deliverName, mobile: deliverMobile, isParcel: true }),
  },
  { isShown: isIn(0), row: ({ refuseReason, refuseRemark }) => ({ label: '取消原因', text: joined([refuseReason, refuseRemark], ',') || '--' }) },
]

/** Details that the seller needs for an order in its current state. */
export const cardRows = (order: SellerOrderRow): CardRow[] => rows.filter(({ isShown }) => isShown(order)).map(({ row }) => row(order))
