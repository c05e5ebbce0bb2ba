import { expect, test } from 'vitest'
import type { DeliverType } from '@/api/business'
import { shipmentFault, shipmentOf, toggled, type DeliveryForm, type ShippedRow } from './shipment'

const rows = [[11, 2, true], [12, 1, true], [13, 5, false]].map(([orderProductId, deliverNum, isChecked]) => ({ orderProductId, deliverNum, isChecked })) as ShippedRow[]
const filled: DeliveryForm = { deliverType: 1, currentCompany: 7, logNo: 'SF1', contactName: '小周', contactMobile: '13800000001' }
const pieces = { orderSn: '1', orderProductInfo: '11-2,12-1' }

test.each<[DeliverType, object]>([
  [1, { ...pieces, deliverType: 1, expressId: 7, expressNumber: 'SF1' }],
  [2, { ...pieces, deliverType: 2, deliverName: '小周', deliverMobile: '13800000001' }],
  [3, { ...pieces, deliverType: 3, expressId: 7 }],
])('delivery method %i sends only its own fields', (deliverType, shipment) => {
  expect(shipmentOf('1', rows, { ...filled, deliverType })).toEqual(shipment)
})

test.each<[Partial<DeliveryForm>, string | undefined]>([
  [{}, undefined],
  [{ currentCompany: undefined }, '先选择物流公司'],
  [{ logNo: '' }, '先填写物流单号'],
  [{ logNo: '顺丰速运：SF1' }, '请输入正确的物流单号！'],
  [{ deliverType: 2, contactName: '' }, '请填写联系人'],
  [{ deliverType: 2, contactMobile: '' }, '请填写联系方式'],
  [{ deliverType: 2, contactMobile: '1380000' }, '请填写正确的联系方式'],
  [{ deliverType: 2, currentCompany: undefined, logNo: '' }, undefined],
  [{ deliverType: 3, logNo: '' }, undefined],
  [{ deliverType: 3, currentCompany: undefined }, '先选择物流公司'],
])('with %j: %s', (changes, fault) => {
  expect(shipmentFault(rows, { ...filled, ...changes })).toBe(fault)
  expect(shipmentFault([], { ...filled, ...changes })).toBe('请选择本次发货的产品～')
})

test.each([[0, 1], [2, 2]])('a quantity of %i becomes %i when the row is checked', (deliverNum, expected) => {
  const row = { ...rows[2]!, productNum: 5, shippedNum: 1, deliverNum }
  expect(toggled(row)).toMatchObject({ isChecked: true, deliverNum: expected })
  expect(toggled(toggled(row)).isChecked).toBe(false)
})
