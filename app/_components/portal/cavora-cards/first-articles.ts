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

/** Loads the first news or events for a widget. Sends no request as long as `hubHasAny` returns false. */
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

  // Watch the hub's settings, on which `hubHasAny` depends: on a visitor's first screen, they may arrive
  // after the widget is created.
  watch(hubHasAny, (hasAny) => hasAny && load(), { immediate: true })

  return { items: computed(() => items.value.slice(0, limit)), hasMore, isFirstLoad }
}
