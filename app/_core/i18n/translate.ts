import { shallowRef } from 'vue'
import { I18NEN, type Texts } from './english'

/** The table in use; views that show a text follow it. */
export const textsInUse = shallowRef<Texts>({})

/** The text of a key in the reader's language, else in English, else the key itself. */
export function translate(
  translationId: string,
  interpolateParams?: Record<string, unknown>,
): string {
  const text = find(textsInUse.value, translationId) ?? find(I18NEN.value, translationId)
  return fill(text ?? translationId, interpolateParams)
}

/** The word beside a number. For one thing it is that of `<key>.ONE`, but never in another language. */
export function translateCounted(key: string, count?: number) {
  const plural = translate(key)
  if (count !== 1) return plural
  const isEnglish = plural === find(I18NEN.value, key)
  const english = isEnglish ? find(I18NEN.value, `${key}.ONE`) : undefined
  return find(textsInUse.value, `${key}.ONE`) ?? english ?? plural
}

/** Tables come from outside, and many a key from a service: "constructor" is no text. */
function find(texts: Texts, key: string) {
  const text: unknown = texts[key]
  return typeof text === 'string' ? text : undefined
}

/** Puts the values in their places: {{ name }}. */
const fill = (text: string, values: Record<string, unknown> = {}) =>
  text.replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name: string) => String(values[name] ?? ''))
