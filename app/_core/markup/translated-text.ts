import { h } from 'vue'
import { translateMarkup } from '../ui/translate-markup'
import { isTranslationKey } from './filters'
import { readInput } from './read-input'
import { fillTemplate, readTemplate } from './template-text'
import type { Attributes } from './widget-inputs'

/** A translated text of the app that a page uses: `<p translate>HOME</p>`, or `<p translate="HOME">`. */
export interface TranslatedText {
  key: string
  /**
   * The values for the placeholders of the translation: an expression in the attribute
   * "translate-values".
   */
  values?: string
}

export function readTranslatedText(
  element: Element,
  attributes: Attributes,
): TranslatedText | undefined {
  const { translate, 'translate-values': values } = attributes
  // "yes" and "no" are not translation keys: with these values, HTML's own `translate` attribute controls
  // the translator of a browser.
  if (translate === undefined || /^(yes|no)$/.test(translate)) return
  return { key: translate || element.textContent, values }
}

export function renderTranslatedText({ key, values = '{}' }: TranslatedText, names: object) {
  const name = fillTemplate(readTemplate(key), names).trim()
  if (!isTranslationKey(name)) return name
  const given = readInput(values, names, Object)
  return h('span', { innerHTML: translateMarkup(name, Object(given)) })
}
