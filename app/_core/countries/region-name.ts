import { locale } from '../i18n/dates'

/** What the phone calls a country in the reader's language. What is no code of one stays as it is. */
export function regionName(code: string) {
  if (!/^[a-z]{2}$/i.test(code)) return code
  const names = new Intl.DisplayNames([locale.value, 'en'], { type: 'region' })
  return names.of(code.toUpperCase()) ?? code
}
