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
    /** The tenant is known anew. */
    'bootstrap:completed': void
    /** One more course has its settings, so that it may be visible. */
    'bootstrap:course:settings:completed': void
  }
}

/** How often a hub is asked before it counts as unknown. */
const attempts = 6

/**
 * In milliseconds: so long a user waits before they are told. Who asks again after that is not content
 * to wait for the same answer, and a hub that took so long to fail is not asked again.
 */
export const patience = 15_000

/** The tenant bootstrap: what every screen needs to know of the hub. */
export const Data = service('Data', () => {
  const readings = useLifetime()
  let latest: Promise<Tenant>
  /** What it asks for, as long as it lasts. */
  let question: string | undefined
  let askedAt = 0

  async function read(params: TenantParams): Promise<Tenant> {
    const reading = readings.renew()
    const end = Date.now() + patience
    for (let attempt = 1; attempt <= attempts && Date.now() < end; attempt++) {
      try {
        // A token that was refused is being exchanged: with it, the next attempt would fail too.
        await Authentication().isRefreshing()
        reading.signal.throwIfAborted()
        // What was read for somebody who has left is read once more, for who is there now.
        return await readTenant(params, createLifetime(reading, currentSession()))
      } catch {
        // Somebody has asked for another tenant, language or user: that answer counts for all.
        if (reading.isOver) return latest
      }
    }
    throw { error: 'HUB_IS_NOT_DEFINED' }
  }

  /** Whoever asks for the same while it is being read gets the same answer. */
  function ask(params: TenantParams): Promise<Tenant> {
    const asked = [...Object.values(params), Authentication().getToken()].join()
    if (question === asked && Date.now() - askedAt < patience) return latest

    question = asked
    askedAt = Date.now()
    latest = read(params)
    const forget = () => {
      if (question === asked) question = undefined
    }
    latest.then(forget, forget)
    return latest
  }

  const self = {
    /**
     * Reads the tenant. The parameters are those of the current screen unless others are given, and get
     * the language that is chosen.
     */
    async bootstrap(params: Partial<TenantParams> = { ...router.globals.params }): Promise<Tenant> {
      await Authentication().isRefreshing()
      if (!params.hubsSlug) throw { error: 'HUB_IS_NOT_DEFINED' }

      I18n().setLocalStorageKey(`cavora-${params.hubsSlug}-i18n-default-language`)
      const { hubsSlug } = params
      const countriesSlug = params.countriesSlug || 'ww'
      const readIn = (languagesSlug: string) => ask({ hubsSlug, countriesSlug, languagesSlug })
      // The profile names the language, most times that of the last start: the hub is read beside it.
      const expected = I18n().expectLanguage()
      const reading = expected ? readIn(expected) : undefined
      const languagesSlug = await I18n().getLanguage(reading)
      Object.assign(params, { countriesSlug, languagesSlug })
      return reading && languagesSlug === expected ? reading : readIn(languagesSlug)
    },

    /** For whoever knows of a change at the service: a reading under way may have begun before it. */
    bootstrapAnew(params?: Partial<TenantParams>): Promise<Tenant> {
      question = undefined
      return self.bootstrap(params)
    },
  }
  return self
})
