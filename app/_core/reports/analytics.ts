import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'

/** What is counted, in the service's own fields. */
type Hit = Record<string, string>

/** The client of the outside analytics service: it counts which screens are opened, and what is done on some. */
export const Analytics = service('Analytics', () => {
  /** Who receives each hit. */
  const trackers = [ENVIRONMENT.googleAnalytics]
  /** Hits from before the start, when the hub's own tracker was not known. */
  let waiting: Hit[] | undefined = []

  function send(hit: Hit) {
    for (const tid of trackers) {
      const fields = new URLSearchParams({ v: '1', tid, cid: clientId(), ...hit })
      navigator.sendBeacon(ENVIRONMENT.googleAnalyticsUrl, fields)
    }
  }

  const count = (hit: Hit) => (waiting ? void waiting.push(hit) : send(hit))

  return {
    start(tracker?: unknown) {
      if (tracker && !trackers.includes(String(tracker))) trackers.unshift(String(tracker))
      waiting?.forEach(send)
      waiting = undefined
    },
    trackPage: (address: string) => count({ t: 'pageview', dl: withoutCredentials(address) }),
    trackEvent: (category: string, action: string, label: string) =>
      count({ t: 'event', ec: category, ea: action, el: label }),
  }
})

/** Tells one device from another, and nothing else about it. */
function clientId() {
  const key = ENVIRONMENT.googleAnalyticsName
  const id = deviceStorage.getItem(key) ?? Math.random().toString(36).slice(2)
  deviceStorage.setItem(key, id)
  return id
}
