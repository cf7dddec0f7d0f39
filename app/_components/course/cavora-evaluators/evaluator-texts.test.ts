import { expect, it } from 'vitest'
import { countryName, shortBiography } from './evaluator-texts'

it('truncates a biography after 120 characters', () => {
  const whole = 'a'.repeat(120)
  expect([whole, `${whole}b`].map(shortBiography)).toEqual([whole, `${whole}...`])
})

it('returns the names of countries, even if the code is also the key of another text', () => {
  expect(['BE', 'IS', 'NO', '?'].map(countryName)).toEqual(['Belgium', 'Iceland', 'Norway', '?'])
})
