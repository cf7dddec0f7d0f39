import { h } from 'vue'
import { translateMarkup } from '../ui/translate-markup'
import { isKey } from './filters'
import { readInput } from './read-input'
import { fillTemplate, readTemplate } from './template-text'
import type { Attributes } from './widget-inputs'

/** A translated text of the app that a page uses: `<p translate>HOME</p>`, or `<p translate="HOME">`. */
export interface TextLookup {
  key: string
  /**
   * The values for the placeholders of the translation: an expression in the attribute
   * "translate-values".
   */
  values?: string
}

export function readLookup(element: Element, attributes: Attributes): TextLookup | undefined {
  const { translate, 'translate-values': values } = attributes
  // "yes" and "no" are not translation keys: with these values, HTML's own `translate` attribute controls
  // the translator of a browser.
  if (translate === undefined || /^(yes|no)$/.test(translate)) return
  return { key: translate || element.textContent, values }
}

export function renderLookup({ key, values = '{}' }: TextLookup, names: object) {
  const name = fillTemplate(readTemplate(key), names).trim()
  if (!isKey(name)) return name
  const given = readInput(values, names, Object)
  return h('span', { innerHTML: translateMarkup(name, Object(given)) })
}
