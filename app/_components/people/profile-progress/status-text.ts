import { h } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { parseHtml } from '@/_core/markup/parse-html'

/**
 * Renders the text that says how complete the profile is, and its <strong> elements. Does not use `RichText`,
 * because loading that would slow down every start of the app.
 */
export const StatusText = (inputs: { percent: number }) =>
  [...parseHtml(translate('YOUR_PROFILE_IS_COMPLETED', { value: inputs.percent })).childNodes].map(
    ({ nodeType, textContent }) =>
      nodeType === Node.TEXT_NODE ? textContent : h('strong', textContent!),
  )
