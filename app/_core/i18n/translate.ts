import { shallowRef } from 'vue'
import { I18NEN, type Texts } from './english'

/** The table in use; views that show a text follow it. */
export const textsInUse = shallowRef<Texts>({})

/** The text of a key in the reader's language, else in English, else the key itself. */
export function translate(key: string, values?: Record<string, unknown>): string {
  return fill(find(textsInUse.value, key) ?? find(I18NEN.value, key) ?? key, values)
}

/** Tables come from outside, and many a key from a service: "constructor" is no text. */
function find(texts: Texts, key: string) {
  const text: unknown = texts[key]
  return typeof text === 'string' ? text : undefined
}

/** Puts the values in their places: {{ name }}. */
const fill = (text: string, values: Record<string, unknown> = {}) =>
  text.replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name: string) => String(values[name] ?? ''))
