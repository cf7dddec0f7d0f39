import { locale } from '@/_core/i18n/dates'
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
  if (text.length > 3 || !/^[a-z]{2}$/i.test(code)) return text
  return new Intl.DisplayNames([locale.value, 'en'], { type: 'region' }).of(code.toUpperCase())
}
