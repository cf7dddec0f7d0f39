import { APP } from '../config/app'
import { listen } from '../kernel/events'
import { scope } from '../kernel/scope'
import { deviceStorage } from '../kernel/storage'
import { Authentication } from '../session/authentication'
import { applySettings, showHub } from './read-hub'
import { showTenant, type Tenant } from './read-tenant'

/** The stored data of the tenant, with which the app can start without a connection. */
interface StoredTenant extends Tenant {
  /** Whether the data was loaded for a member, who sees other data of a hub than a visitor. */
  isMember: boolean
}

const key = `${APP.authentication.storagePrefix}-known-tenant`
const isMember = () => Boolean(Authentication().getToken())

/** Stores the tenant whenever the app goes into the background, where a phone may end it at any time. */
export function runStoreTenant() {
  document.addEventListener('visibilitychange', () => {
    const { hub, courses, availableLanguages, languages, regions } = scope
    if (!document.hidden || !scope.initializatedAt || !courses) return
    const known = { hub, courses, availableLanguages, languages, regions, isMember: isMember() }
    deviceStorage.setItem(key, JSON.stringify(known))
  })
  // Delete the stored tenant at a sign-out, because the next user of this device may not see what the hub
  // showed to a member.
  listen('authentication:logged:out', () => {
    if (readStoredTenant()?.isMember) deviceStorage.removeItem(key)
  })
}

/** Restores the stored tenant. Returns whether there was one for this user. */
export function restoreTenant(): boolean {
  const known = readStoredTenant()
  if (known?.isMember !== isMember()) return false
  const { isMember: _, ...tenant } = known
  showHub(tenant.hub)
  if (tenant.hub.settings) applySettings(tenant.hub)
  showTenant(tenant)
  return true
}

/** Returns the stored tenant, or null if there is none or it cannot be parsed. */
function readStoredTenant(): StoredTenant | null {
  try {
    return JSON.parse(deviceStorage.getItem(key)!)
  } catch {
    return null
  }
}
