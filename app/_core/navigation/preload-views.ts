import { beginFetching, fetchLater } from './fetch-later'
import { router, type ScreenState } from './router'

/** Fetches the views of all other screens once the first one stands, so that they open off line. */
export function preloadViews() {
  const states = router.stateRegistry.get() as ScreenState[]
  for (const { views } of states) Object.values(views ?? {}).forEach(fetchLater)

  const stop = router.transitionService.onSuccess({}, () => {
    stop()
    // After the first screen has been drawn.
    setTimeout(beginFetching, 500)
  })
}
