import type { Id } from '@/_core/kernel/ids'
import { router } from '@/_core/navigation/router'

const screen = 'app.library.list'

const placeOf = (path: string, filesId?: Id) => ({ path: path || undefined, filesId })

/**
 * Lets the address name the file that is open, or none. The router hears nothing of it: a change of
 * screens would close the viewer, and leave a step in the history that opens it again.
 */
export function nameInAddress(path: string, filesId?: Id) {
  const address = router.stateService.href(screen, placeOf(path, filesId))
  router.urlService.url(address.slice(1), true)
}

/** Each folder is a screen of its own; the one that is shown is read anew. */
export function openFolder(path: string, location: true | 'replace') {
  void router.stateService.go(screen, placeOf(path), { location, reload: screen })
}
