import { router } from './router'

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
