import { computed, watch } from 'vue'
import type { Pagination } from '@/_core/http/pagination'
import type { Id } from '@/_core/kernel/ids'
import { readCount } from '@/_core/markup/read-count'
import { useFirstPage } from './first-page'

export interface ArticleQuery {
  limit: number
  page: number
  excludes?: Id[]
}

/** For the widgets that show a few news or events: reads one page, and none in a hub that has none. */
export function useFirstArticles<T extends { id?: Id }>(
  read: (query: ArticleQuery) => Promise<T[] & Partial<Pagination>>,
  hubHasAny: () => boolean,
  inputs: { exclude?: T[]; limit?: number },
) {
  const { exclude } = inputs
  const limit = readCount(inputs.limit, 4)
  const excludes = Array.isArray(exclude) ? exclude.flatMap((one) => one?.id ?? []) : undefined
  const { items, hasMore, isFirstLoad, load } = useFirstPage(() =>
    read({ limit, page: 0, excludes }),
  )

  // The first screen of a visitor may stand before the hub has told its settings.
  watch(hubHasAny, (hasAny) => hasAny && load(), { immediate: true })

  return { items: computed(() => items.value.slice(0, limit)), hasMore, isFirstLoad }
}
