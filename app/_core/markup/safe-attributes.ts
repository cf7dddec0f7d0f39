import createPurifier from 'dompurify'
import { readOutsideAddress } from '../http/address'
import { fieldAttributes } from './fields'
import { withOwnNames } from './own-names'
import { readTemplate, type TemplateText } from './template-text'
import { tokenInAttribute } from './token-in-attribute'
import type { Attributes } from './widget-inputs'
import { writtenImageAddress } from './written-address'

/** Knows which attributes can do harm, and by which values. An instance of its own, for its own rules. */
const purifier = createPurifier(window)
purifier.setConfig({
  ADD_ATTR: [
    'allowfullscreen',
    'calculate-width',
    'silence-error',
    'system-browser-link',
    'target',
  ],
  // What leads elsewhere does so by `href`, where the guard of outside links sees it. What the others
  // open would lie over the whole app.
  FORBID_ATTR: ['xlink:href', 'commandfor', 'popovertarget'],
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
})

/** What a frame with a video or an exercise of others may do. It can neither reach nor leave the app. */
export const sandbox = 'allow-forms allow-popups allow-presentation allow-same-origin allow-scripts'

export interface SafeAttributes {
  attributes: Attributes
  /** Those with expressions in them, which are looked at again once they are filled in. */
  templates: [name: string, value: TemplateText][]
}

export function readAttributes(tag: string, written: Attributes): SafeAttributes {
  const attributes: Attributes = tag === 'iframe' ? { sandbox } : {}
  const templates: SafeAttributes['templates'] = []
  for (const [name, text] of Object.entries(withPlainHref(written))) {
    const value = withOwnNames(tag, name, text)
    if (value.includes('{{')) templates.push([name, readTemplate(value)])
    else if (isSafeAttribute(tag, name, value)) attributes[name] = forElement(tag, name, value)
  }
  return { attributes: { ...attributes, ...fieldAttributes(tag) }, templates }
}

/** Drawing programs still use the old name for what one part of a drawing takes from another. */
function withPlainHref(written: Attributes): Attributes {
  const href = written['xlink:href']
  return href?.startsWith('#') ? { href, ...written } : written
}

/** What an element gets of a value that was written out in full. */
export const forElement = (tag: string, name: string, value: string) =>
  tag === 'img' && name === 'src' ? writtenImageAddress(value) : tokenInAttribute(tag, name, value)

export const isSafeAttribute = (tag: string, name: string, value: string) =>
  purifier.isValidAttribute(tag, name, value) &&
  (tag !== 'iframe' || name !== 'src' || isPageOfOthers(value))

function isPageOfOthers(address: string) {
  const { protocol, origin } = readOutsideAddress(address) ?? {}
  return protocol === 'https:' && origin !== location.origin
}
