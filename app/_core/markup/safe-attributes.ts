import createPurifier from 'dompurify'
import { readOutsideAddress } from '../http/address'
import { writtenImageAddress } from '../http/file-address'
import { readTemplate, type TemplateText } from './template-text'
import type { Attributes } from './widget-inputs'

/** Knows which attributes can do harm, and by which values. An instance of its own, for its own rules. */
const purifier = createPurifier(window)
purifier.setConfig({
  ADD_ATTR: ['allowfullscreen', 'silence-error', 'system-browser-link', 'target'],
  // What leads elsewhere does so by `href`, where the guard of outside links sees it.
  FORBID_ATTR: ['xlink:href'],
  ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
})

/** What a frame with a video or an exercise of others may do. It can neither reach nor leave the app. */
const sandbox = 'allow-forms allow-popups allow-presentation allow-same-origin allow-scripts'

export interface SafeAttributes {
  attributes: Attributes
  /** Those with expressions in them, which are looked at again once they are filled in. */
  templates: [name: string, value: TemplateText][]
}

export function readAttributes(tag: string, written: Attributes): SafeAttributes {
  const attributes: Attributes = tag === 'iframe' ? { sandbox } : {}
  const templates: SafeAttributes['templates'] = []
  for (const [name, text] of Object.entries(written)) {
    // No element of a page passes for one that a script of the app looks for by name.
    const value = name === 'id' || name === 'name' ? `user-content-${text}` : text
    if (value.includes('{{')) templates.push([name, readTemplate(value)])
    else if (isSafeAttribute(tag, name, value)) {
      attributes[name] = tag === 'img' && name === 'src' ? writtenImageAddress(value) : value
    }
  }
  return { attributes, templates }
}

export const isSafeAttribute = (tag: string, name: string, value: string) =>
  purifier.isValidAttribute(tag, name, value) &&
  (tag !== 'iframe' || name !== 'src' || isPageOfOthers(value))

function isPageOfOthers(address: string) {
  const { protocol, origin } = readOutsideAddress(address) ?? {}
  return protocol === 'https:' && origin !== location.origin
}
