import type { Article } from '@/_core/data/records/article'
import { translate } from '@/_core/i18n/translate'
import { fillIn } from '@/_core/markup/fill-in'
import { entryData } from '@/_core/navigation/entry-data'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function NewsReadController() {
  const news = entryData<Article>('news')
  useScreenTitle(() => fillIn(news.content?.title) || translate('NEWS'))
  return { news }
}
