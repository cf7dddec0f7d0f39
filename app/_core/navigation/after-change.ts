import { nextTick } from 'vue'
import { contentLoaded } from '../kernel/prefetch'
import { pause } from '../kernel/pause'
import { hasCurrentScreen } from './end-screens.run'
import { isFailedChange, reportFailedChange } from './report-failed-change'
import { router } from './router'

/**
 * Opens a screen once no other transition is running, so that neither aborts the other. Resolves when `open`
 * has finished. A failure is reported, and `hasFailed` is true.
 */
export async function afterChange(open: () => unknown) {
  while (router.globals.transition) {
    await router.globals.transition.promise.catch(() => undefined)
  }
  try {
    await open()
    return { hasFailed: false }
  } catch (failure) {
    reportFailedChange(failure)
    return { hasFailed: isFailedChange(failure) }
  }
}

/** Resolves once the app shows a screen. After a sign-out, the previous user's screen does not count. */
export async function firstScreen() {
  if (hasCurrentScreen()) return
  await new Promise((resolve) => {
    router.transitionService.onSuccess({}, () => resolve(true), { invokeLimit: 1 })
  })
}

/**
 * Opens a screen because of something outside the app, such as a link or a tapped notification. If that has
 * also started the app, waits for the first screen, which would otherwise replace this one.
 */
export async function openFromOutside(open: () => unknown) {
  await firstScreen()
  return afterChange(open)
}

/**
 * The maximum time (ms) to wait for a screen's content, so that a slow service does not delay everything that
 * starts after it.
 */
const maxContentWait = 2000

/**
 * Resolves once the app shows a screen with its content: for a member, the first rows of the feed. Waits for
 * the content no longer than `maxContentWait`.
 */
export async function firstContent() {
  await firstScreen()
  // Wait for the rendering first, because a screen reports only then that it is still without content.
  await nextTick()
  await Promise.race([contentLoaded(), pause(maxContentWait)])
}
