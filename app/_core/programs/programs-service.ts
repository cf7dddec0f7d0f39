import { untilTold } from '../http/until-told'
import { useLifetime } from '../kernel/lifetime'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { setUserFields, userService } from '../session/session-lifetime'
import { Programs } from './programs'

declare module '../kernel/scope' {
  interface SharedScope {
    /** How many care programmes wait for the user; null for none. Written by `ProgramsService`. */
    programs?: { count: number | null }
  }
}

/** Keeps the number of pending programmes, in the hubs that have any. */
export const ProgramsService = userService('ProgramsService', () => {
  const counts = useLifetime()

  const self = {
    isEnabled: false,

    /** `tenantToken` is what the hub's setting holds. */
    setupChainTotalListener(tenantToken?: string) {
      if (!Authentication().getToken()) return
      if (tenantToken) Programs().setTenantToken(tenantToken)
      self.isEnabled = true
      if (!scope.programs) setUserFields({ programs: { count: null } })
      return self.fetchTotalOfPendingChains()
    },

    /** Where the count cannot be read, the old one stays. */
    async fetchTotalOfPendingChains() {
      if (!self.isEnabled) return
      const reading = counts.renew()
      const answer = await untilTold(() => Programs().countList(), reading)
      if (answer && !reading.isOver) scope.programs!.count = answer.count || null
    },
  }
  return self
})
