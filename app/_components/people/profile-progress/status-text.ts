import { h } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { parseHtml } from '@/_core/markup/parse-html'

/** Renders a translation with <strong> in it. `RichText` could do so too, but would slow down every start. */
export const StatusText = (inputs: { percent: number }) =>
  [...parseHtml(translate('YOUR_PROFILE_IS_COMPLETED', { value: inputs.percent })).childNodes].map(
    ({ nodeType, textContent }) =>
      nodeType === Node.TEXT_NODE ? textContent : h('strong', textContent!),
  )
