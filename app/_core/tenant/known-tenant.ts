import { Authentication } from '../authentication/authentication'
import { APP } from '../config/app'
import { scope } from '../kernel/scope'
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
    if (!document.hidden || !scope.initializatedAt) return
    const known = { hub, courses, availableLanguages, languages, regions, isMember: isMember() }
    localStorage.setItem(key, JSON.stringify(known))
  })
}

/** Shows the tenant as it was; tells whether there was one for this user. */
export function recallTenant(): boolean {
  const known: KnownTenant | null = JSON.parse(localStorage.getItem(key) ?? 'null')
  if (known?.isMember !== isMember()) return false
  const { isMember: _, ...tenant } = known
  showHub(tenant.hub)
  if (tenant.hub.settings) followSettings(tenant.hub.settings)
  showTenant(tenant)
  return true
}
