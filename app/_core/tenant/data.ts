import { inBackground } from '../http/http-queue'
import { reportUnexpected } from '../http/report-unexpected'
import { I18n } from '../i18n/i18n'
import { createLifetime, useLifetime } from '../kernel/lifetime'
import { service } from '../kernel/service'
import { router } from '../navigation/router'
import { Authentication } from '../session/authentication'
import { currentSession } from '../session/session-lifetime'
import { readTenant, type Tenant, type TenantParams } from './read-tenant'
import './tenant-scope'

declare module '../kernel/events' {
  interface AppEvents {
    /** Announced when the tenant has been loaded, and again when more of its data has arrived. */
    'bootstrap:completed': void
    /**
     * Announced when the settings of one more course are known, so that the course may become visible now.
     */
    'bootstrap:course:settings:completed': void
  }
}

/** The number of attempts to load a hub before it counts as unknown. */
const maxAttempts = 6
/** The number of attempts to refresh it. The app can go on with the old data. */
const maxRefreshAttempts = 2

/**
 * The time (ms) that a user waits for the tenant before they see an error. After that, a new call sends a new
 * request instead of waiting for the pending one, and a failed attempt is not repeated.
 */
export const bootstrapTimeout = 15_000

/** Loads the tenant: all data of the hub that every screen needs. */
export const Data = service('Data', () => {
  const readings = useLifetime()
  let latest: Promise<Tenant>
  /**
   * The parameters and the token with which the tenant is being loaded. undefined if no request is pending that
   * others may share.
   */
  let pendingKey: string | undefined
  let askedAt = 0

  async function read(params: TenantParams, isRefresh: boolean): Promise<Tenant> {
    const reading = readings.renew()
    const end = Date.now() + bootstrapTimeout
    const attempts = isRefresh ? maxRefreshAttempts : maxAttempts
    for (let attempt = 1; attempt <= attempts && Date.now() < end; attempt++) {
      try {
        // Wait for a new token. After the status 401 it is being fetched, and the next attempt needs it.
        await Authentication().isRefreshing()
        reading.signal.throwIfAborted()
        // Stop loading the tenant if the session ends, because its data depends on the user. The next attempt
        // loads it for the next user.
        return await readTenant(params, createLifetime(reading, currentSession()), isRefresh)
      } catch (failure) {
        reportUnexpected(failure)
        // If a newer call for another tenant, language or user has replaced this one, return its result to
        // all callers.
        if (reading.isOver) return latest
      }
    }
    throw { error: 'HUB_IS_NOT_DEFINED' }
  }

  /**
   * Returns the pending request if it is for the same tenant, language and user. Otherwise starts a new one.
   */
  function ask(params: TenantParams, isRefresh: boolean): Promise<Tenant> {
    const key = [...Object.values(params), Authentication().getToken()].join()
    if (pendingKey === key && Date.now() - askedAt < bootstrapTimeout) return latest

    // Don't share a refresh with `bootstrap`: it may have begun before a change, such as an enrolment.
    pendingKey = isRefresh ? undefined : key
    askedAt = Date.now()
    latest = read(params, isRefresh)
    const forget = () => {
      if (pendingKey === key) pendingKey = undefined
    }
    latest.then(forget, forget)
    return latest
  }

  const self = {
    /**
     * Loads the tenant. By default it uses the parameters of the current screen. The country and language
     * that were chosen are written into `params`.
     */
    async bootstrap(
      params: Partial<TenantParams> = { ...router.globals.params },
      isRefresh = false,
    ): Promise<Tenant> {
      await Authentication().isRefreshing()
      if (!params.hubsSlug) throw { error: 'HUB_IS_NOT_DEFINED' }

      I18n().setLocalStorageKey(`cavora-${params.hubsSlug}-i18n-default-language`)
      const { hubsSlug } = params
      const countriesSlug = params.countriesSlug || 'ww'
      const readIn = (languagesSlug: string) =>
        ask({ hubsSlug, countriesSlug, languagesSlug }, isRefresh)
      // Load the hub in the member's previous language while their profile is loading. The profile decides on
      // the language, but rarely changes it.
      const expected = I18n().startInLastLanguage()
      const reading = expected ? readIn(expected) : undefined
      const languagesSlug = await I18n().getLanguage(reading)
      Object.assign(params, { countriesSlug, languagesSlug })
      return reading && languagesSlug === expected ? reading : readIn(languagesSlug)
    },

    /**
     * Loads the tenant again after its data has changed at the service. Ignores a pending request, which may
     * have begun before the change.
     */
    reloadTenant(params?: Partial<TenantParams>): Promise<Tenant> {
      pendingKey = undefined
      return self.bootstrap(params)
    },

    /**
     * Loads the tenant again because its data may be outdated. Cached data stays available while offline.
     */
    refreshTenant: (params?: Partial<TenantParams>) => inBackground(self.bootstrap(params, true)),
  }
  return self
})
