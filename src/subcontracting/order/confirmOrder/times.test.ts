import { describe, expect, it } from 'vitest'
import type { StoreDetail } from '@/api/seller'
import { isStoreOpenNow } from './storeHours'
import { bookingDays, keptTime } from './times'

const hours = (startTime: string, endTime: string, weeks = '周一、周三') => ({ weeks, timeList: [{ startTime, endTime }] })

describe('a store is open', () => {
  // A Wednesday.
  it.each<[string, string, object, boolean]>([
    ['until it closes', '21:59', { businessTimeType: 3, businessTimeInfo: [hours('09:00', '22:00')] }, true],
    ['no longer at that minute', '22:00', { businessTimeType: 3, businessTimeInfo: [hours('09:00', '22:00')] }, false],
    ['on its days alone', '12:00', { businessTimeType: 3, businessTimeInfo: [hours('9:00', '22:00', '周二，周四')] }, false],
    ['every day, whatever days are told', '12:00', { businessTimeType: '2', businessTimeInfo: [hours('09:00', '22:00', '周二')] }, true],
    ['up to midnight', '23:59', { businessTimeType: 2, businessTimeInfo: [hours('18:00', '00:00')] }, true],
    ['up to 24 o\'clock', '23:59', { businessTimeType: 2, businessTimeInfo: [hours('18:00', '24:00')] }, true],
    ['at no time that can\'t be read', '12:00', { businessTimeType: 2, businessTimeInfo: [hours('9:5', '22:00'), hours('09:00', '25:00'), hours('', '')] }, false],
    ['all day', '03:00', { businessTimeType: 1 }, true],
    ['only when it tells its hours', '12:00', { businessTimeInfo: [hours('09:00', '22:00')] }, false],
    ['by hours that lie deeper in its record', '12:00', { businessTimeType: 3, storeInfoList: [{}, { businessTimeType: 1, businessTimeInfo: null }] }, true],
  ])('%s', (_, time, store, expected) => {
    expect(isStoreOpenNow(store as StoreDetail, new Date(`2024-05-01T${time}`))).toBe(expected)
  })
})

describe('the times of a delivery', () => {
  const noon = new Date('2024-05-01T12:00')
  const ten = { startTime: '10:00', endTime: '11:00' }
  const four = { startTime: '16:00', endTime: '17:00' }
  const day = (name: string, ...timeList: object[]) => ({ year: '2024', day: name, timeList })
  const open = { businessTimeType: 1, dayList: [day('05-01'), day('05-02', ten, four)] }
  const closed = { ...open, businessTimeType: 0 }

  const textsOf = (store: object) => bookingDays(store as StoreDetail, 3, noon).map(({ slots }) => slots.map(({ text }) => text))
  it.each<[string, object, string[][]]>([
    ['at once, today alone', open, [['立即配送'], ['10:00 - 11:00', '16:00 - 17:00']]],
    ['not at once while the store is closed', closed, [[], ['10:00 - 11:00', '16:00 - 17:00']]],
    ['nor when today is no day of delivery', { ...open, dayList: [day('05-02', four)] }, [['16:00 - 17:00']]],
    ['whole days', { ...open, deliveryTimePeriodType: 1 }, [['立即配送', '全天'], ['全天']]],
    ['points of time', { ...closed, deliveryTimePeriodType: 2, dayList: [day('05-01', { startTime: '10:00', remark: '前送达' })] }, [['10:00前送达']]],
    ['none', {}, []],
  ])('%s', (_, store, expected) => expect(textsOf(store)).toEqual(expected))

  const keep = (store: object, time?: object) => keptTime(bookingDays(store as StoreDetail, 3, noon), time)
  it.each<[string, object, object | undefined, object | undefined]>([
    ['the first that is free', closed, undefined, { day: '05-02', ...ten }],
    ['the chosen one', closed, { year: 2024, day: '05-02', ...four }, { day: '05-02', ...four }],
    ['another when its day is gone', closed, { year: 2024, day: '04-30', ...four }, { day: '05-02', ...four }],
    ['another when the store has closed', closed, { year: 2024, day: '05-01', immediateDelivery: true }, { day: '05-02', ...ten }],
    ['a day without times when there is no other', { dayList: [day('05-01')] }, undefined, { day: '05-01', startTime: undefined }],
    ['nothing', {}, undefined, undefined],
  ])('leave %s', (_, store, time, expected) => {
    if (expected) expect(keep(store, time)).toMatchObject(expected)
    else expect(keep(store, time)).toBeUndefined()
  })
})
