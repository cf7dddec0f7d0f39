/**
 * Whether the UI kit and the English texts have loaded. All screens need them except the visitor's welcome
 * screen. A member's first requests are sent before the kit loads.
 */
import { ref, watch } from 'vue'
import { loadEnglish } from '@/_core/i18n/english'
import { prefetch } from '@/_core/kernel/prefetch'
import { router } from '@/_core/navigation/router'

export const isKitLoaded = ref(false)

export const needsKit = (screen?: string) =>
  screen !== 'app.home' && screen !== 'app.introduction.welcome'

export async function loadKitAndTexts() {
  await Promise.all([import('@/_core/ui/kit'), loadEnglish()])
  isKitLoaded.value = true
}

export function runKitLoading() {
  // Load the UI kit and the English texts before the guards of the screen run, because guards may show a
  // message.
  router.transitionService.onStart(
    { to: (screen) => !isKitLoaded.value && needsKit(screen?.name) },
    loadKitAndTexts,
    { priority: 2000 },
  )
  prefetch(loadKitAndTexts)
  // Prepare the formatting of dates in a worker. This is early enough, since the welcome screen shows no
  // dates.
  watch(
    isKitLoaded,
    () => new Worker(new URL('../_core/i18n/calendars.worker.ts', import.meta.url)),
  )
}
