import { regionName } from '@/_core/countries/region-name'
import { translate } from '@/_core/i18n/translate'

const maxCharacters = 120

export function shortBiography(biography: string) {
  const letters = [...String(biography)]
  return letters.length > maxCharacters
    ? `${letters.slice(0, maxCharacters).join('')}...`
    : biography
}

/** Returns a country's name from the app's texts, or from the browser if they don't have it. */
export function countryName(code: string) {
  // Ignore a translation of up to three letters. It is no country: "IS" and "NO" are also the keys of other
  // words, and a missing translation returns the code itself.
  const text = translate(code)
  return text.length > 3 ? text : regionName(code)
}
