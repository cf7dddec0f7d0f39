import { writtenName } from './element-name'
import { namesIn } from './safe-tags'

/** These list the ids of other elements. */
const listingIds = namesIn('aria-controls aria-describedby aria-labelledby for headers list')
const painting = /^(clip-path|fill|marker-\w+|mask|stroke|style)$/

/**
 * No element of a text passes for one that a script of the app looks for by name, and what names an
 * element goes on finding it. Links are followed by `followLink`.
 */
export function withOwnNames(tag: string, name: string, value: string) {
  if (name === 'id' || name === 'name') return writtenName(value)
  if (listingIds.has(name)) return value.trim().split(/\s+/).map(writtenName).join(' ')
  if (painting.test(name)) return value.replace(/url\(\s*["']?#/gi, `$&${writtenName('')}`)
  const isReference = name === 'usemap' || (name === 'href' && tag !== 'a' && tag !== 'area')
  return isReference ? value.replace(/^#/, `#${writtenName('')}`) : value
}
