import { translate } from '../i18n/translate'
import type { Maybe } from '../kernel/optional'

/** A name as it goes before its extension, which some titles repeat. */
export const withoutExtension = (name: string, extension = '') =>
  name.toLowerCase().endsWith(extension.toLowerCase())
    ? name.slice(0, name.length - extension.length)
    : name

/** How people read the name of a stored file: without the time that keeps it apart from others. */
export function fileName(name: Maybe<string>, extension?: Maybe<string>) {
  const end = extension ?? ''
  return withoutExtension(name?.replace(/^\d{13}-/, '') || translate('FILE'), end) + end
}
