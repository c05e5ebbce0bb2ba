import type { Id } from '@/api/goods'
import { InvoiceType, TitleType, type InvoiceFields, type InvoiceTitle } from '@/api/invoice'
import { L } from '@/utils/base'
import { msg, valueKinds, type ValueKind } from '@/utils/common'

type TitleText = Exclude<keyof InvoiceFields, 'titleType' | 'invoiceType' | 'invoiceContent'>
export type TitleTexts = Partial<Record<TitleText, string>>

/** A form field for an invoice title: the person or company that an invoice is made out to. */
export interface TitleField {
  name: TitleText
  label: string
  placeholder: string
  kind: ValueKind
  isRequired?: true
  /** Error message for an empty field; undefined if the field is optional. */
  missing?: string
  /** Checks the text also when the field loses the focus. */
  checksOnLeave?: true
}

const email = { name: 'receiverEmail', label: '收票邮箱', placeholder: '请输入收票邮箱', kind: valueKinds.email, missing: '请填写收票邮箱！' } as const
const person: TitleField[] = [
  { name: 'invoiceTitle', label: '发票抬头', placeholder: '请填写“个人”或您的姓名，此处非必填', kind: valueKinds.company },
  { ...email, checksOnLeave: true },
]
const company: TitleField[] = [
  { name: 'invoiceTitle', label: '单位名称', placeholder: '请输入单位名称', kind: valueKinds.company, missing: '请填写单位名称！' },
  { name: 'taxCode', label: '税号', placeholder: '请输入纳税人识别号', kind: valueKinds.taxNumber, missing: '请填写税号！', checksOnLeave: true },
]
const plainFields: TitleField[] = [email]
const vatFields: TitleField[] = [
  { name: 'registerAddr', label: '注册地址', placeholder: '请输入注册地址', kind: valueKinds.address, missing: '请填写注册地址！' },
  { name: 'registerPhone', label: '注册电话', placeholder: '请输入注册电话', kind: valueKinds.phone, missing: '请填写注册电话！' },
  { name: 'bankName', label: '开户银行', placeholder: '请输入开户银行', kind: valueKinds.company, missing: '请填写开户银行！' },
  { name: 'bankAccount', label: '银行账户', placeholder: '请输入银行账户', kind: valueKinds.number, missing: '请填写银行账户！' },
  { name: 'receiverName', label: '收票人', placeholder: '请输入收票人', kind: valueKinds.person, missing: '请填写收票人！' },
  { name: 'receiverMobile', label: '收票人电话', placeholder: '请输入收票人电话', kind: valueKinds.mobile, missing: '请填写收票电话！' },
  { name: 'receiverAddress', label: '收票地址', placeholder: '请输入收票地址', kind: valueKinds.address, missing: '请填写收票地址！' },
]

/** Fields that an invoice of this type needs. */
export const fieldsOf = ({ titleType, invoiceType }: Pick<InvoiceFields, 'titleType' | 'invoiceType'>): TitleField[] =>
  titleType === TitleType.Person ? person : [...company, ...invoiceType === InvoiceType.Vat ? vatFields : plainFields]

/** The text to check and send. Tax numbers have capital letters and no spaces, but people type small letters, and copy groups of four or a label. */
const textOf = (name: TitleText, texts: TitleTexts) => name === 'taxCode' ? (texts.taxCode ?? '').replace(/[^\da-z]/gi, '').toUpperCase() : texts[name] ?? ''

/** Whether the text of a field is valid. Shows an error message if it isn't. */
export const checkField = ({ name, kind }: TitleField, texts: TitleTexts): boolean => !kind.check || kind.check(textOf(name, texts))

/** Whether all fields are valid. Shows an error message for the first one that isn't. */
export const isComplete = (fields: TitleField[], texts: TitleTexts) => fields.every((field) => {
  const isMissing = Boolean(field.missing) && !texts[field.name]
  if (isMissing) msg(L(field.missing!))
  return !isMissing && checkField(field, texts)
})

/** Texts of these fields only: the form may contain others from another invoice type. */
export const textsOf = (fields: TitleField[], texts: TitleTexts) =>
  Object.fromEntries(fields.map(({ name }) => [name, textOf(name, texts)])) as TitleTexts & { invoiceTitle: string }

/** Converts the chosen title to the stored format, which the order confirmation reads. */
export const choiceOf = ({ companyName, invoiceTitle, invoiceId, invoiceType }: Pick<InvoiceTitle, 'companyName' | 'invoiceTitle' | 'invoiceId' | 'invoiceType'>, invoice_content: Id) =>
  ({ ...companyName == null ? { invoice_title: invoiceTitle } : { company_name: companyName }, invoice_content, invoiceId, invoiceType })

/** Title to select at first: the one chosen before, the default one, or the first. */
export const preselected = (titles: InvoiceTitle[], invoiceId?: Id): InvoiceTitle | undefined =>
  titles.find((title) => String(title.invoiceId) === String(invoiceId)) ?? titles.find(({ isDefault }) => isDefault === 1) ?? titles[0]
