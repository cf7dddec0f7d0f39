import { APP } from '../config/app'

/**
 * Matches a language tag, such as "nl" or "nl-be": two or three letters, and optional parts such as a region.
 */
const form = /^[a-z]{2,3}(-[a-z0-9]+)*$/

/** Returns a language tag in the spelling of the services, or undefined if the text is not a tag. */
export function readLanguageTag(text: unknown): string | undefined {
  const tag = typeof text === 'string' ? text.toLowerCase() : ''
  return form.test(tag) ? tag : undefined
}

/** Returns the language of the phone without its region: "nl" for "nl-BE". */
export const deviceLanguage = () =>
  /^[a-z]{2,3}/.exec(navigator.language)?.[0] ?? APP.i18n.defaultLanguage
