import { beginFetching, fetchLater } from '../kernel/fetch-later'
import { declaredScreens } from './declare-screens'
import { hasScreen, router } from './router'

/** Makes all other screens ready once the first one stands, one after the other: they open off line. */
export function preloadViews() {
  for (const { name, views = {} } of declaredScreens()) {
    fetchLater(async () => hasScreen(name))
    Object.values(views).forEach(fetchLater)
  }

  const stop = router.transitionService.onSuccess({}, () => {
    stop()
    // After the first screen has been drawn.
    setTimeout(beginFetching, 500)
  })
}
