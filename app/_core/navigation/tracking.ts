import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import { tenantHeaders } from '../http/tenant-headers'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'

export interface TrackedScreen {
  name: string
  params: Record<string, unknown>
}

/** A transition between two screens. The first one has no `from`, and the closing of the app has no `to`. */
export interface NavigationTrack {
  to?: TrackedScreen
  from?: TrackedScreen
}

const url = `${ENVIRONMENT.api.cavoraV1}/profile/track/navigation`

/** Reports to the hub service how users move through the app. */
export const Tracking = service('Tracking', () => ({
  track: (screens: NavigationTrack) =>
    http.post(url, withoutCredentials(screens), {
      headers: { ...tenantHeaders },
      // Don't count this request as pending, because no button has to wait for it.
      ignoreHttpQueue: true,
      // Let the request finish after the page has closed, because the last one is sent while the page closes.
      keepalive: true,
    }),
}))
