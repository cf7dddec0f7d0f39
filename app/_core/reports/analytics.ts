import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'

/** A page view or an action of the user, with the names of fields that the analytics service expects. */
type Hit = Record<string, string>

/** The client of the external analytics service. It counts opened screens and some actions of the users. */
export const Analytics = service('Analytics', () => {
  /** The ids of the accounts at the analytics service that receive each page view and action. */
  const trackers = [ENVIRONMENT.googleAnalytics]
  /**
   * Page views and actions that wait for `start`, because the hub's own tracker is not known before.
   * undefined after that.
   */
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

/** Returns a random id that distinguishes this device from others, and reveals nothing else about it. */
function clientId() {
  const key = ENVIRONMENT.googleAnalyticsName
  const id = deviceStorage.getItem(key) ?? Math.random().toString(36).slice(2)
  deviceStorage.setItem(key, id)
  return id
}
