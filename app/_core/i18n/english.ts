import { shallowRef } from 'vue'
import { ENVIRONMENT } from '../config/environment'
import first from './english-first.json'

export type Texts = Record<string, string>

/**
 * The built-in texts: what stands in no other table is read here. At first they are only those of the
 * welcome screen, and of what can fail before it.
 */
export const I18NEN = shallowRef<Texts>({
  ...first,
  // Addresses are texts too: another language may lead to pages of its own.
  'AUT.LEGAL_DOCUMENTS.PRIVACY_POLICY.URL': ENVIRONMENT.url.privacyPolicy,
  'AUT.LEGAL_DOCUMENTS.TERMS_OF_SERVICE.URL': ENVIRONMENT.url.termsOfService,
  'SHORTEN_URL.PREFIX': ENVIRONMENT.url.shortLinks,
})

/** Adds all that the app's own screens say. */
export async function loadEnglish() {
  const { default: texts } = await import('./english.json')
  I18NEN.value = { ...texts, ...I18NEN.value }
}

/** Adds the names of languages, and what only pages and records of a hub may ask for. */
export async function loadMoreEnglish() {
  const { default: more } = await import('./english-more.json')
  I18NEN.value = { ...I18NEN.value, ...more }
}
