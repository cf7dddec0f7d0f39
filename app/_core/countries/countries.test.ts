import { expect, it } from 'vitest'
import { Countries } from './countries'

it('finds a country by its code, in upper or lower case', () => {
  expect(Countries().getCountry('BE')).toEqual({ iso2: 'be', dialCode: '32', name: 'Belgium' })
  expect(Countries().getCountry('dn')).toBeUndefined()
})

it('returns the countries that a user can choose from, sorted by name', () => {
  const names = Countries()
    .getMainCountries()
    .map(({ name }) => name)
  expect(names).toHaveLength(24)
  expect(names.slice(0, 4)).toEqual(['Argentina', 'Belgium', 'Bolivia', 'Brazil'])
})

it.each([
  ['32', 'be'],
  ['7', 'ru'],
  ['999', undefined],
])('finds the last country with the dialling code %s: %s', (dialCode, iso2) => {
  expect(Countries().getCountryByDialCode(dialCode)?.iso2).toBe(iso2)
})
