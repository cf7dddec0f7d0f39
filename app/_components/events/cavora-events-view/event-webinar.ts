import { computed, ref, shallowRef } from 'vue'
import type { HubEvent } from '@/_core/data/records/article'
import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinars, SocialWebinarsRegistrants } from '@/_core/data/webinars'
import { retryUntilAnswered } from '@/_core/http/retry-until-answered'
import { listen } from '@/_core/kernel/events'
import { isSameId } from '@/_core/kernel/ids'
import { useLifetime } from '@/_core/kernel/lifetime'
import { APP_WEBINARS } from '../webinar/app-webinars'
import { readPanelists } from '../webinar/panel'
import { shownWebinar } from '../webinar/shown-webinar'

type Shown = ReturnType<typeof shownWebinar>

/**
 * Loads the webinar of an event, with the first of its panelists and registrants. After a failed request,
 * the current data stays on the screen, and the request is repeated, unless the service has refused it.
 */
export function useEventWebinar(event: HubEvent, initialWebinar?: Webinar) {
  /**
   * The webinar's record as the service sends and expects it. The views read `shown`, which is made from it.
   */
  const webinarRecord = ref(initialWebinar)
  const panelists = shallowRef<Shown['panelists']>()
  const registrants = shallowRef<Shown['registrants']>()
  const reads = { webinar: useLifetime(), panelists: useLifetime(), registrants: useLifetime() }

  async function loadPanelists(token: string) {
    const read = reads.panelists.renew()
    const limit = APP_WEBINARS.params.panelistsLimit
    const page = await retryUntilAnswered(() => readPanelists(token, { limit, page: 0 }), read)
    if (page && !read.isOver) panelists.value = page
  }

  async function loadRegistrants(webinarsToken: string) {
    const read = reads.registrants.renew()
    const ask = () => SocialWebinarsRegistrants.query({ webinarsToken, limit: 1 })
    const page = await retryUntilAnswered(ask, read)
    if (page && !read.isOver) registrants.value = page
  }

  async function loadWebinar(): Promise<void> {
    const webinarsToken = event.internalWebinarId
    if (!webinarsToken) return
    const read = reads.webinar.renew()
    const before = JSON.stringify(webinarRecord.value)
    const webinar = await retryUntilAnswered(() => SocialWebinars.get({ webinarsToken }), read)
    if (!webinar || read.isOver) return
    // Load the webinar again if the user has changed it during the request, because the response may be
    // outdated.
    if (JSON.stringify(webinarRecord.value) !== before) return loadWebinar()
    webinarRecord.value = webinar
    await Promise.all([loadPanelists(webinarsToken), loadRegistrants(webinar.token)])
  }

  listen('webinars:registered', (token) => {
    if (isSameId(token, event.internalWebinarId)) void loadWebinar()
  })

  const shown = computed(() => {
    if (!webinarRecord.value) return undefined
    const webinar = shownWebinar(webinarRecord.value)
    const panel = panelists.value ?? webinar.panelists
    const known = [...webinar.registrants, ...(registrants.value ?? [])]
    const named = known.filter(({ profile }) => profile?.name)
    const eachOnce = [...new Map(named.map((one) => [one.profile!.id, one])).values()]
    return {
      ...webinar,
      panelists: panel,
      totalOfPanelists: panel.totalElements,
      hasHost: panel.some(({ host }) => host),
      registrants: Object.assign(eachOnce, { isLast: registrants.value?.isLast }),
      totalOfRegistrants: registrants.value?.totalElements,
    }
  })

  return { webinarRecord, shown, loadWebinar, loadPanelists }
}

export type EventWebinar = ReturnType<typeof useEventWebinar>
