/**
 * The kit and the English texts, on which all screens stand but one: a visitor is welcomed without
 * them, and a member's first requests leave before the kit is read.
 */
import { ref, watch } from 'vue'
import { loadEnglish } from '@/_core/i18n/english'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { router } from '@/_core/navigation/router'

export const hasBasics = ref(false)

export const needsBasics = (screen?: string) =>
  screen !== 'app.home' && screen !== 'app.introduction.welcome'

export async function fetchBasics() {
  await Promise.all([import('@/_core/ui/kit'), loadEnglish()])
  hasBasics.value = true
}

export function runBasics() {
  // Before the guards of the screen, which may have something to say.
  router.transitionService.onStart(
    { to: (screen) => !hasBasics.value && needsBasics(screen?.name) },
    fetchBasics,
    { priority: 2000 },
  )
  fetchLater(fetchBasics)
  // In time for the first date, which only the screens behind the welcome show.
  watch(hasBasics, () => new Worker(new URL('../_core/i18n/calendars.worker.ts', import.meta.url)))
}
