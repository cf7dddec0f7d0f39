import { hasScreen, registerScreen, router, type ScreenState } from './router'

/** Those that the router does not know yet. */
const declared = new Map<string, ScreenState>()

/**
 * Makes screens known without the work of registering them, which takes a slow phone a millisecond or
 * two for each. The router learns of a screen when somebody names it, and of the others one by one,
 * once the first one stands.
 */
export function declareScreens(states: ScreenState[]) {
  for (const state of states) declared.set(state.name, state)
}

/** All of them, to be made ready later. */
export const declaredScreens = (): readonly ScreenState[] => [...declared.values()]

function register(name: string) {
  const state = declared.get(name)
  if (!state) return
  declared.delete(name)
  register(name.slice(0, name.lastIndexOf('.')))
  registerScreen(state)
}

/** An address can lead to any screen, so the router must know all, unless it is that of a first one. */
export function registerScreensFor(firstScreens: string[]) {
  const { urlService } = router
  const isRegistered = firstScreens.every(hasScreen)
  const rule = urlService.match(urlService.parts())?.rule as { state?: ScreenState } | undefined
  if (isRegistered && firstScreens.includes(rule?.state?.name ?? '')) return
  for (const name of declared.keys()) register(name)
}

// Every way to name a screen passes here: links, changes of screens and redirects.
const { matcher } = router.stateRegistry
const find = matcher.find.bind(matcher)
matcher.find = (screen, ...rest) => {
  if (typeof screen === 'string') register(screen)
  return find(screen, ...rest)
}
