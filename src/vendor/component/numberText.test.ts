import { expect, test } from 'vitest'
import { numberText } from './numberText'

test.each([
  ['', {}, ''],
  ['.', { precision: 2 }, ''],
  ['7', { precision: 2 }, '7.00'],
  ['12.3.4', { precision: 2 }, '12.00'],
  ['1.005', { precision: 2 }, '1.01'],
  ['0.0000001', { precision: 2 }, '0.00'],
  ['0.005', { min: 0.01, precision: 2 }, '0.01'],
  ['1234567.891', { max: 999999, precision: 2 }, '999999.00'],
  // The minimum is rounded, too, so that a stock can be 0.
  ['0', { min: 0.01 }, '0'],
])('%j within %j becomes %j', (text, bounds, shown) => {
  expect(numberText(text, bounds)).toBe(shown)
})
