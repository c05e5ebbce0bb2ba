import { expect, test } from 'vitest'
import { courierFault, limitPrice, priceFault } from './inputs'

test.each([
  ['12.345', '12.34'], ['12345678', '9999999.99'], ['9999999.99', '9999999.99'], ['0.5', '0.5'], ['.5', '.5'], ['12.', '12.'], ['1.2.3', '1.2'], ['1e5', '1'], ['', ''],
])('a typed %s stays %s', (typed, left) => {
  expect(limitPrice(typed)).toBe(left)
})

test.each([
  ['', '5', false, '请输入订单价格'],
  ['.', '5', false, '请输入订单价格'],
  ['0', '5', false, '订单价格最小为0.01'],
  ['0.01', '', false, '请输入运费'],
  ['0.01', '.', false, '请输入运费'],
  ['0.01', '0', false, undefined],
  ['0.01', '', true, undefined],
])('the price %s with the freight %s (virtual: %s): %s', (price, freight, isVirtual, fault) => {
  expect(priceFault(price, freight, isVirtual)).toBe(fault)
})

test.each([
  ['', '', '请输入配送人'],
  ['小周😀', '13800000001', '请删除配送人里的表情'],
  ['小周', '', '请输入配送人手机号'],
  ['小周', '1380000000', '请输入正确的配送人手机号'],
  ['小周', '12800000001', '请输入正确的配送人手机号'],
  [' ', '13800000001', undefined],
])('the courier "%s" with the phone "%s": %s', (name, mobile, fault) => {
  expect(courierFault(name, mobile)).toBe(fault)
})
