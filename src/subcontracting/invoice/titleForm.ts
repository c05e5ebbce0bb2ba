import type { Id } from '@/api/goods'
import { InvoiceType, TitleType, type InvoiceFields, type InvoiceTitle } from '@/api/invoice'
import { L } from '@/utils/base'
import { checkEmail, checkMobile, checkTel, msg } from '@/utils/common'

type TitleText = Exclude<keyof InvoiceFields, 'titleType' | 'invoiceType' | 'invoiceContent'>
export type TitleTexts = Partial<Record<TitleText, string>>

/** A form field for an invoice title: the person or company that an invoice is made out to. */
export interface TitleField {
  name: TitleText
  label: string
  placeholder: string
  /** Maximum length. By default, no real text reaches it. */
  max?: number
  isNumber?: true
  isRequired?: true
  /** Error message for an empty field; undefined if the field is optional. */
  missing?: string
  /** Returns whether the text is valid. Shows an error message if it isn't. */
  check?: (text: string) => boolean
  /** Removes an invalid text from the field. */
  isStrict?: true
}

/** A company's tax number: digits and capital letters, except I, O, S, V and Z. */
const taxId = /[0-9A-HJ-NPQRTUWXY]{2}\d{6}[0-9A-HJ-NPQRTUWXY]{10}/
const checkTaxId = (text: string) => {
  const isGood = taxId.test(text)
  if (!isGood) msg(L('请填写正确的税号！'))
  return isGood
}

const email = { name: 'receiverEmail', label: '收票邮箱', placeholder: '请输入收票邮箱', missing: '请填写收票邮箱！' } as const
const person: TitleField[] = [
  { name: 'invoiceTitle', label: '发票抬头', placeholder: '请填写“个人”或您的姓名，此处非必填' },
  { ...email, check: checkEmail, isStrict: true },
]
const company: TitleField[] = [
  { name: 'invoiceTitle', label: '单位名称', placeholder: '请输入单位名称', missing: '请填写单位名称！' },
  { name: 'taxCode', label: '税号', placeholder: '请输入纳税人识别号', max: 20, missing: '请填写税号！', check: checkTaxId, isStrict: true },
]
const plainFields: TitleField[] = [email]
const vatFields: TitleField[] = [
  { name: 'registerAddr', label: '注册地址', placeholder: '请输入注册地址', missing: '请填写注册地址！' },
  { name: 'registerPhone', label: '注册电话', placeholder: '请输入注册电话', isNumber: true, missing: '请填写注册电话！', check: checkTel },
  { name: 'bankName', label: '开户银行', placeholder: '请输入开户银行', missing: '请填写开户银行！' },
  { name: 'bankAccount', label: '银行账户', placeholder: '请输入银行账户', isNumber: true, missing: '请填写银行账户！' },
  { name: 'receiverName', label: '收票人', placeholder: '请输入收票人', missing: '请填写收票人！' },
  { name: 'receiverMobile', label: '收票人电话', placeholder: '请输入收票人电话', max: 11, isNumber: true, missing: '请填写收票电话！', check: checkMobile },
  { name: 'receiverAddress', label: '收票地址', placeholder: '请输入收票地址', missing: '请填写收票地址！' },
]

/** Fields that an invoice of this type needs. */
export const fieldsOf = ({ titleType, invoiceType }: Pick<InvoiceFields, 'titleType' | 'invoiceType'>): TitleField[] =>
  titleType === TitleType.Person ? person : [...company, ...invoiceType === InvoiceType.Vat ? vatFields : plainFields]

/** Whether the text of a field is valid. Called when the field loses the focus, and before the form is sent. */
export const checkField = ({ name, check, isStrict }: TitleField, texts: TitleTexts): boolean => {
  // Phones' keyboards write small letters.
  if (name === 'taxCode') texts.taxCode = texts.taxCode?.toUpperCase()
  const isGood = !check || check(texts[name] ?? '')
  if (!isGood && isStrict) texts[name] = ''
  return isGood
}

/** Whether all fields are valid. Shows an error message for the first one that isn't. */
export const isComplete = (fields: TitleField[], texts: TitleTexts) => fields.every((field) => {
  const isMissing = Boolean(field.missing) && !texts[field.name]
  if (isMissing) msg(L(field.missing!))
  return !isMissing && checkField(field, texts)
})

/** Texts of these fields only: the form may contain others from another invoice type. */
export const textsOf = (fields: TitleField[], texts: TitleTexts) => Object.fromEntries(fields.map(({ name }) => [name, texts[name] ?? ''])) as TitleTexts & { invoiceTitle: string }

/** Converts the chosen title to the stored format, which the order confirmation reads. */
export const choiceOf = ({ companyName, invoiceTitle, invoiceId, invoiceType }: Pick<InvoiceTitle, 'companyName' | 'invoiceTitle' | 'invoiceId' | 'invoiceType'>, invoice_content: Id) =>
  ({ ...companyName == null ? { invoice_title: invoiceTitle } : { company_name: companyName }, invoice_content, invoiceId, invoiceType })

/** Title to select at first: the one chosen before, the default one, or the first. */
export const preselected = (titles: InvoiceTitle[], invoiceId?: Id): InvoiceTitle | undefined =>
  titles.find((title) => String(title.invoiceId) === String(invoiceId)) ?? titles.find(({ isDefault }) => isDefault === 1) ?? titles[0]
