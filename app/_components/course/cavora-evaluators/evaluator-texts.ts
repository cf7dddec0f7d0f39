import { regionName } from '@/_core/countries/region-name'
import { translate } from '@/_core/i18n/translate'

const longest = 120

export function shortBiography(biography: string) {
  const letters = [...String(biography)]
  return letters.length > longest ? `${letters.slice(0, longest).join('')}...` : biography
}

/** Returns a country's name from the app's texts, or from the browser if they don't have it. */
export function countryName(code: string) {
  // Ignore short texts: "IS" and "NO" are the keys of other words, and a missing text returns the code.
  const text = translate(code)
  return text.length > 3 ? text : regionName(code)
}
