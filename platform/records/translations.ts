/** Texts by language tag and key. Whatever is missing here is answered in English. */
export const translations: Record<string, Record<string, string>> = {
  en: {},
  nl: {},
  'nl-be': {},
}
