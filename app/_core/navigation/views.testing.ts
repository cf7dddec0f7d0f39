import { router, type ScreenState } from './router'

/** Fetches the views of screens and their parents in advance, so that no test waits for their compilation. */
export function fetchViewsOf(...screens: string[]) {
  const states = screens.flatMap((name) => router.stateRegistry.get(name).$$state!().path)
  const loaders = states.flatMap(({ self }) => Object.values((self as ScreenState).views ?? {}))
  return Promise.all(loaders.map((load) => load()))
}
