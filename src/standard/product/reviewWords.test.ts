import { expect, it } from 'vitest'
import { rating, reviewText } from './reviewWords'

it.each([[3, '中评'], [4, '好评'], [1, '差评']])('takes %i stars for %s', (score, text) => {
  expect(reviewText({ score, content: '' })).toBe(text)
})

it.each([[4.5, '4.5', 'high'], ['3', '3.0', 'middle'], [1.2, '1.2', 'low'], [undefined, '--', 'middle'], [0, '--', 'low']])('rates %s', (score, text, level) => {
  expect(rating(score)).toEqual({ text, level })
})
