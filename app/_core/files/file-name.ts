import { translate } from '../i18n/translate'
import type { Maybe } from '../kernel/optional'

/**
 * Removes the extension from the name of a file, if the name ends with it. The extension would otherwise be
 * shown twice.
 */
export const withoutExtension = (name: string, extension = '') =>
  name.toLowerCase().endsWith(extension.toLowerCase())
    ? name.slice(0, name.length - extension.length)
    : name

/** Returns the readable name of a stored file, without the timestamp that makes it unique. */
export function fileName(name: Maybe<string>, extension?: Maybe<string>) {
  const end = extension ?? ''
  return withoutExtension(name?.replace(/^\d{13}-/, '') || translate('FILE'), end) + end
}

/**
 * Returns the name of a file's type, such as "Image". The text of the key "OTHER" is for the last choice in
 * forms, so files of this type have another name.
 */
export const fileTypeName = (type?: Maybe<string>) =>
  translate(!type || type === 'OTHER' ? 'FILE' : type)
