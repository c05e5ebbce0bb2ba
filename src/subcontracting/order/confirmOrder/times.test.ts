import { describe, expect, it } from 'vitest'
import type { StoreDetail } from '@/api/seller'
import { bookingDays, keptTime } from './times'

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
    ['at once by hours that lie deeper in the record', { ...closed, storeInfoList: [{}, { businessTimeType: 1, businessTimeInfo: null }] }, [['立即配送'], ['10:00 - 11:00', '16:00 - 17:00']]],
    ['nor when today is no day of delivery', { ...open, dayList: [day('05-02', four)] }, [['16:00 - 17:00']]],
    ['none that is over', { ...closed, dayList: [day('05-01', ten, four)] }, [['16:00 - 17:00']]],
    ['the last one until midnight', { ...closed, dayList: [day('05-01', { startTime: '11:00', endTime: '00:00' }), day('04-30', { startTime: '22:00', endTime: '00:00' })] }, [['11:00 - 00:00'], []]],
    ['whole days', { ...open, deliveryTimePeriodType: 1 }, [['立即配送', '全天'], ['全天']]],
    ['points of time', { ...closed, deliveryTimePeriodType: 2, dayList: [day('05-01', { startTime: '13:00', remark: '前送达' })] }, [['13:00前送达']]],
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
