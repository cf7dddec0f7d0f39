import { HubsInviteCode } from '../data/cavora-v2'
import { HttpFailure } from '../http/request'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { getInviteCode, removeInviteCode } from '../session/invite-code'
import { dispatchEvent } from '../session/session-events'
import { userService } from '../session/session-lifetime'

/** Takes the code with which somebody was invited to the hub, once they have signed in. */
export const Invitation = userService('Invitation', () => {
  let redeeming: Promise<void> | undefined

  async function redeem(code: string, hubsSlug: string) {
    dispatchEvent('invite:code', { code })
    try {
      await HubsInviteCode.create({ hubsSlug, code }).save()
    } catch (failure) {
      // The hub never had a say: the code counts at the next sign-in.
      if (failure instanceof HttpFailure && (!failure.status || failure.status >= 500)) return
    }
    removeInviteCode()
  }

  return {
    /** Tells the hub whom it has invited, once both are known. */
    async redeem() {
      const code = getInviteCode()
      const slug = scope.hub?.slug
      if (!code || !slug || !Authentication().getToken()) return
      redeeming ??= redeem(code, slug).finally(() => (redeeming = undefined))
      await redeeming
    },
  }
})
