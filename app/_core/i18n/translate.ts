import { shallowRef } from 'vue'
import { I18NEN } from './english'

export type Texts = Record<string, string>
export type Values = Record<string, unknown>

/** The table in use; views that show a text follow it. */
export const textsInUse = shallowRef<Texts>({})

/** The text of a key in the reader's language, else in English, else the key itself. */
export function translate(key: string, values?: Values): string {
  return fill(find(textsInUse.value, key) ?? find(I18NEN, key) ?? key, values)
}

/** Services name the key of many a text: "constructor" is none. */
const find = (texts: Texts, key: string) => (Object.hasOwn(texts, key) ? texts[key] : undefined)

/** Puts the values in their places: {{ name }}. */
const fill = (text: string, values: Values = {}) =>
  text.replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name: string) => String(values[name] ?? ''))
