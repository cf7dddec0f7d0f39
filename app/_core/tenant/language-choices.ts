import { scope } from '../kernel/scope'
import type { AvailableLanguage } from './tenant-scope'

const nameOf = (tag: string) => scope.languages?.[tag.split('-')[0]!]?.trim() || tag

/** Languages to choose from. Names go by the first part of a tag: where two are alike, the tag tells. */
export function languageChoices(available: AvailableLanguage[]) {
  // A hub may write "nl-BE"; the app and the other services go by "nl-be".
  const tags = available.map(({ value }) => value.toLowerCase())
  return tags.map((tag) => {
    const name = nameOf(tag)
    const isShared = tags.some((other) => other !== tag && nameOf(other) === name)
    return { tag, language: isShared ? `${name} (${tag})` : name }
  })
}
