import type { NetworkEntry } from '@/_core/data/social/types'
import { listen } from '@/_core/kernel/events'
import type { Page } from '@/_core/paged-list/page'
import { usePagedList } from '@/_core/paged-list/paged-list'

type ReadEntries = (paging: { page: number; limit: number }) => Promise<Page<NetworkEntry>>

/**
 * Loads entries, twenty per page, and removes deleted ones at once. `NetworkEntryList` shows the list:
 *
 *     const list = useEntryList((paging) => network.search({ q, ...paging }))
 */
export function useEntryList(read: ReadEntries) {
  const list = usePagedList(
    (page) => read({ page, limit: 20 }),
    ({ token }) => token,
  )

  function removeDeleted(token: string) {
    const deleted = list.items.find((entry) => entry.token === token)
    if (deleted) list.remove(deleted)
    for (const { repost } of list.items) if (repost?.token === token) repost.status = 'DELETED'
  }
  listen('network:entries:destroy', (event) => removeDeleted(event.instancesThreadsToken), {
    evenIfHandled: true,
  })

  return list
}
