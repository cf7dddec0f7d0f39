import { shallowRef } from 'vue'
import { I18NEN, type Texts } from './english'

/** The texts of the current language. Views that show a text update when they change. */
export const textsInUse = shallowRef<Texts>({})

/** Returns the text of a key in the current language, or else in English, or else the key itself. */
export function translate(
  translationId: string,
  interpolateParams?: Record<string, unknown>,
): string {
  const text = find(textsInUse.value, translationId) ?? find(I18NEN.value, translationId)
  return fill(text ?? translationId, interpolateParams)
}

/**
 * Returns the noun for a number of things: "Comments", or "Comment" for 1. The singular has the key
 * `<key>.ONE`. A language that lacks it uses its plural for 1, too.
 */
export function translateCounted(key: string, count?: number) {
  const plural = translate(key)
  if (count !== 1) return plural
  const isEnglish = plural === find(I18NEN.value, key)
  const english = isEnglish ? find(I18NEN.value, `${key}.ONE`) : undefined
  return find(textsInUse.value, `${key}.ONE`) ?? english ?? plural
}

/**
 * Returns the text of a key, or undefined. Keys also come from services, and the key "constructor" must not
 * return a function of the object.
 */
function find(texts: Texts, key: string) {
  const text: unknown = texts[key]
  return typeof text === 'string' ? text : undefined
}

/** Replaces placeholders in a text, such as {{ name }}, with their values. */
const fill = (text: string, values: Record<string, unknown> = {}) =>
  text.replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name: string) => String(values[name] ?? ''))
