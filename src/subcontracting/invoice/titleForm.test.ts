import { expect, it, vi } from 'vitest'
import { InvoiceType, type InvoiceTitle, type TitleType } from '@/api/invoice'
import { choiceOf, fieldsOf, isComplete, preselected, textsOf, type TitleTexts } from './titleForm'

const msg = vi.hoisted(() => vi.fn())
vi.mock('@/shell', async (load) => ({ ...await load<object>(), toast: msg }))

const company = { invoiceTitle: '晓风文化', taxCode: '91330100MA2AXXXX0K', receiverEmail: 'a@b.cn' }
const vat = { ...company, registerAddr: '文三路', registerPhone: '13800000001', bankName: '杭州银行', bankAccount: '33', receiverName: '林晓', receiverMobile: '13800000001', receiverAddress: '文三路' }

it.each<[string, [TitleType, InvoiceType], TitleTexts, string | undefined]>([
  ['a person without a name', [1, 1], { invoiceTitle: '', receiverEmail: 'a@b.cn' }, undefined],
  ['a person without an email address', [1, 1], { invoiceTitle: '个人' }, '请填写收票邮箱！'],
  ['a company', [2, 1], company, undefined],
  ['a company without a name', [2, 1], {}, '请填写单位名称！'],
  ['a tax number within a longer text', [2, 1], { ...company, taxCode: '9191330100MA2AXXXX0K' }, undefined],
  ['a tax number in lower case', [2, 1], { ...company, taxCode: '91330100ma2axxxx0k' }, undefined],
  ['a company that needs a VAT invoice', [2, 2], vat, undefined],
  ['a landline number', [2, 2], { ...vat, registerPhone: '057188001234' }, undefined],
  ['a paper invoice without an address', [2, 2], { ...vat, receiverAddress: '' }, '请填写收票地址！'],
])('checks the form for %s', (_, [titleType, invoiceType], texts, fault) => {
  msg.mockClear()
  expect(isComplete(fieldsOf({ titleType, invoiceType }), { ...texts })).toBe(!fault)
  expect(msg.mock.calls.map(([text]) => text as string)).toEqual(fault ? [fault] : [])
})

it('keeps an invalid tax number for correction, and sends only the fields of the invoice type', () => {
  const texts = { ...vat, taxCode: '91330100MA2AXXXX0' }
  expect(isComplete(fieldsOf({ titleType: 2, invoiceType: 1 }), texts)).toBe(false)
  expect(texts.taxCode).toBe('91330100MA2AXXXX0')
  expect(Object.keys(textsOf(fieldsOf({ titleType: 2, invoiceType: 1 }), vat))).toEqual(['invoiceTitle', 'taxCode', 'receiverEmail'])
})

it('sends a copied tax number without its label', () => {
  expect(textsOf(fieldsOf({ titleType: 2, invoiceType: 1 }), { taxCode: '税号：9133 0100 ma2a xxxx 0k' }).taxCode).toBe('91330100MA2AXXXX0K')
})

it('selects the previous title, the default one or the first one', () => {
  const titles = [{ invoiceId: 1 }, { invoiceId: 2, isDefault: 1 }, { invoiceId: 3 }] as InvoiceTitle[]
  expect(['3', 9, undefined].map((id) => preselected(titles, id)?.invoiceId)).toEqual([3, 2, 2])
  expect([preselected(titles.slice(0, 1))?.invoiceId, preselected([])]).toEqual([1, undefined])
})

it('returns the titles of persons and companies in different fields', () => {
  const title = { invoiceId: 1, invoiceTitle: '林晓', invoiceType: InvoiceType.Plain }
  expect(choiceOf(title, 1)).toEqual({ invoice_title: '林晓', invoice_content: 1, invoiceId: 1, invoiceType: 1 })
  expect(choiceOf({ ...title, companyName: '晓风' }, '2')).toEqual({ company_name: '晓风', invoice_content: '2', invoiceId: 1, invoiceType: 1 })
})
