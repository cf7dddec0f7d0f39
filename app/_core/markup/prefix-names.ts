import { prefixName } from './element-name'
import { namesIn } from './safe-tags'

/** Attributes that contain ids of other elements. */
const idAttributes = namesIn('aria-controls aria-describedby aria-labelledby for headers list')
const svgReferenceAttributes = /^(clip-path|fill|marker-\w+|mask|stroke|style)$/

/**
 * Prefixes the ids and names in markup, so that scripts of the app never find such an element in place
 * of their own. References to them get the same prefix. Links don't need it: `followLink` handles
 * them.
 */
export function prefixNames(tag: string, name: string, value: string) {
  if (name === 'id' || name === 'name') return prefixName(value)
  if (idAttributes.has(name)) return value.trim().split(/\s+/).map(prefixName).join(' ')
  if (svgReferenceAttributes.test(name))
    return value.replace(/url\(\s*["']?#/gi, `$&${prefixName('')}`)
  const isReference = name === 'usemap' || (name === 'href' && tag !== 'a' && tag !== 'area')
  return isReference ? value.replace(/^#/, `#${prefixName('')}`) : value
}
