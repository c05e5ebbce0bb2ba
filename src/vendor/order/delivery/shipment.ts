import { DeliverType } from '@/api/business'
import type { Id } from '@/api/goods'
import type { Shipment, UnsentProduct } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { checkMobile, checkParcel } from '@/utils/common'

/** Goods of an order. If they are checked, `deliverNum` pieces are shipped now. */
export interface ShippedRow extends UnsentProduct { isChecked: boolean }

export const restOf = ({ productNum = 0, shippedNum = 0 }: UnsentProduct) => productNum - shippedNum

/** Toggles the checkbox. Checked goods have a quantity of at least 1. */
export const toggled = (row: ShippedRow): ShippedRow => row.isChecked
  ? { ...row, isChecked: false }
  : { ...row, isChecked: true, deliverNum: Math.min(restOf(row), Math.max(1, row.deliverNum ?? 0)) }

export interface DeliveryForm {
  deliverType: DeliverType
  /** Id of the chosen carrier. */
  currentCompany?: Id
  logNo: string
  contactName: string
  contactMobile: string
}

export const deliveryList = [
  { value: DeliverType.Carrier, text: '物流发货' }, { value: DeliverType.NoCarrier, text: '无需物流' }, { value: DeliverType.Waybill, text: '电子面单' },
]

export const shipmentFault = (rows: ShippedRow[], { deliverType, currentCompany, logNo, contactName, contactMobile }: DeliveryForm): string | undefined => {
  if (!rows.some(({ isChecked }) => isChecked)) return L('请选择本次发货的产品～')
  if (deliverType === DeliverType.NoCarrier) {
    if (!contactName) return L('请填写联系人')
    if (!contactMobile) return L('请填写联系方式')
    return checkMobile(contactMobile) ? undefined : L('请填写正确的联系方式')
  }
  if (!currentCompany) return L('先选择物流公司')
  if (deliverType !== DeliverType.Carrier) return undefined
  if (!logNo) return L('先填写物流单号')
  return checkParcel(logNo) ? undefined : L('请输入正确的物流单号！')
}

/** Request body, which contains only the fields of the chosen delivery method. */
export const shipmentOf = (orderSn: string, rows: ShippedRow[], { deliverType, currentCompany, logNo, contactName, contactMobile }: DeliveryForm): Shipment => ({
  orderSn,
  orderProductInfo: rows.filter(({ isChecked }) => isChecked).map(({ orderProductId, deliverNum }) => `${orderProductId}-${deliverNum}`).join(),
  deliverType,
  ...deliverType === DeliverType.NoCarrier ? { deliverName: contactName, deliverMobile: contactMobile } : { expressId: currentCompany },
  ...deliverType === DeliverType.Carrier && { expressNumber: logNo },
})
