import { expect, test } from 'vitest'
import type { DeliveryRouteEntry } from '@/api/business'
import { routeSteps } from './deliveryRoute'

test.each<[DeliveryRouteEntry, string]>([
  [{ order_status: 0 }, '待骑手接单'],
  [{ orderStatus: '20' }, '骑手已接单'],
  [{ order_status: 40, order_status_value: '', orderStatusValue: '马上就到' }, '马上就到'],
  [{ order_status: 99 }, ''],
  [{}, ''],
])('shows a delivery step with %j as "%s"', (entry, text) => {
  expect(routeSteps([entry])[0]!.text).toBe(text)
})

test('sorts the steps without changing the original list', () => {
  const moment = Number(new Date(2024, 2, 5, 4, 7, 9))
  const entries = [{ push_time: String(moment), order_status: 1 }, { pushTime: 1000, order_status: 20 }, { push_time: 'soon', order_status: 50 }]
  expect(routeSteps(entries).map(({ time }) => time)).toEqual(['——', expect.stringContaining('1970-01-01'), '2024-03-05 04:07:09'])
  expect(entries[0]!.order_status).toBe(1)
})
