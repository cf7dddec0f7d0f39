import { usePagedList } from '@/_core/paged-list/paged-list'
import { type CompletedPage, Programs } from '@/_core/programs/programs'

/** The list of answered programmes. Its first page was loaded by the guard of the screen. */
export function useCompletedList(firstPage: CompletedPage) {
  let preloadedPage: CompletedPage | undefined = firstPage

  async function nextPageListCompleted(page: number) {
    const { data, pagination } = preloadedPage ?? (await Programs().listCompleted(page + 1))
    preloadedPage = undefined
    const isLast = pagination.page! >= pagination.numberOfPages
    return Object.assign(data, { isLast, total: pagination.total })
  }
  const list = usePagedList(nextPageListCompleted, ({ token }) => token)
  void list.loadMore()
  return list
}
