import { HubsInviteCode } from '../data/cavora-v2'
import { verdictOf } from '../http/verdict'
import { useLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { getInviteCode, hasInviteCode, removeInviteCode } from '../session/invite-code'
import { dispatchEvent } from '../session/session-events'
import { userService } from '../session/session-lifetime'
import { Data } from '../tenant/data'

/** In milliseconds. */
const moment = 1000

/** Takes the code with which somebody was invited to the hub, once they have signed in. */
export const Invitation = userService('Invitation', () => {
  const session = useLifetime()
  let redeeming: Promise<void> | undefined

  async function redeem(code: string, hubsSlug: string) {
    dispatchEvent('invite:code', { code })
    try {
      await HubsInviteCode.create({ hubsSlug, code }).save()
    } catch (failure) {
      // The hub never had a say: the code counts at the next sign-in.
      if (verdictOf(failure) === 'failed') return
    }
    removeInviteCode()
  }

  /** The hub was read for somebody whom it had not invited yet. */
  async function readHubAnew() {
    if (session.isOver || hasInviteCode() || scope.isApproved) return
    await Data()
      .bootstrapAnew()
      .catch(() => undefined)
  }

  const self = {
    /** Tells the hub whom it has invited, once both are known. */
    async redeem() {
      const code = getInviteCode()
      const slug = scope.hub?.slug
      if (!code || !slug || !Authentication().getToken()) return
      redeeming ??= redeem(code, slug).finally(() => (redeeming = undefined))
      await redeeming
    },

    /** A hub that answers at once knows its new member from their first screen on. No other is waited for. */
    async redeemInPassing() {
      const saved = self.redeem().then(() => true)
      if (!(await Promise.race([saved, pause(moment)]))) void saved.then(readHubAnew)
    },
  }
  return self
})
