import { locale } from '../i18n/dates'

/** Returns the name of a country in the user's language. Returns an invalid code unchanged. */
export function regionName(code: string) {
  if (!/^[a-z]{2}$/i.test(code)) return code
  const names = new Intl.DisplayNames([locale.value, 'en'], { type: 'region' })
  return names.of(code.toUpperCase()) ?? code
}
