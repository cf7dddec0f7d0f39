import { shallowRef } from 'vue'
import { ENVIRONMENT } from '../config/environment'
import first from './english-first.json'

export type Texts = Record<string, string>

/**
 * The built-in English texts. They are shown for each key that the current language lacks. At first, only the
 * texts of the welcome screen and of the errors that can occur before it are loaded.
 */
export const I18NEN = shallowRef<Texts>({
  ...first,
  // These URLs are translatable texts, because another language may have its own version of the linked pages.
  'AUT.LEGAL_DOCUMENTS.PRIVACY_POLICY.URL': ENVIRONMENT.url.privacyPolicy,
  'AUT.LEGAL_DOCUMENTS.TERMS_OF_SERVICE.URL': ENVIRONMENT.url.termsOfService,
  'SHORTEN_URL.PREFIX': ENVIRONMENT.url.shortLinks,
})

/** Loads the English texts of the app's own screens. */
export async function loadEnglish() {
  const { default: texts } = await import('./english.json')
  I18NEN.value = { ...texts, ...I18NEN.value }
}

/**
 * Loads the English names of languages, and the English texts that only pages and records of a hub may use.
 */
export async function loadMoreEnglish() {
  const { default: more } = await import('./english-more.json')
  I18NEN.value = { ...I18NEN.value, ...more }
}
