import { DeliverMethod } from '@/api/business'
import { GoodsKind, ShopType } from '@/api/goods'
import { InvoiceContent, InvoiceType, TitleType, type InvoiceFields } from '@/api/invoice'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import type { TextRow } from './amounts'

type InvoiceField = [label: string, field: keyof InvoiceFields]

const personal: InvoiceField[] = [['发票抬头', 'invoiceTitle'], ['收票邮箱', 'receiverEmail']]
const special: InvoiceField[] = [
  ['单位名称', 'invoiceTitle'], ['税号', 'taxCode'], ['注册地址', 'registerAddr'], ['注册电话', 'registerPhone'], ['开户银行', 'bankName'],
  ['银行账户', 'bankAccount'], ['收票人', 'receiverName'], ['收票电话', 'receiverMobile'], ['收票地址', 'receiverAddress'],
]
const company: InvoiceField[] = [['单位名称', 'invoiceTitle'], ['税号', 'taxCode'], ['收票邮箱', 'receiverEmail']]

/** Invoice details that the buyer has requested. */
export const invoiceRows = ({ invoiceStatus, invoiceInfo: invoice }: SellerOrderDetail): TextRow[] => {
  if (invoiceStatus !== 1) return [{ label: L('是否需要开票'), text: L('否') }]
  if (!invoice) return []
  const { titleType, invoiceType, invoiceContent } = invoice
  const [kind, fields] = titleType === TitleType.Person
    ? ['个人发票', personal] as const
    : invoiceType === InvoiceType.Plain ? ['普通发票', company] as const : ['增值税专用发票', special] as const
  return [
    { label: L('发票类型'), text: L(kind) },
    { label: L('发票内容'), text: invoiceContent === InvoiceContent.Goods ? L('商品明细') : L('商品类别') },
    ...fields.map(([label, field]) => ({ label: L(label), text: String(invoice[field] || '--') })),
  ]
}

export const orderTypeText = ({ orderTypeValue, isVirtualGoods }: SellerOrderDetail) => {
  const isVirtual = isVirtualGoods === GoodsKind.Virtual
  if (!orderTypeValue) return isVirtual ? L('虚拟订单') : L('普通订单')
  return `${orderTypeValue}${L('订单')}${isVirtual ? `、${L('虚拟订单')}` : ''}`
}

/** Name of the delivery method. Empty for virtual goods that aren't used in a store. */
export const deliverMethodValue = ({ deliverMethod, shopType, isVirtualGoods }: SellerOrderDetail) => {
  const isVirtual = isVirtualGoods === GoodsKind.Virtual
  if (deliverMethod === DeliverMethod.Express) return isVirtual ? '' : L('快递配送')
  if (deliverMethod === DeliverMethod.SameCity) return L('同城配送')
  if (deliverMethod !== DeliverMethod.Pickup) return '--'
  return shopType === ShopType.SameCity ? isVirtual ? L('到店服务') : L('到店自提') : L('自提点自提')
}
