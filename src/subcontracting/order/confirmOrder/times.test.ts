import { describe, expect, it } from 'vitest'
import type { StoreDetail } from '@/api/seller'
import { bookingDays, isExpired, keptTime, visitDays } from './times'

describe('the times of a delivery', () => {
  const noon = new Date('2024-05-01T12:00')
  const ten = { startTime: '10:00', endTime: '11:00' }
  const four = { startTime: '16:00', endTime: '17:00' }
  const day = (name: string, ...timeList: object[]) => ({ year: '2024', day: name, timeList })
  const open = { businessTimeType: 1, dayList: [day('05-01'), day('05-02', ten, four)] }
  const closed = { ...open, businessTimeType: 0 }

  const textsOf = (store: object) => bookingDays(store as StoreDetail, 3, noon).map(({ slots }) => slots.map(({ text }) => text))
  it.each<[string, object, string[][]]>([
    ['include an immediate delivery only for today', open, [['立即配送'], ['10:00 - 11:00', '16:00 - 17:00']]],
    ['include no immediate delivery while the store is closed', closed, [[], ['10:00 - 11:00', '16:00 - 17:00']]],
    ['include an immediate delivery if a nested record says that the store is open', { ...closed, storeInfoList: [{}, { businessTimeType: 1, businessTimeInfo: null }] }, [['立即配送'], ['10:00 - 11:00', '16:00 - 17:00']]],
    ['include no immediate delivery if today is no delivery day', { ...open, dayList: [day('05-02', four)] }, [['16:00 - 17:00']]],
    ['leave out past times', { ...closed, dayList: [day('05-01', ten, four)] }, [['16:00 - 17:00']]],
    ['include a time that ends at midnight', { ...closed, dayList: [day('05-01', { startTime: '11:00', endTime: '00:00' }), day('04-30', { startTime: '22:00', endTime: '00:00' })] }, [['11:00 - 00:00'], []]],
    ['can be whole days', { ...open, deliveryTimePeriodType: 1 }, [['立即配送', '全天'], ['全天']]],
    ['can be times by which the order arrives', { ...closed, deliveryTimePeriodType: 2, dayList: [day('05-01', { startTime: '13:00', remark: '前送达' })] }, [['13:00前送达']]],
    ['are empty for a store without delivery days', {}, []],
  ])('%s', (_, store, expected) => expect(textsOf(store)).toEqual(expected))

  const keep = (store: object, time?: object) => keptTime(bookingDays(store as StoreDetail, 3, noon), time)
  it.each<[string, object, object | undefined, object | undefined]>([
    ['the first available time', closed, undefined, { day: '05-02', ...ten }],
    ['the chosen time', closed, { year: 2024, day: '05-02', ...four }, { day: '05-02', ...four }],
    ['another time if the chosen day is over', closed, { year: 2024, day: '04-30', ...four }, { day: '05-02', ...four }],
    ['another time if the store has closed', closed, { year: 2024, day: '05-01', immediateDelivery: true }, { day: '05-02', ...ten }],
    ['a day without times if there is no other day', { dayList: [day('05-01')] }, undefined, { day: '05-01', startTime: undefined }],
    ['nothing if there are no days', {}, undefined, undefined],
  ])('start with %s', (_, store, time, expected) => {
    if (expected) expect(keep(store, time)).toMatchObject(expected)
    else expect(keep(store, time)).toBeUndefined()
  })
})

describe('the times of a visit', () => {
  const slots = [{ startTime: '10:00', endTime: '12:00' }, { startTime: '16:00', endTime: '18:00' }]
  const days = [['2026', '12-31'], ['2027', '01-01'], ['2027', '01-02'], ['2027', '01-03']].map(([year, day]) => ({ year: year!, day: day!, timeList: slots }))
  it.each<[string, object, string[]]>([
    ['all days if the service is always valid', { effectiveType: 1, effectivePeriod: 1 }, ['12-31 10:00 16:00', '01-01 10:00 16:00', '01-02 10:00 16:00', '01-03 10:00 16:00']],
    ['today if the service is valid today only', { effectiveType: 1, effectivePeriod: 2 }, ['12-31 10:00 16:00']],
    ['tomorrow if it is valid only then', { effectiveType: 2, effectivePeriod: 2 }, ['01-01 10:00 16:00']],
    ['the days after a waiting time', { effectiveType: 3, effectiveHour: '48', effectivePeriod: 3, effectiveDay: 1 }, ['01-02 16:00', '01-03 10:00']],
    ['the days between two dates', { effectiveType: 1, effectivePeriod: 4, effectiveStartTime: '2027-01-01 00:00:00', effectiveEndTime: '2027-01-01 23:59:59' }, ['01-01 10:00 16:00']],
    ['no days if the service is valid only later', { effectiveType: 1, effectivePeriod: 4, effectiveStartTime: '2027-03-01 00:00:00', effectiveEndTime: '2027-03-31 23:59:59' }, []],
    ['no times if the service is no longer valid', { effectiveType: 1, effectivePeriod: 4, effectiveStartTime: '2026-01-01 00:00:00', effectiveEndTime: '2026-12-30 23:59:59' }, ['12-31', '01-01', '01-02', '01-03']],
  ])('include %s', (_, rules, expected) => {
    const found = visitDays(days, rules, new Date('2026-12-31T11:00').getTime())
    expect(found.map(({ day, timeList }) => [day, ...timeList!.map(({ startTime }) => startTime)].join(' '))).toEqual(expected)
  })

  it.each<[boolean, string, object]>([
    [false, 'on its last day', { effectiveType: 1 }],
    [true, 'on its last day if it is valid from the next day', { effectiveType: 2 }],
    [true, 'after its last day', { effectiveType: 1, effectiveEndTime: '2026-12-30 23:59:59' }],
    [false, 'without an end', { effectiveType: 2, effectivePeriod: 1 }],
  ])('have expired: %s %s', (expected, _, rules) => {
    const dates: object = { effectivePeriod: 4, effectiveStartTime: '2026-01-01 00:00:00', effectiveEndTime: '2026-12-31 23:59:59' }
    expect(isExpired({ ...dates, ...rules }, new Date('2026-12-31T11:00').getTime())).toBe(expected)
  })
})
