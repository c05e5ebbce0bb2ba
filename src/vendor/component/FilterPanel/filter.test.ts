import { expect, test } from 'vitest'
import { emptyFilter, listFilter, timeChoices, type FilterType, type FilterValues } from './filter'

// A Wednesday.
const choices = timeChoices(new Date(2024, 0, 3, 12).getTime())

test.each<[string, FilterType, Partial<FilterValues>, object]>([
  ['nothing', 'order', {}, {}],
  ['the last seven days', 'order', { timeId: 2 }, { startTime: '2023-12-27 00:00:00', endTime: '2024-01-02 23:59:59' }],
  ['today', 'order', { timeId: 0 }, { startTime: '2024-01-03 00:00:00', endTime: '2024-01-03 23:59:59' }],
  ['two dates', 'order', { startTime: '2024-01-01', endTime: '2024-01-02' }, { startTime: '2024-01-01 00:00:00', endTime: '2024-01-02 23:59:59' }],
  ['a first date alone', 'order', { startTime: '2024-01-01' }, {}],
  ['an order\'s way', 'order', { deliverMethod: 4, state: 100, afsSn: '5' }, { deliverMethod: 4 }],
  ['an after-sale', 'afs', { deliverMethod: 4, state: 100, afsSn: '5', memberName: ' ' }, { state: 100, afsSn: '5', memberName: ' ' }],
])('%s', (_, type, values, filter) => {
  expect(listFilter({ ...emptyFilter(), ...values }, type, choices)).toEqual(filter)
})
