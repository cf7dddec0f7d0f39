/**
 * Whether the UI kit and the English texts have loaded. All screens need them except the visitor's welcome
 * screen. A member's first requests are sent before the kit loads.
 */
import { ref, watch } from 'vue'
import { loadEnglish } from '@/_core/i18n/english'
import { prefetch } from '@/_core/kernel/prefetch'
import { router } from '@/_core/navigation/router'

export const hasBasics = ref(false)

export const needsBasics = (screen?: string) =>
  screen !== 'app.home' && screen !== 'app.introduction.welcome'

export async function fetchBasics() {
  await Promise.all([import('@/_core/ui/kit'), loadEnglish()])
  hasBasics.value = true
}

export function runBasics() {
  // Load the UI kit and the English texts before the guards of the screen run, because guards may show a
  // message.
  router.transitionService.onStart(
    { to: (screen) => !hasBasics.value && needsBasics(screen?.name) },
    fetchBasics,
    { priority: 2000 },
  )
  prefetch(fetchBasics)
  // Prepare the formatting of dates in a worker. This is early enough, since the welcome screen shows no
  // dates.
  watch(hasBasics, () => new Worker(new URL('../_core/i18n/calendars.worker.ts', import.meta.url)))
}
