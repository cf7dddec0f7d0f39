import { translate } from '../i18n/translate'
import { cleanMarkup } from './clean-markup'

/**
 * Escapes a text for use in HTML. Also escapes "{", so that the text cannot add placeholders to a
 * translation.
 */
export const escapeMarkup = (value: unknown) =>
  String(value ?? '').replace(/[&<>"'{]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Returns a translation that may contain HTML, for `v-html`. HTML in its values is escaped. */
export function translateMarkup(key: string, values: Record<string, unknown> = {}): string {
  const escaped = Object.entries(values).map(([name, value]) => [name, escapeMarkup(value)])
  return cleanMarkup(translate(key, Object.fromEntries(escaped)))
}
