import { writtenName } from './element-name'
import { namesIn } from './safe-tags'

/** Attributes that contain ids of other elements. */
const listingIds = namesIn('aria-controls aria-describedby aria-labelledby for headers list')
const painting = /^(clip-path|fill|marker-\w+|mask|stroke|style)$/

/**
 * Prefixes the ids and names in markup, so that scripts of the app never find such an element in place
 * of their own. References to them get the same prefix. Links don't need it: `followLink` handles
 * them.
 */
export function withOwnNames(tag: string, name: string, value: string) {
  if (name === 'id' || name === 'name') return writtenName(value)
  if (listingIds.has(name)) return value.trim().split(/\s+/).map(writtenName).join(' ')
  if (painting.test(name)) return value.replace(/url\(\s*["']?#/gi, `$&${writtenName('')}`)
  const isReference = name === 'usemap' || (name === 'href' && tag !== 'a' && tag !== 'area')
  return isReference ? value.replace(/^#/, `#${writtenName('')}`) : value
}
