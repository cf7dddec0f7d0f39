import { APP } from '@/_core/config/app'
import { byOrder } from '@/_core/data/collection-manipulation'
import type { HubHook } from '@/_core/data/records/hub-hook'
import { currentScreen, router } from '@/_core/navigation/router'

export const forThePhone = (hooks: HubHook[]) =>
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

/** The screen of an internal hook, if the app has it and the hook tells all that it needs. */
export function screenOf(hook: HubHook) {
  const { url, stateName: to, ...own } = hook.parameters ?? {}
  // The router would take "^" and ".list" for ways from the current screen.
  if (url || typeof to !== 'string' || !/^\w/.test(to)) return undefined
  const state = router.stateRegistry.get(to)
  const params = { ...currentScreen.value.params, ...own }
  return state && !state.abstract && router.stateService.href(to, params)
    ? { to, params }
    : undefined
}
