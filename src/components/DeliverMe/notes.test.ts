import { expect, test } from 'vitest'
import { deliveryWays, guaranteeNotes, useNotes, type VerifyInfo } from './notes'

test.each<[VerifyInfo | undefined, string[]]>([
  [{ effectiveType: 1, effectivePeriod: 1 }, ['付款完成之后立即生效', '生效后长期有效']],
  [{ effectiveType: 3, effectiveHour: 2, effectivePeriod: 3, effectiveDay: 7 }, ['付款完成后2小时后生效', '生效后7天内有效']],
  [{ effectivePeriod: 4, effectiveStartTime: '2024-01-01 00:00:00', effectiveEndTime: '2024-01-31 00:00:00' }, ['2024-01-01至2024-01-31内有效']],
  [{}, []],
  [undefined, []],
])('describes when a voucher with %j is valid', (info, notes) => {
  expect(useNotes(info)).toEqual(notes)
})

test('promises refunds only if the record allows them', () => {
  expect(guaranteeNotes({})).toEqual(['不支持买家申请退款', '到期未使用金额不退'])
  expect(guaranteeNotes({ afterSaleService: 1, isAutoRefund: 1 })).toEqual(['支持买家申请退款', '到期未使用自动退款'])
  expect(guaranteeNotes(undefined)).toEqual([])
})

test.each([['3,1', true, ['同城配送', '快递发货']], ['2', true, ['到店自提/服务']], ['2,9', false, ['上门自提']], ['', false, []]])('names the delivery methods "%s" (same-city: %s)', (codes, isSameCity, names) => {
  expect(deliveryWays(codes, isSameCity).map(({ name }) => name)).toEqual(names)
})
