import { expect, it } from 'vitest'
import { messages } from '@/shell/messages'
import { useBuyNumber, type NumberBounds, type NumberStep } from './useBuyNumber'

it.each<[string, NumberBounds, number, NumberStep, string | undefined, number, string, boolean]>([
  // what happens, bounds, number before, step, typed, number after, result, "+" is grey
  ['doesn\'t go below one', { limit: Infinity }, 1, 'reduce', undefined, 1, 'taken', false],
  ['refuses more than the limit', { limit: 2 }, 2, 'add', undefined, 2, 'refused', true],
  ['lowers a typed number to the limit', { limit: 5 }, 2, 'edit', '9', 5, 'refused', true],
  ['stays at one if the limit is 0', { limit: 0 }, 1, 'edit', '1', 1, 'refused', true],
  ['lowers a typed number to the stock', { limit: Infinity, most: 100 }, 1, 'edit', '150', 100, 'cut', true],
  ['replaces a typed fraction by one', { limit: Infinity }, 4, 'edit', '2.5', 1, 'taken', false],
  ['replaces an empty field by one', { limit: Infinity }, 4, 'edit', '', 1, 'taken', false],
  ['doesn\'t go above 99999', { limit: Infinity }, 99999, 'add', undefined, 99999, 'cut', true],
])('%s', (_, bounds, before, step, typed, after, result, isGrey) => {
  const { number, noEdit, change } = useBuyNumber(() => bounds)
  number.value = before
  expect(change(step, typed)).toBe(result)
  expect([number.value, noEdit.value, messages.notice?.text]).toEqual([after, isGrey, result === 'refused' ? '超过购买上限' : undefined])
  messages.notice = undefined
})
