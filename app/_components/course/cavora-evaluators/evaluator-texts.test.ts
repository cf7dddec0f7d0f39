import { expect, it } from 'vitest'
import { countryName, shortBiography } from './evaluator-texts'

it('truncates the biography of an evaluator after 120 characters', () => {
  const whole = 'a'.repeat(120)
  expect([whole, `${whole}b`].map(shortBiography)).toEqual([whole, `${whole}...`])
})

it('returns the name of a country, even if its code is also the translation key of another text', () => {
  expect(['BE', 'IS', 'NO', '?'].map(countryName)).toEqual(['Belgium', 'Iceland', 'Norway', '?'])
})
