import { expect, it } from 'vitest'
import { billFilter, noChoices } from './filter'

const day = '2024-05-01'

it.each([
  [{}, {}],
  [{ payTime: 2 }, { payTime: 2 }],
  [{ created: { startTime: day, endTime: day } }, { createTimeStart: `${day} 00:00:00`, createTimeEnd: `${day} 23:59:59` }],
  [{ settled: { endTime: day } }, { endTime: `${day} 23:59:59` }],
])('%o becomes the request parameters %o', (choices, filter) => {
  expect(billFilter({ ...noChoices(), ...choices })).toEqual(filter)
})
