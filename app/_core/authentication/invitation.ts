import { HubsInviteCode } from '../data/cavora-v2'
import { HttpFailure } from '../http/request'
import { scope } from '../kernel/scope'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { Authentication } from './authentication'
import { AUTHENTICATION } from './authentication-constants'
import { dispatchEvent } from './session-events'

const key = AUTHENTICATION.localStorage.inviteCode

/** The code with which somebody was invited to the hub, kept until they have signed in. */
export const Invitation = service('Invitation', () => {
  let redeeming: Promise<void> | undefined

  async function redeem(code: string, hubsSlug: string) {
    dispatchEvent('invite:code', { code })
    try {
      await HubsInviteCode.create({ hubsSlug, code }).save()
    } catch (failure) {
      // The hub never had a say: the code counts at the next sign-in.
      if (failure instanceof HttpFailure && (!failure.status || failure.status >= 500)) return
    }
    deviceStorage.removeItem(key)
  }

  const self = {
    getInviteCode: () => deviceStorage.getItem(key) ?? undefined,
    setInviteCode: (code: string) => deviceStorage.setItem(key, code),

    /** Tells the hub whom it has invited, once both are known. */
    async redeem() {
      const code = self.getInviteCode()
      const slug = scope.hub?.slug
      if (!code || !slug || !Authentication().getToken()) return
      redeeming ??= redeem(code, slug).finally(() => (redeeming = undefined))
      await redeeming
    },
  }
  return self
})
