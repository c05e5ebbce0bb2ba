import { expect, test } from 'vitest'
import { sameCityChoices } from './sameCityChoices'

test('forgets the time of a pickup when the buyer changes to delivery, but keeps the phone number', () => {
  const choices = sameCityChoices(1)
  choices.keep({ method: 2, time: '2025-06-02 14:00-15:00', mobile: '13900000009' })
  choices.keep({ method: 2 })
  expect(choices.get().time).toBe('2025-06-02 14:00-15:00')
  choices.keep({ method: 3 })
  expect(choices.get()).toMatchObject({ time: undefined, mobile: '13900000009' })
})
