import {
  getCountries,
  getCountryCallingCode,
  isSupportedCountry,
  type CountryCode,
} from 'libphonenumber-js/min'
import { computed } from 'vue'
import { locale } from '../i18n/dates'
import { service } from '../kernel/service'
import { regionName } from './region-name'

export interface Country {
  /** In small letters, as records store it. */
  iso2: string
  /** Digits only, without "+". */
  dialCode: string
  /** In the reader's language. */
  name: string
}

// prettier-ignore
const mainCountries: CountryCode[] = [
  'BE', 'NL', 'FR', 'DE', 'ES', 'PT', 'RU', 'PL', 'BR', 'AR', 'PY', 'CL',
  'PE', 'UY', 'EC', 'BO', 'CO', 'VE', 'MX', 'US', 'CA', 'NO', 'GB', 'SE',
]

const byName = (codes: CountryCode[]) =>
  codes.map(describe).sort((a, b) => a.name.localeCompare(b.name, locale.value))

const allCountries = computed(() => byName(getCountries()))

/** The countries of phone numbers. Import it where a phone number is typed: its table is large. */
export const Countries = service('Countries', () => ({
  /** Those that a user can choose, by name. */
  getMainCountries: () => byName(mainCountries),

  getCountries: () => allCountries.value,

  /** Of several that share it, the last by name. */
  getCountryByDialCode: (code: string) =>
    allCountries.value.findLast(({ dialCode }) => dialCode === code),

  getCountry(code: string): Country | undefined {
    const known = code.toUpperCase()
    return isSupportedCountry(known) ? describe(known) : undefined
  },
}))

function describe(code: CountryCode): Country {
  return {
    iso2: code.toLowerCase(),
    dialCode: getCountryCallingCode(code),
    name: regionName(code),
  }
}
