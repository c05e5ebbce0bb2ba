import { TitleType } from '@/api/invoice'
import { valueKinds } from '@/utils/common'
import type { TitleField } from '../titleForm'

const email: TitleField = { name: 'receiverEmail', label: '收票邮箱', placeholder: '请输入收票邮箱', kind: valueKinds.email }

/** Form fields for an invoice that is requested after the purchase. Only the server validates them. */
export const requestFields: Record<TitleType, TitleField[]> = {
  [TitleType.Person]: [{ name: 'invoiceTitle', label: '发票抬头', placeholder: '请填写“个人”或姓名', kind: valueKinds.company }, email],
  [TitleType.Company]: [
    { name: 'invoiceTitle', label: '企业抬头', placeholder: '请输入企业抬头', kind: valueKinds.company, isRequired: true },
    { name: 'taxCode', label: '税号', placeholder: '请输入纳税人识别号', kind: valueKinds.taxNumber, isRequired: true },
    { name: 'registerAddr', label: '企业地址', placeholder: '请输入注册地址', kind: valueKinds.address },
    { name: 'registerPhone', label: '企业电话', placeholder: '请输入注册电话', kind: valueKinds.phone },
    { name: 'bankName', label: '开户银行', placeholder: '请输入开户银行', kind: valueKinds.company },
    { name: 'bankAccount', label: '银行账号', placeholder: '请输入银行账户', kind: valueKinds.number },
    email,
  ],
}
