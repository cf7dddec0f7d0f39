import { APP } from '@/_core/config/app'
import { byOrder } from '@/_core/data/collection-manipulation'
import type { HubHook } from '@/_core/data/records/hub-hook'
import { currentScreen, router } from '@/_core/navigation/router'

export const phoneHooks = (hooks: HubHook[]) =>
  hooks
    .filter(({ platform }) => platform === 'ALL' || platform === APP.platform.toUpperCase())
    .sort(byOrder)

export const isExternal = ({ parameters }: HubHook) => Boolean(parameters?.url)

export const getClasses = (hook: HubHook) => [
  ...[hook.action, hook.size]
    .filter(Boolean)
    .map((word) => `is-${word!.toLowerCase().replaceAll('_', '-')}`),
  ...(isExternal(hook) ? ['external-link'] : []),
]

/**
 * Returns the screen to which a hook (a link that the hub has set up) leads. Returns undefined if it leads to
 * an external site, if the screen does not exist, or if a parameter is missing.
 */
export function screenOf(hook: HubHook) {
  const { url, stateName: to, ...own } = hook.parameters ?? {}
  // Reject names such as "^" and ".list", which the router would resolve relative to the current state.
  if (url || typeof to !== 'string' || !/^\w/.test(to)) return undefined
  const state = router.stateRegistry.get(to)
  const params = { ...currentScreen.value.params, ...own }
  return state && !state.abstract && router.stateService.href(to, params)
    ? { to, params }
    : undefined
}
