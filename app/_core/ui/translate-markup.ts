import { translate } from '../i18n/translate'
import { cleanMarkup } from './clean-markup'

/** Text that stays text among markup; also the sign for places of values. */
export const escapeMarkup = (value: unknown) =>
  String(value ?? '').replace(/[&<>"'{]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** A text that may hold markup, for `v-html`. What its values hold stays text. */
export function translateMarkup(key: string, values: Record<string, unknown> = {}): string {
  const escaped = Object.entries(values).map(([name, value]) => [name, escapeMarkup(value)])
  return cleanMarkup(translate(key, Object.fromEntries(escaped)))
}
