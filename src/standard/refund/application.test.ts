import { expect, test } from 'vitest'
import { ExpressType } from '@/api/afterSale'
import type { MemberAddress } from '@/api/member'
import { applyBody, complaintOf, readAmount, type Application, type BatchRow } from './application'
import { isOver, keptTime, pickupDays, pickupSlots, pickupTime } from './pickupTimes'

const product = { orderSn: '1', orderProductId: 7, productNum: 3 } as BatchRow
const money = (maxReturnMoney: number, number: number) => ({ maxReturnMoney, number })
const reason = { reasonId: 1, content: '质量问题' }
const vouchers = [{ url: 'http://mall/1.png', path: '/1.png' }, { url: 'http://mall/2.png', path: '/2.png' }]

const filled: Application = {
  product, refundDetail: money(90, 3), serviceType: '0', goodsState: 0, reason, returnAmount: '90', afsDescription: '坏了', vouchers,
}
const address = { addressId: 5 } as MemberAddress
const pickup = pickupTime({ title: '明天', year: 2025, day: '05-18' }, pickupSlots[1]!)
const batch = { refundInfos: money(200, 5), batchSelList: [{ ...product, currNum: 3 }, { ...product, orderProductId: 8, currNum: 2 }], batchGoods: [] }

/** The request body as JSON, which leaves out undefined fields. */
const sent = (changes: Partial<Application>) => JSON.parse(JSON.stringify(applyBody({ ...filled, ...changes })))

test.each<[string, Partial<Application>, object]>([
  ['a refund', {}, { afsType: 3, goodsState: 0, finalReturnAmount: '90', productList: [{ orderProductId: 7, afsNum: 3 }] }],
  ['less money than was paid', { goodsState: 1, returnAmount: '12.50' }, { afsType: 3, goodsState: 1, finalReturnAmount: '12.50' }],
  ['a return collected by a courier', { serviceType: '1', expressType: ExpressType.Courier, address, pickup },
    { afsType: '1', goodsState: 1, finalReturnAmount: 90, expressType: '0', expressStartTime: '2025-05-18 10:00:00', expressEndTime: '2025-05-18 12:00:00', returnAddressId: 5, addressId: 5 }],
  ['several goods, with their full amount', { goodsState: 1, returnAmount: '1.00', batch },
    { finalReturnAmount: 200, productList: [{ orderProductId: 7, afsNum: 3 }, { orderProductId: 8, afsNum: 2 }] }],
])('builds the request for %s', (_, changes, body) => {
  expect(sent(changes)).toMatchObject({ orderSn: '1', applyReasonContent: '质量问题', afsDescription: '坏了', applyImage: '/1.png,/2.png', ...body })
})

test('sends no address unless a courier collects the goods', () => {
  const fields = (changes: Partial<Application>) => Object.keys(sent({ address, pickup, ...changes })).filter((name) => /^express|ddressId$/.test(name))
  expect(fields({ serviceType: '0' })).toEqual([])
  expect(fields({ serviceType: '1', expressType: ExpressType.Buyer })).toEqual(['expressType', 'expressStartTime', 'expressEndTime'])
})

test.each<[string | undefined, Partial<Application>]>([
  [undefined, { vouchers: [] }],
  ['请选择退款类型', { serviceType: '' }],
  ['请选择退款原因', { reason: undefined, goodsState: undefined }],
  ['请选择退货原因', { reason: undefined, serviceType: '1' }],
  ['请选择货物状态', { goodsState: undefined }],
  ['上传凭证至少上传一个', { serviceType: '1', vouchers: [] }],
  ['上传凭证至少上传一个', { goodsState: 1, vouchers: [] }],
])('the message is "%s" for an application with %o', (complaint, changes) => {
  expect(complaintOf({ ...filled, ...changes })).toBe(complaint)
})

test.each([
  ['12', '12.00'], ['12.345', '12.35'], ['.5', '0.50'], ['99.999', '100.00'], ['500', '100.00'], ['0', '0.01'], ['', '100.00'],
  ['abc', undefined], ['-1', undefined], ['1.2.3', undefined], ['1e1', undefined], ['.', undefined],
])('reads the amount "%s" as %s', (text, amount) => {
  expect(readAmount(text, 100)).toBe(amount)
})

test('offers courier times for the rest of today, and across the turn of the year', () => {
  const days = pickupDays(new Date(2025, 11, 30, 10, 1))
  expect(days.map(({ year, day }) => `${year}-${day}`)).toEqual(['2025-12-30', '2025-12-31', '2026-01-01'])
  const open = (dayIndex: number, hour: number, minute: number) =>
    pickupSlots.filter((slot) => !isOver(days[dayIndex]!, slot, new Date(2025, 11, 30, hour, minute))).length
  expect([open(0, 10, 0), open(0, 10, 1), open(0, 16, 0), open(0, 16, 1), open(1, 16, 1)]).toEqual([4, 3, 1, 0, 5])
})

test.each([
  ['the same day', new Date(2025, 4, 17, 9), '明天 05-18 10:00--12:00'],
  ['the next morning', new Date(2025, 4, 18, 9), '今天 05-18 10:00--12:00'],
  ['the next afternoon', new Date(2025, 4, 18, 15), undefined],
  ['two days later', new Date(2025, 4, 19, 9), undefined],
])('a courier\'s time chosen for tomorrow, on %s', (_, now, text) => {
  expect(keptTime(pickup, now)?.text).toBe(text)
})
