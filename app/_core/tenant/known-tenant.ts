import { APP } from '../config/app'
import { listen } from '../kernel/events'
import { scope } from '../kernel/scope'
import { deviceStorage } from '../kernel/storage'
import { Authentication } from '../session/authentication'
import { followSettings, showHub } from './read-hub'
import { showTenant, type Tenant } from './read-tenant'

/** What the app knew when it was last used, for a start without a connection. */
interface KnownTenant extends Tenant {
  /** Whoever is signed in sees another hub than a visitor. */
  isMember: boolean
}

const key = `${APP.authentication.storagePrefix}-known-tenant`
const isMember = () => Boolean(Authentication().getToken())

/** Keeps it while the app is out of sight, from where a phone may end it at any time. */
export function runKeepTenant() {
  document.addEventListener('visibilitychange', () => {
    const { hub, courses, availableLanguages, languages, regions } = scope
    if (!document.hidden || !scope.initializatedAt || !courses) return
    const known = { hub, courses, availableLanguages, languages, regions, isMember: isMember() }
    deviceStorage.setItem(key, JSON.stringify(known))
  })
  // What the hub let them see is not for the next one on this device.
  listen('authentication:logged:out', () => {
    if (readKnownTenant()?.isMember) deviceStorage.removeItem(key)
  })
}

/** Shows the tenant as it was; tells whether there was one for this user. */
export function recallTenant(): boolean {
  const known = readKnownTenant()
  if (known?.isMember !== isMember()) return false
  const { isMember: _, ...tenant } = known
  showHub(tenant.hub)
  if (tenant.hub.settings) followSettings(tenant.hub)
  showTenant(tenant)
  return true
}

/** Nothing when there is none, or none that can be read. */
function readKnownTenant(): KnownTenant | null {
  try {
    return JSON.parse(deviceStorage.getItem(key)!)
  } catch {
    return null
  }
}
