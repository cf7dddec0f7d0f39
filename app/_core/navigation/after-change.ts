import { currentScreen, router } from './router'

/**
 * Opens a screen once no other one is being opened, so that neither stops the other. Ends when the
 * screen stands; what went wrong on the way is the router's to tell.
 */
export async function afterChange(open: () => unknown) {
  while (router.globals.transition) {
    await router.globals.transition.promise.catch(() => undefined)
  }
  await Promise.resolve(open()).catch(() => undefined)
}

/** Ends once the app shows a screen. */
export async function firstScreen() {
  if (currentScreen.value.name) return
  await new Promise((resolve) => {
    router.transitionService.onSuccess({}, () => resolve(true), { invokeLimit: 1 })
  })
}
