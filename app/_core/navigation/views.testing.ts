import { router, type ScreenState } from './router'

/** Fetches the views of screens and of those above them, so that no test waits for the compiler. */
export function fetchViewsOf(...screens: string[]) {
  const states = screens.flatMap((name) => router.stateRegistry.get(name).$$state!().path)
  const loaders = states.flatMap(({ self }) => Object.values((self as ScreenState).views ?? {}))
  return Promise.all(loaders.map((load) => load()))
}
