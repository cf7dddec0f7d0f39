import { regionName } from '@/_core/countries/region-name'
import { translate } from '@/_core/i18n/translate'

const longest = 120

export function shortBiography(biography: string) {
  const letters = [...String(biography)]
  return letters.length > longest ? `${letters.slice(0, longest).join('')}...` : biography
}

/** The phone knows the countries for which the hub has no text. */
export function countryName(code: string) {
  // The texts of "IS" and "NO" are short words, not countries.
  const text = translate(code)
  return text.length > 3 ? text : regionName(code)
}
