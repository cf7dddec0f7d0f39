import { expect, it } from 'vitest'
import { countryName, shortBiography } from './evaluator-texts'

it('cuts a biography only behind its 120th letter', () => {
  const whole = 'a'.repeat(120)
  expect([whole, `${whole}b`].map(shortBiography)).toEqual([whole, `${whole}...`])
})

it('names countries, also those whose code is the key of a word', () => {
  expect(['BE', 'IS', 'NO', '?'].map(countryName)).toEqual(['Belgium', 'Iceland', 'Norway', '?'])
})
