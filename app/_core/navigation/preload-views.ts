import { prefetch, startPrefetching } from '../kernel/prefetch'
import { declaredScreens } from './declare-screens'
import { hasScreen, router } from './router'

/**
 * Fetches the views of all screens, one by one after the first screen is shown, so that they also open
 * offline.
 */
export function preloadViews() {
  for (const { name, views = {} } of declaredScreens()) {
    prefetch(async () => hasScreen(name))
    Object.values(views).forEach(prefetch)
  }

  const stop = router.transitionService.onSuccess({}, () => {
    stop()
    // Wait until the first screen has been drawn.
    setTimeout(startPrefetching, 500)
  })
}
