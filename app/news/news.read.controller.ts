import type { Article } from '@/_core/data/records/article'
import { translate } from '@/_core/i18n/translate'
import { fillIn } from '@/_core/markup/fill-in'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function NewsReadController() {
  const news = guardResult<Article>('news')
  useScreenTitle(() => fillIn(news.content?.title) || translate('NEWS'))
  return { news }
}
