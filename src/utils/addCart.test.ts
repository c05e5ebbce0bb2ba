import { expect, test } from 'vitest'
import { initNum } from './addCart'

test.each([[9999, 9999], ['15000', '1.5w'], [10000, '1w'], [12345, '1.23w'], [99999, '10w']])('%s reads %s', (count, text) => {
  expect(initNum(count)).toBe(text)
})
