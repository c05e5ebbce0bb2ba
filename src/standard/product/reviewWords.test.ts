import { expect, it } from 'vitest'
import { rating, reviewText } from './reviewWords'

it.each([[3, '中评'], [4, '好评'], [1, '差评']])('shows a review with %i stars and no text as %s', (score, text) => {
  expect(reviewText({ score, content: '' })).toBe(text)
})

it.each([[4.5, '4.5', 'high'], ['3', '3.0', 'middle'], [1.2, '1.2', 'low'], [undefined, '--', 'middle'], [0, '--', 'low']])('shows the rating %s as "%s" with the level "%s"', (score, text, level) => {
  expect(rating(score)).toEqual({ text, level })
})
