import { readNews } from '@/_components/portal/cavora-news/read-news'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { usePagedList } from '@/_core/paged-list/paged-list'

export function NewsListController() {
  useScreenTitle('NEWS')
  return { list: usePagedList((page) => readNews({ limit: 10, page })) }
}
