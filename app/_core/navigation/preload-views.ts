import { router, type ScreenState } from './router'

/** Fetches the views of all other screens once the first one stands, so that they open off line. */
export function preloadViews() {
  const stop = router.transitionService.onSuccess({}, () => {
    stop()
    // After the first screen has been drawn.
    setTimeout(loadAll, 500)
  })
}

async function loadAll() {
  const states = router.stateRegistry.get() as ScreenState[]
  for (const load of states.flatMap(({ views }) => Object.values(views ?? {}))) {
    // One at a time: the user's own requests come first. What fails is fetched when it is opened.
    await load().catch(() => undefined)
  }
}
