import { RejectType } from '@uirouter/core'
import { ref } from 'vue'
import { DATA_PRELOAD } from '@/_core/config/data-preload'
import { currentScreen, router } from '@/_core/navigation/router'
import { Data } from '@/_core/tenant/data'

/** The way from the opened page to the first screen. */
export function useStart() {
  const hasFailed = ref(false)

  // The hub is there, but the screen itself could not be fetched.
  router.transitionService.onError({}, (change) => {
    const isFailure = change.error().type === RejectType.ERROR
    if (isFailure && !currentScreen.value.name) hasFailed.value = true
  })

  async function start() {
    hasFailed.value = false
    const { hubsSlug, country, language } = DATA_PRELOAD
    try {
      await Data().bootstrap({ hubsSlug, countriesSlug: country, languagesSlug: language })
    } catch {
      hasFailed.value = true
      return
    }
    router.urlService.listen()
    router.urlService.sync()
  }
  return { hasFailed, start }
}
