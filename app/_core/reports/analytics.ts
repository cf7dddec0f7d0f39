import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'

/** The client of the outside analytics service: it counts which screens are opened. */
export const Analytics = service('Analytics', () => {
  /** Who receives each page view. */
  const trackers = [ENVIRONMENT.googleAnalytics]
  /** Views from before the start, when the hub's own tracker was not known. */
  let waiting: string[] | undefined = []

  function send(address: string) {
    for (const tid of trackers) {
      const view = new URLSearchParams({ v: '1', t: 'pageview', tid, cid: clientId(), dl: address })
      navigator.sendBeacon(ENVIRONMENT.googleAnalyticsUrl, view)
    }
  }

  return {
    /** The hub may have a tracker of its own. */
    start(tracker?: unknown) {
      if (tracker && !trackers.includes(String(tracker))) trackers.unshift(String(tracker))
      waiting?.forEach(send)
      waiting = undefined
    },
    trackPage(address: string) {
      const page = withoutCredentials(address)
      if (waiting) waiting.push(page)
      else send(page)
    },
  }
})

/** Tells one device from another, and nothing else about it. */
function clientId() {
  const key = ENVIRONMENT.googleAnalyticsName
  const id = deviceStorage.getItem(key) ?? Math.random().toString(36).slice(2)
  deviceStorage.setItem(key, id)
  return id
}
