import { expect, test } from 'vitest'
import { mainList, rightsOf } from './rights'

const all = {
  super_discount_enabled: '1', super_discount: '0', super_integral_multiple_enabled: '1', super_integral_multiple: '2',
  super_coupon_enabled: '1', super_birthday_coupon_enabled: '1', super_freight_coupon_enabled: '1', super_custom_name: '',
}

test.each([
  ['the values of both coupon packs', { superAmount: '188', freightAmount: 24 }, { super_coupon: 188, super_freight_coupon: 24 }],
  ['no coupon pack with the value 0', { superAmount: '0', freightAmount: 24 }, { super_freight_coupon: 24 }],
  ['an invalid freight amount as 0', { superAmount: 1, freightAmount: 'abc' }, { super_coupon: 1, super_freight_coupon: 0 }],
  ['no coupons without a response from the server', undefined, {}],
])('shows %s', (_, figures, coupons) => {
  const rights = mainList(all, figures)
  expect(rights.filter(({ value }) => value !== undefined).map(({ type, value }) => [type, value])).toEqual(Object.entries(coupons))
  expect(rights.slice(0, 2).map(({ title }) => title)).toEqual(['购物打0折', '2倍领积分'])
  expect(rights.find(({ type }) => type === 'super_birthday_coupon')?.tip).toBe('超级会员生日专享大礼包')
})

test('leaves out disabled rights', () => {
  const settings = { ...all, super_discount_enabled: '0', super_birthday_coupon_enabled: '' }
  expect(mainList(settings, {}).map(({ type }) => type)).toEqual(['super_integral_multiple'])
  expect(rightsOf(settings).map(({ picture }) => picture)).toEqual([2, 3, 5])
})
