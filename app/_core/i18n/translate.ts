import { shallowRef } from 'vue'
import { I18NEN } from './english'

/** The table in use; views that show a text follow it. */
const texts = shallowRef<Record<string, string>>({})

/** The text of a key in the reader's language, else in English, else the key itself. */
export function translate(key: string, _values?: Record<string, unknown>): string {
  return texts.value[key] ?? I18NEN[key] ?? key
}
