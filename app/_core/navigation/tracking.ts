import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import { tenantHeaders } from '../http/tenant-headers'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'

export interface TrackedScreen {
  name: string
  params: Record<string, unknown>
}

/** Which screen was left for which; the first screen has no `from`, the end of the app no `to`. */
export interface NavigationTrack {
  to?: TrackedScreen
  from?: TrackedScreen
}

const url = `${ENVIRONMENT.api.cavoraV1}/profile/track/navigation`

/** Tells the hub service how its members move through the app. */
export const Tracking = service('Tracking', () => ({
  track: (screens: NavigationTrack) =>
    http.post(url, withoutCredentials(screens), {
      headers: { ...tenantHeaders },
      // Nobody waits for it, and no button either.
      ignoreHttpQueue: true,
      // The last one is sent while the page closes, and must outlive it.
      keepalive: true,
    }),
}))
