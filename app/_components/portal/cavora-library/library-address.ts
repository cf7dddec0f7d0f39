import type { Id } from '@/_core/kernel/ids'
import { router } from '@/_core/navigation/router'

const screen = 'app.library.list'

const urlParams = (path: string, filesId?: Id) => ({ path: path || undefined, filesId })

/**
 * Puts the id of the open file into the URL, or removes it. Bypasses the router, because a transition would
 * close the viewer and add a history entry that opens the file again.
 */
export function setFileInUrl(path: string, filesId?: Id) {
  const address = router.stateService.href(screen, urlParams(path, filesId))
  router.urlService.url(address.slice(1), true)
}

/** Opens a folder as a new screen. If the folder is open already, loads it again. */
export function openFolder(path: string, location: true | 'replace') {
  void router.stateService.go(screen, urlParams(path), { location, reload: screen })
}
