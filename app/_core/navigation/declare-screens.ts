import { standsApart } from './hub-states'
import { hasScreen, registerScreen, router, type ScreenState } from './router'

/** Those that the router does not know yet. */
const declared = new Map<string, ScreenState>()
let hasScreensApart = false

/**
 * Makes screens known without the work of registering them, which takes a slow phone a millisecond or
 * two for each. The router learns of a screen when somebody names it, and of the others one by one,
 * once the first one stands.
 */
export function declareScreens(states: ScreenState[]) {
  for (const state of states) declared.set(state.name, state)
  hasScreensApart ||= states.some(({ name }) => standsApart(name))
}

/** Whether the address is that of a screen outside the hub. Most apps have none, and need not look. */
export function isAddressApart() {
  if (!hasScreensApart) return false
  for (const name of declared.keys()) register(name)
  const name = screenOfAddress()
  return Boolean(name) && standsApart(name)
}

function screenOfAddress() {
  const { urlService } = router
  const rule = urlService.match(urlService.parts())?.rule as { state?: ScreenState } | undefined
  return rule?.state?.name ?? ''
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
  if (firstScreens.every(hasScreen) && firstScreens.includes(screenOfAddress())) return
  for (const name of declared.keys()) register(name)
}

// The router has hooks for a change to an unknown screen, but none for a link to one, which would stay
// without an address. All ways to name a screen pass here: links, changes of screens and redirects.
const { matcher } = router.stateRegistry
const find = matcher.find.bind(matcher)
matcher.find = (screen, ...rest) => {
  if (typeof screen === 'string') register(screen)
  return find(screen, ...rest)
}
