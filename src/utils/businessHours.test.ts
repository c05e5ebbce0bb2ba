import { expect, it } from 'vitest'
import type { BusinessHours } from '@/api/seller'
import { businessTimeList, businessTimeSummary, businessTimeText, isWithinHours } from './businessHours'
import { isFollowed, isPickupOnly } from './storeRecord'

const span = (startTime: string, endTime?: string) => ({ startTime, endTime })
const weekly: BusinessHours = {
  businessTimeType: 3,
  businessTimeTypeValue: '按星期',
  businessTimeInfo: [
    { weeks: '周一,周二', timeList: [span('09:00', '12:00'), span('14:00', '18:00'), span('20:00')] },
    { weeks: '周六', timeList: [span('10:00', '16:00')] },
    { weeks: '周日', timeList: [span('10:00')] },
    { timeList: [] },
  ],
}
const daily = (...timeList: ReturnType<typeof span>[]): BusinessHours => ({ businessTimeType: 2, businessTimeTypeValue: '每天', businessTimeInfo: [{ weeks: '', timeList }] })
const always: BusinessHours = { businessTimeType: 1, businessTimeTypeValue: '全天营业', businessTimeInfo: [] }

it('formats opening hours as a line and as rows, without periods that lack an end', () => {
  expect(businessTimeSummary(weekly)).toBe('周一,周二09:00~12:00、14:00~18:00 周六10:00~16:00')
  expect(businessTimeText(weekly)).toBe('按星期 周一,周二 09:00~12:00、14:00~18:00 周六 10:00~16:00 周日')
  expect(businessTimeList(weekly).map(({ day, periods }) => [day, periods.length])).toEqual([['周一,周二', 2], ['周六', 1], ['周日', 0]])

  expect(businessTimeSummary(daily(span('08:00', '22:00')))).toBe('每天08:00~22:00')
  expect(businessTimeText(daily(span('08:00', '22:00')))).toBe('每天08:00~22:00')
  expect([businessTimeList(always), businessTimeSummary(always), businessTimeText(always)]).toEqual([[], '全天营业', '全天营业'])
})

// 1 May 2024 is a Wednesday.
it.each([
  [always, '2024-05-01T03:00', true],
  [daily(span('22:00', '00:00')), '2024-05-01T23:59', true],
  [daily(span('22:00', '00:00')), '2024-05-01T00:00', false],
  [daily(span('18:00', '02:00')), '2024-05-01T20:00', true],
  [daily(span('18:00', '02:00')), '2024-05-01T01:59', true],
  [daily(span('18:00', '02:00')), '2024-05-01T02:00', false],
  [{ ...weekly, businessTimeInfo: [{ weeks: '周三', timeList: [span('18:00', '02:00')] }] }, '2024-05-02T01:00', true],
  [{ ...weekly, businessTimeInfo: [{ weeks: '周三', timeList: [span('18:00', '02:00')] }] }, '2024-05-01T01:00', false],
  [daily(span('09:00', '09:00')), '2024-05-01T09:00', false],
  [daily(span(' 9:00 ', '24:00')), '2024-05-01T09:00', true],
  [daily(span('9.00', '24:00')), '2024-05-01T09:00', false],
  [daily(span('09:00', '24:30')), '2024-05-01T09:00', false],
  [weekly, '2024-05-06T11:59', true],
  [weekly, '2024-05-06T12:00', false],
  [weekly, '2024-05-01T11:00', false],
  [{ ...weekly, businessTimeInfo: [{ weeks: '周三、 周四', timeList: [span('09:00', '12:00')] }] }, '2024-05-02T11:00', true],
  [{ ...daily(span('00:00', '24:00')), businessTimeType: undefined }, '2024-05-01T09:00', false],
])('a store with %j is open at %s: %s', (hours, moment, isOpen) => {
  expect(isWithinHours(hours, new Date(moment))).toBe(isOpen)
})

it('recognizes stores with only pickup, and stores that the member follows', () => {
  expect(['2', '2,4', '2,3', '1,2', '3', undefined].map((deliveryMethod) => isPickupOnly({ deliveryMethod }))).toEqual([true, true, false, false, false, false])
  expect(['true', 'false', undefined].map((isFollow) => isFollowed({ isFollow }))).toEqual([true, false, false])
})
