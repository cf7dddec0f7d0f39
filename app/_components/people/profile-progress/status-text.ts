import { h } from 'vue'
import { translate } from '@/_core/i18n/translate'
import { parseHtml } from '@/_core/markup/parse-html'

/** The text emphasizes its value. The cleaner of richer texts would weigh on every start. */
export const StatusText = (inputs: { percent: number }) =>
  [...parseHtml(translate('YOUR_PROFILE_IS_COMPLETED', { value: inputs.percent })).childNodes].map(
    ({ nodeType, textContent }) =>
      nodeType === Node.TEXT_NODE ? textContent : h('strong', textContent!),
  )
